/*
 * Plays a social network: one signs in through "key" or "login" and then shows the token from
 * there to renew the session or to query the graph. AnswerSocially tells the paths apart and the
 * other functions build the JSON, with UserOf giving the common shape of a person to owners,
 * friends and people asked for by id.
 */
#include "sandbox/SocialNetwork.h"

#include "sandbox/Content.h"
#include "sandbox/Tokens.h"

#include <boost/algorithm/string.hpp>

namespace Sandbox {
namespace {

// The server sends this with status 200 like other answers, so a caller has to look for the
// `error` member.
json::value SocialError(const char* text) { return json::object{{"error", text}}; }

std::string Argument(const SocialRequest& request, const char* name) {
    auto found = request.arguments.find(name);
    return found == request.arguments.end() ? "" : found->second;
}

json::object UserOf(const Person& person, const SocialRequest& request) {
    json::object user{{"id", person.id}, {"first_name", person.firstName}, {"last_name", person.lastName}};
    json::object picture{{"width", 200},
                         {"height", 200},
                         {"url", "http://" + request.host + "/pictures/" + person.id + ".png"}};
    // The server has pictures just for people with a portrait; the others get no `picture` rather
    // than an address that leads nowhere.
    if (Content::Get().portraits.contains(person.id)) user["picture"] = json::object{{"data", picture}};
    return user;
}

json::value OwnProfile(const Account& account, const SocialRequest& request) {
    json::object user = UserOf(account.owner, request);
    user["short_name"] = account.owner.firstName;
    user["name_format"] = "{first} {last}";
    user["email"] = account.owner.id + "@example.org";
    user["location"] = {{"id", "1"}, {"name", "Tallowmere, The Valley"}};
    json::array friends;
    for (const Person& person : account.friends) friends.push_back(UserOf(person, request));
    user["friends"] = json::object{{"data", friends}};
    return user;
}

json::value ProfilesByIds(const SocialRequest& request) {
    std::set<std::string> ids;
    boost::split(ids, Argument(request, "ids"), boost::is_any_of(","));
    std::vector<Person> people = Content::Get().Neighbours();
    // Owners can be asked for as well as neighbours. Someone who is in both lists appears once, as
    // the result is keyed by id.
    for (const Account& account : Content::Get().accounts) people.push_back(account.owner);
    json::object users;
    // Ids that belong to nobody are left out without an error.
    for (const Person& person : people)
        if (ids.contains(person.id)) users[person.id] = UserOf(person, request);
    return users;
}

json::value SessionOf(const std::string& userId, const SocialRequest& request, const State& state) {
    return {{"userId", userId},
            {"accessToken", SignInToken::Write(userId, state)},
            {"expires", request.now + 60 * Day},
            {"permissions", json::array{"user_friends", "public_profile", "email"}}};
}

json::value AccountList(const SocialRequest& request) {
    json::array owners;
    for (const Account& account : Content::Get().accounts) owners.push_back(UserOf(account.owner, request));
    return owners;
}

} // namespace

json::value AnswerSocially(const SocialRequest& request, const State& state) {
    const Content& content = Content::Get();
    // This path and the next two come ahead of the token check, since whoever is about to sign in
    // has no token yet.
    if (request.path == "accounts") return AccountList(request);
    if (request.path == "key") return SessionOf(content.keyAccount, request, state);
    if (request.path == "login") {
        const Account* account = content.FindAccount(Argument(request, "account"));
        return account ? SessionOf(account->owner.id, request, state)
                       : SocialError("there is no such account");
    }

    auto userId = SignInToken::ReadUser(request.token, state);
    if (!userId) return SocialError("the sign-in was revoked");
    // Stands before the account is looked up, so renewing depends on the token alone.
    if (request.path == "refresh") return SessionOf(*userId, request, state);
    const Account* account = content.FindAccount(*userId);
    // If the token's user has no account, both graph queries end in the error below.
    if (account && request.path == "graph/me") return OwnProfile(*account, request);
    if (account && request.path == "graph/") return ProfilesByIds(request);
    return SocialError("there is no such query");
}

} // namespace Sandbox
