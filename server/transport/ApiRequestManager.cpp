/*
 * Carries out one attempt of a server call and turns what came back into an ApiResponse.
 * MakeRawRequest builds and sends the request, then OutcomeOf sorts the response: no usable
 * response, an unreadable body, an error code from the server, or a result. The first three are
 * stored as an exception in the outcome instead of being thrown, except for error codes that the
 * call accepts. ReadBody narrows its failures to one type, on which OutcomeOf relies.
 */
#include "server/transport/ApiRequestManager.h"

#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/ApiLogger.h"
#include "server/transport/CredentialMask.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {
namespace {

void ConfigureClient(HttpClient& client, const RpcAddress& address) {
    if (address.Timeout) client.Timeout = *address.Timeout;
    if (address.HttpMethod == HttpMethod::Get)
        client.DefaultRequestHeaders.push_back("If-Modified-Since: " +
                                               FormatDate(Clock::UtcNow(), "%a, %d %b %Y %H:%M:%S GMT"));
}

/// An error page of a gateway is worth a line; its body is read all the same.
void CheckContentType(const HttpResponse& response) {
    // Only a response that counts as successful but has a status other than 200 goes on to the
    // check.
    if (!response.IsSuccessful() || response.StatusCode == 200) return;
    // Parameters are cut off first, so "application/json; charset=utf-8" passes.
    if (Trim(response.ContentType.substr(0, response.ContentType.find(';'))) == "application/json") return;
    Log().Error("Failed content type check. ContentType: " + response.ContentType,
                std::make_exception_ptr(WrongContentTypeException(response.ContentType)));
}

NoResponseException NoResponseOf(const HttpResponse& response) {
    return NoResponseException(Format("Http request timeout. e: {0}, Uri: {1}, local: {2}, StatusCode: {3}. ",
                                      ErrorInfo(response.Failure).Message, response.Request.Uri,
                                      response.IsLocalException(),
                                      response.StatusCode ? std::to_string(*response.StatusCode) : ""),
                               response.Failure, response.Request.Uri, response.StatusCode);
}

UniformResponse OpenEnvelope(const IServerCommunicator& communicator, const JsonValue& body) try {
    // The usual form is tried first. If that throws, the body may still be an error envelope; if
    // it is neither, the first exception goes on.
    return communicator.ProcessResponse(body);
} catch (...) {
    if (auto error = communicator.ProcessErrorResponse(body)) return *error;
    throw;
}

/// Whatever goes wrong is an `InvalidResponseException`.
UniformResponse ReadBody(const RpcCall& call, std::string_view body) try {
    UniformResponse result = OpenEnvelope(*call.Address.ServerCommunicator, ParseJson(body));
    // An error answer leaves here, before its missing data could be taken for a broken body.
    if (!result.IsSuccessful) return result;
    if (result.Data.is_null() && !call.Address.ExpectNullData)
        throw InvalidResponseException(
            "Data = (null), but the UniformResponse was created without ErrorCode");
    // Runs inside the try, so data of the wrong shape also ends as an InvalidResponseException.
    // Null data that the address expects is never handed to it.
    if (call.ReadData && !result.Data.is_null()) call.ReadData(result);
    return result;
} catch (const InvalidResponseException&) {
    // Passed on as it is; the last handler would otherwise replace its message with a general one.
    throw;
} catch (const JsonError& error) {
    throw InvalidResponseException(error.Message(), std::current_exception());
} catch (...) {
    throw InvalidResponseException("Unexpected error occured.", std::current_exception());
}

ApiResponse OutcomeOf(const RpcCall& call, const HttpResponse& response) try {
    if (!response.IsSuccessful()) return {response, {}, std::make_exception_ptr(NoResponseOf(response))};
    UniformResponse result = ReadBody(call, response.Result);
    GameApiLogger::OnProcessed(call.Address, response, result);
    // An accepted code yields an outcome without an exception, though IsSuccessful stays false:
    // with 12 among AllowedErrorCodes, a result with ErrorCode 12 returns here.
    if (result.IsSuccessful || call.IgnoreErrorCodes ||
        std::ranges::count(call.AllowedErrorCodes, result.ErrorCode) > 0)
        return {response, std::move(result)};
    // Built before the result is moved away in the next statement, since it reads the code and the
    // description from it.
    ApiResponseException refusal(response.Request.Uri, result.ErrorCode, result.ErrorDescription);
    return {response, std::move(result), std::make_exception_ptr(refusal)};
} catch (const InvalidResponseException& error) {
    GameApiLogger::OnInvalidResponse(call.Address, response, error);
    // The reason comes first and the body last; the InvalidResponseException is kept as the inner
    // one.
    BadResponseException failure(error.Message() + "\n\n" + response.Result, std::current_exception());
    return {response, {}, std::make_exception_ptr(failure)};
}

} // namespace

// The call is held by reference across the wait for the network, so it must live until the task
// has ended.
Task<ApiResponse> ApiRequestManager::MakeRawRequest(const RpcCall& call) {
    const RpcAddress& address = call.Address;
    JsonValue dto = call.RequestDtoFactory ? call.RequestDtoFactory() : JsonValue();
    GameApiLogger::OnStart(address, dto);
    std::string url = DefaultServerSettings::Path() + address.RpcMethod;
    HttpRequest request(address.HttpMethod, url, dto, address.RequestPlacement, call.CreateQuery,
                        call.MediaType);
    // Where the address expects a status other than success, such a status must not count as a
    // failure, so that the body gets read.
    request.EnsureResponseHasSuccessStatusCode = !address.ExpectNonSuccessStatusCode;
    if (Log().IsEnabled(QLog::LogLevel::Trace))
        Log().Trace("httpRequest: " +
                    MaskCredentials(PrintJson(JsonObject{{"Uri", request.Uri}, {"Request", dto}})));

    auto configure = [&address](HttpClient& client) { ConfigureClient(client, address); };
    HttpResponse response = co_await HttpService->GetStringResponse(std::move(request), configure);
    Log().Warn(Format("Request {0} elapsed {1} ms", url, response.ResponseTime));
    CheckContentType(response);
    GameApiLogger::OnExecuted(response);
    co_return OutcomeOf(call, response);
}

} // namespace Tallow
