/*
 * Turns the graph's JSON into user records without checking each level by hand. MemberOf answers
 * null for whatever is absent, and null can be searched again, so chains of lookups run through to
 * an empty text. ParseUser builds one record from such lookups, and the three list readers differ
 * in where they find the users.
 */
#include "server/social/SocialUserParser.h"

namespace Tallow::SocialUserParser {
namespace {

/// Null when there is no such member, or no object.
const JsonValue& MemberOf(const JsonValue& object, std::string_view name) {
    // Static, because a reference to it is returned and must outlive the call.
    static const JsonValue none;
    const JsonValue* member = object.is_object() ? object.get_object().if_contains(name) : nullptr;
    return member ? *member : none;
}

std::string TextOf(const JsonValue& object, std::string_view name) {
    const JsonValue& member = MemberOf(object, name);
    return member.is_structured() ? "" : Detail::ReadText(member);
}

SocialPicture ParsePicture(const JsonValue& picture) {
    const JsonValue& data = MemberOf(picture, "data");
    // A missing size is an empty text, which atoi reads as 0.
    return {std::atoi(TextOf(data, "height").c_str()), std::atoi(TextOf(data, "width").c_str()),
            TextOf(data, "url")};
}

SocialLocation ParseLocation(const JsonValue& location) {
    std::vector<std::string> pieces = Split(TextOf(location, "name"), ',');
    // Makes both pieces exist before they are read. "Oslo, Norway" gives "Oslo" and "Norway",
    // "Oslo" alone gives an empty second piece, and a third piece is dropped.
    pieces.resize(2);
    return {TextOf(location, "id"), std::string(Trim(pieces[0])), std::string(Trim(pieces[1]))};
}

void AppendUsers(const JsonValue& list, std::vector<SocialUserInfo>& users) {
    if (list.is_array()) std::ranges::transform(list.get_array(), std::back_inserter(users), ParseUser);
}

} // namespace

SocialUserInfo ParseUser(const JsonValue& user) {
    return {TextOf(user, "id"),
            ParsePicture(MemberOf(user, "picture")),
            TextOf(user, "email"),
            TextOf(user, "first_name"),
            TextOf(user, "last_name"),
            TextOf(user, "gender"),
            TextOf(user, "name_format"),
            TextOf(user, "short_name"),
            ParseLocation(MemberOf(user, "location"))};
}

std::vector<SocialUserInfo> ParseUsers(std::string_view text) {
    if (text.empty()) return {};
    JsonValue root = ParseJson(text);
    // The root is the player himself, so a text that isn't empty gives at least one user, with
    // empty fields where the root is no object.
    std::vector<SocialUserInfo> users{ParseUser(root)};
    AppendUsers(MemberOf(root, "friends"), users);
    return users;
}

std::vector<SocialUserInfo> ParseProfileUsers(std::string_view text) {
    std::vector<SocialUserInfo> users;
    if (JsonValue root = ParseJson(text); root.is_object())
        for (const auto& member : root.get_object()) users.push_back(ParseUser(member.value()));
    return users;
}

std::vector<SocialUserInfo> ParseFriends(std::string_view text) {
    std::vector<SocialUserInfo> users;
    // The parsed document is a temporary that lives to the end of this statement, and MemberOf
    // returns references into it. Keeping such a reference for a later statement would leave it
    // dangling.
    AppendUsers(MemberOf(MemberOf(ParseJson(text), "friends"), "data"), users);
    return users;
}

} // namespace Tallow::SocialUserParser
