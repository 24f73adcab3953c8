#pragma once
#include "data/state/sections/SocialData.h"

/// Reads the answers of the social network's graph. What is missing or of another kind is empty; only a text
/// that is no JSON is an error.
namespace Tallow::SocialUserParser {

SocialUserInfo ParseUser(const JsonValue& user);
/// The player, then his friends where they come as a list.
std::vector<SocialUserInfo> ParseUsers(std::string_view text);
/// An object of users by their ids.
std::vector<SocialUserInfo> ParseProfileUsers(std::string_view text);
std::vector<SocialUserInfo> ParseFriends(std::string_view text);

} // namespace Tallow::SocialUserParser
