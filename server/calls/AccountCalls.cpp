/*
 * Builds the requests that deal with accounts: the device's sign-in, bindings to platforms, the
 * choice among profiles, feedback and deletion. Each Execute fills a payload and hands it to Send
 * with a path, while the decorator in the class's base sees to the token. None of them is a
 * coroutine: arguments are read during the call itself, and the task that comes back is Send's
 * own.
 */
#include "server/calls/AccountCalls.h"

#include "data/config/CryptoService.h"
#include "platform/core/QLog/LogManager.h"
#include "server/api/Signer.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

// Boost.Describe knows just the members that are listed, so a new field must be added here too
// before generic code can see it.
BOOST_DESCRIBE_STRUCT(AuthorizationResponse, (), (userId, isNewUser, accessToken))
BOOST_DESCRIBE_STRUCT(BindResponse, (), (bindId))
BOOST_DESCRIBE_STRUCT(UnbindResponse, (), ())
BOOST_DESCRIBE_STRUCT(GetPlatformListResponse, (), (list))
BOOST_DESCRIBE_STRUCT(GetProgressListResponse, (), (list))
BOOST_DESCRIBE_STRUCT(SetProgressActiveResponse, (), (atn))
BOOST_DESCRIBE_STRUCT(FeedBackResponseData, (), (result))
BOOST_DESCRIBE_STRUCT(OblivionResponseData, (), (success, userId, userOriginId))

Task<AuthorizationResponse> AuthorizationV2Api::Execute() {
    // The signed id is both sent and hashed, not the bare one. With "A" for it and "S" for the
    // salt, the hashed text is "ASA".
    std::string id = Signer::Sign(Credentials->GetCredentials().DeviceId);
    std::string token =
        CryptoService().SHA1HashStringForUTF8String(id + DefaultServerSettings::DeviceTokenSalt() + id);
    return Send<AuthorizationResponse>("v2/Auth/authDevice", {{"deviceId", id}, {"deviceToken", token}});
}

Task<BindResponse> BindPlatformApi::Execute(const ISocialDecorator& signIn) {
    Log().Trace("platformUserId: " + signIn.SocialUserId());
    // The sign-in is read before the task is returned, so the reference need not outlive this
    // call.
    return Send<BindResponse>("v1/ExternalPlatform/bind", {{"platformId", int(signIn.Platform())},
                                                           {"platformUserId", signIn.SocialUserId()},
                                                           {"platformToken", signIn.SocialAccessToken()}});
}

Task<UnbindResponse> UnbindPlatformApi::Execute(SignInPlatform platform, int bindId) {
    // The binding's id is the key under which GetPlatformListResponse lists it.
    return Send<UnbindResponse>("v1/ExternalPlatform/unbind",
                                {{"platformId", int(platform)}, {"bindId", bindId}});
}

Task<GetPlatformListResponse> GetPlatformListApi::Execute() {
    return Send<GetPlatformListResponse>("v1/ExternalPlatform/getList");
}

Task<GetProgressListResponse> GetProgressListApi::Execute(std::string accessToken) {
    return Send<GetProgressListResponse>("v1/ProgressManager/getList", {}, std::move(accessToken));
}

Task<SetProgressActiveResponse> SetProgressActiveApi::Execute(int userId, std::string accessToken) {
    // This is logged and the request still goes out. With a token given, the current user is a
    // proper choice: that is how ValidateCredentialsService gets a new token for the profile in
    // use.
    if (accessToken.empty() && userId == Credentials->GetCurrentUserId())
        Log().Error(Format("Try to set current userId: {0}", userId));
    return Send<SetProgressActiveResponse>("v1/ProgressManager/setActive", {{"userId", userId}},
                                           std::move(accessToken));
}

Task<FeedBackResponseData> FeedBackApi::Execute(const FeedBackRequest& request) {
    JsonObject payload{{"text", request.text}, {"category", request.category}};
    // Without an address the key is left out, not sent as null.
    if (request.email) payload["email"] = *request.email;
    return Send<FeedBackResponseData>("v1/Feedback/send", std::move(payload));
}

Task<OblivionResponseData> AuthV2OblivionApi::Execute(const std::string& appsFlyerId,
                                                      std::string accessToken) {
    return Send<OblivionResponseData>("v1/GDPR/Oblivion", {{"appsFlyerId", appsFlyerId}},
                                      std::move(accessToken));
}

} // namespace Tallow
