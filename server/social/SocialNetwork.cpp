/*
 * Puts the social network's library behind calls that log their failures instead of raising them.
 * Init comes first, since Query refuses to ask before the library is initialised. Nothing about
 * the session is kept here: each call reads it from the library again, so a logout or a refresh
 * shows at once. The three queries differ in their text and their parser, and share one path
 * through Query.
 */
#include "server/social/SocialNetwork.h"

#include "framework/core/DateTimeExtensions.h"
#include "platform/core/QLog/LogManager.h"
#include "server/social/SocialUserParser.h"

namespace Tallow {

static constexpr const char* FriendsPermission = "user_friends";

// May be called again: once the library is initialised, this merely logs and answers true. The
// answer comes from the library's own state, so a task that ends without an error and without an
// initialised library still counts as a failure.
Task<bool> SocialNetwork::Init() {
    try {
        if (!IsInited()) co_await Sdk->Init();
    } catch (const std::exception& error) {
        Log().Error(error.what());
    }
    IsInited() ? Log().Info("Fb sdk is Inited") : Log().Error("Failed to Initialize the Facebook SDK");
    co_return IsInited();
}

Task<LoginResultState> SocialNetwork::Login() {
    std::vector<std::string> permissions{FriendsPermission, "public_profile", "email"};
    try {
        co_await Sdk->LogIn(permissions);
        // A cancelled dialog raises nothing, so the missing session is what tells it from a
        // success.
        co_return IsLoggedIn() ? LoginResultState::Success : LoginResultState::Canceled;
    } catch (const std::exception& error) {
        Log().Error(Format("The sign-in failed: {0}", error.what()));
        co_return LoginResultState::Failed;
    }
}

std::string SocialNetwork::SocialUserId() const {
    if (IsLoggedIn()) return Sdk->Session()->userId;
    Log().Error("An attempt to extract UserId from an unauthorized user");
    return "";
}

std::string SocialNetwork::SocialAccessToken() const {
    if (IsLoggedIn()) return Sdk->Session()->accessToken;
    Log().Error("An attempt to extract SocialUserToken from an unauthorized user");
    return "";
}

bool SocialNetwork::CheckFriendsPermission() const {
    // The sign-in is tested first because Session() is null while signed out; the answer is then
    // false.
    return IsLoggedIn() && std::ranges::count(Sdk->Session()->permissions, FriendsPermission) > 0;
}

Task<> SocialNetwork::RefreshAccessToken() {
    try {
        co_await Sdk->RefreshSession();
        // The refresh may have signed the player out, and then there is no session to read the
        // expiry from.
        if (!IsLoggedIn()) co_return;
        DateTime expiry = DateTimeExtensions::ToDateTime(Sdk->Session()->expires);
        Log().Info("RefreshCallback ExpirationTime: " + FormatDate(expiry, "%F %T"));
    } catch (const std::exception&) {
        Log().Error("result.AccessToken == null", std::current_exception());
    }
}

Task<SocialAnswer> SocialNetwork::GetPlayerProfile() {
    return Query("me?fields=id,picture.width(100).height(100),email,first_name,last_name,gender,name_format,"
                 "location,short_name,friends.fields(id,first_name,last_name,picture.height(100).width(100))",
                 SocialUserParser::ParseUsers);
}

Task<SocialAnswer> SocialNetwork::GetUserProfiles(const std::vector<std::string>& ids) {
    // The ids are joined before the task is made, so the caller's list need not outlive this call.
    // Ids 7 and 9 give "/?ids=7,9&fields=...".
    return Query("/?ids=" + Join(ids, ",") + "&fields=id,first_name,last_name,picture.height(100).width(100)",
                 SocialUserParser::ParseProfileUsers);
}

Task<SocialAnswer> SocialNetwork::GetAppFriends() {
    return Query("/me?fields=friends.fields(id,first_name,last_name,picture.height(200).width(200))",
                 SocialUserParser::ParseFriends);
}

Task<SocialAnswer> SocialNetwork::Query(std::string query, SocialUsers (*parse)(std::string_view)) {
    try {
        // Thrown inside the try on purpose of one outcome: a library that isn't ready, a failed
        // query and an unreadable answer all end as a logged nullopt. An empty list is still an
        // answer.
        if (!IsInited()) throw InvalidOperationError("FB sdk is not initialized");
        co_return parse(co_await Sdk->Query(query));
    } catch (const std::exception& error) {
        Log().Error(error.what());
        co_return std::nullopt;
    }
}

} // namespace Tallow
