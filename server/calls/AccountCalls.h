#pragma once
#include "server/calls/ServerCall.h"
#include "server/social/SocialDecorator.h"

namespace Tallow {

struct AuthorizationResponse {
    int userId = 0;
    int isNewUser = 0;
    std::string accessToken;
};
/// Gets the token of the device's own profile, which the server makes if need be.
struct AuthorizationV2Api : ServerCall<ServerRequestConveyorDecorator> {
    Task<AuthorizationResponse> Execute();
    Dependency<CredentialsService> Credentials{this};
};

struct BindResponse {
    int bindId = 0;
};
/// Binds the device to the user who is signed in there.
struct BindPlatformApi : ServerCall<> {
    Task<BindResponse> Execute(const ISocialDecorator& signIn);
};

struct UnbindResponse {};
/// Ends a binding.
struct UnbindPlatformApi : ServerCall<> {
    Task<UnbindResponse> Execute(SignInPlatform platform, int bindId);
};

struct PlatformData {
    int platformId = 0;
    std::string platformUserId;
};
BOOST_DESCRIBE_STRUCT(PlatformData, (), (platformId, platformUserId))
struct GetPlatformListResponse {
    OrderedMap<int, PlatformData> list; // by the binding's id
};
/// Lists the bindings.
struct GetPlatformListApi : ServerCall<> {
    Task<GetPlatformListResponse> Execute();
};

struct ProgressData {
    int updated_at = 0, level = 0, gold = 0;
};
BOOST_DESCRIBE_STRUCT(ProgressData, (), (updated_at, level, gold))
struct GetProgressListResponse {
    OrderedMap<int, ProgressData> list; // by user id
};
/// Lists the profiles that the device may play on. A token that is given goes in place of the current one.
struct GetProgressListApi : ServerCall<ServerRequestWithAuthV2AtDecorator> {
    Task<GetProgressListResponse> Execute(std::string accessToken = "");
};

struct SetProgressActiveResponse {
    std::string atn;
};
/// Gets the token of one of them.
struct SetProgressActiveApi : ServerCall<ServerRequestWithAuthV2AtDecorator> {
    Task<SetProgressActiveResponse> Execute(int userId, std::string accessToken = "");
    Dependency<CredentialsService> Credentials{this};
};

struct FeedBackRequest {
    std::string text; // escaped as for a URI
    int category = 0;
    std::optional<std::string> email;
};
struct FeedBackResponseData {
    int result = 0; // 1: accepted
};
/// Sends the player's message to the makers.
struct FeedBackApi : ServerCall<> {
    Task<FeedBackResponseData> Execute(const FeedBackRequest& request);
};

struct OblivionResponseData {
    bool success = false;
    int userId = 0, userOriginId = 0;
};
/// Deletes the current profile, or that of the token. The id is the one by which the attribution network
/// knows the device.
struct AuthV2OblivionApi : ServerCall<ServerRequestWithAuthV2AtDecorator> {
    Task<OblivionResponseData> Execute(const std::string& appsFlyerId, std::string accessToken = "");
};

} // namespace Tallow
