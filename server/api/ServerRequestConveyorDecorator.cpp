/*
 * Wraps a call's payload and token in one signed envelope and hands the call on with that envelope
 * as its body. The base `Run` asks the virtual `TokenOf` for the token, so the variants differ in
 * where they take it from and under which member it travels. A missing token throws before the
 * conveyor is reached. The renewing variant goes through the base `Run` once, or twice with a
 * renewal in between.
 */
#include "server/api/ServerRequestConveyorDecorator.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "server/api/ServerCommunicator.h"
#include "server/transport/SharedStaticData.h"

namespace Tallow {

// This is no coroutine: the envelope is built during the call itself, so a missing token or a bad
// payload throws from here and not from the awaited task.
Task<ApiResponse> ServerRequestConveyorDecorator::Run(RpcCall call) {
    ServerRequest envelope(call.Address.RpcMethod, call.RequestDtoFactory(), TokenOf(call));
    call.RequestDtoFactory = [members = std::move(envelope.Members)] { return JsonValue(members); };
    // The argument is ignored on purpose. Printing the tree again might give another text than the
    // one that was signed, so the ready body is sent as it is.
    call.CreateQuery = [body = std::move(envelope.Body)](const JsonValue&) { return body; };
    return DebugBuild::IsOn() ? RunOnBadNetwork(std::move(call)) : Conveyor->Run(std::move(call));
}

Task<ApiResponse> ServerRequestConveyorDecorator::RunOnBadNetwork(RpcCall call) {
    // A copy, so that the delay and the failure of one call come from the same settings even if
    // they change during the wait.
    BadNetworkSettings settings = SharedStaticData::BadNetworkSettings;
    Log().Warn(Format("Start Waiting {0} ms", settings.RequestDelayTime));
    co_await RealMilliseconds(settings.RequestDelayTime);
    Log().Info("End Waiting");
    if (Random().Next(100) < settings.RequestFailPercentage) {
        Log().Info(Format("Emulate exception type: {0}, code: {1}", settings.RequestExceptionType,
                          settings.RequestExceptionCode));
        // With a type that is neither of these two, the call is sent after all, only later.
        if (settings.RequestExceptionType == BadNetworkSettings::Plain)
            throw Exception("Test base exception");
        if (settings.RequestExceptionType == BadNetworkSettings::ApiResponse)
            throw ApiResponseException(call.Address.RpcMethod, settings.RequestExceptionCode,
                                       "Test API exception");
    }
    Log().Info("Start request");
    ApiResponse response = co_await Conveyor->Run(std::move(call));
    Log().Info("Request done");
    co_return response;
}

static NotFoundAccessTokenException MissingToken(const char* kind, const char* decorator) {
    return NotFoundAccessTokenException(
        Format("Not found {0} access token on {1} request decorator", kind, decorator));
}

std::optional<ServerRequest::Token> ServerRequestWithAuthV2AtDecorator::TokenOf(const RpcCall& call) const {
    // A token set on the call itself goes before the saved one.
    std::string token =
        call.AccessToken.empty() ? Credentials->GetCredentials().CurrentAccessToken() : call.AccessToken;
    if (token.empty()) throw MissingToken("AuthV2", "AuthV2");
    return ServerRequest::Token{"atn", token};
}

Task<ApiResponse> ServerRequestWithRenewedAtDecorator::Run(RpcCall call) {
    // Read before the wait: other calls may change the credentials meanwhile, and the renewal has
    // to hear of the token from before.
    const std::string token = Credentials->GetCredentials().CurrentAccessToken();
    // The call is copied, because the base replaces its payload factory and body. The second run
    // below starts from the plain payload again and signs it with the token saved by then.
    ApiResponse response = co_await ServerRequestConveyorDecorator::Run(call);
    if (!response.Result || response.Result->ErrorCode != ServerErrorCodes::InvalidAuthToken)
        co_return response;
    const auto renewal = DIContainerShell::Container().Resolve<ITokenRenewal>(); // it makes calls itself
    const bool isRenewed = co_await renewal->RenewToken(token);
    // The caller gets the first refusal. After a renewal he gets the second answer, even if that
    // is a refusal too.
    if (!isRenewed) co_return response;
    co_return co_await ServerRequestConveyorDecorator::Run(std::move(call));
}

std::optional<ServerRequest::Token> ServerRequestWithDeviceAtDecorator::TokenOf(const RpcCall&) const {
    std::string token = Credentials->GetCredentials().AccessTokenDevice;
    // A token of blanks alone counts as missing, but one that passes is sent untrimmed.
    if (Trim(token).empty()) throw MissingToken("Device", "device");
    return ServerRequest::Token{"at", token};
}

std::optional<ServerRequest::Token> ServerRequestWithSocialAtDecorator::TokenOf(const RpcCall&) const {
    std::string token = Credentials->GetCredentials().AccessTokenFb;
    if (Trim(token).empty()) throw MissingToken("Social", "social");
    return ServerRequest::Token{"at", token};
}

} // namespace Tallow
