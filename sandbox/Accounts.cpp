/*
 * Answers the calls that bind a device to outside accounts and switch it between profiles. A
 * device's bindings say which users it is signed in as, while the state's boundProfiles keeps the
 * profiles of each user, even after the device unbinds. ListProfiles and SetActive both go by the
 * profiles reachable through the two.
 */
#include "sandbox/Calls.h"

namespace Sandbox::Accounts {
namespace {

/// An account may come with a town of its own, which is there from its first binding on.
void BringSavedTown(Call& call, const Account& account) {
    if (account.town.empty()) return;
    json::value town = Content::ReadData(account.town);
    int id = Number(town, "profile");
    // A town that was deleted must not return with the next binding. One that is still there keeps
    // its progress, as try_emplace leaves an existing profile alone.
    if (call.state.deletedProfiles.contains(id)) return;
    call.state.profiles.try_emplace(id, Profile{Number(town, "version"), call.now - Day, town.at("copy")});
    call.state.boundProfiles[account.owner.id].insert(id);
}

std::set<int> ReachableProfiles(const Call& call) {
    std::set<int> ids{call.token.ownProfile, call.token.profile};
    // Merging takes the elements out of its source, so it gets a copy; otherwise the state would
    // lose the user's profiles.
    for (const auto& [id, binding] : call.TheDevice().bindings)
        ids.merge(std::set(call.state.boundProfiles[binding.platformUserId]));
    return ids;
}

json::value PropertyOf(const Profile& profile, const std::string& name, int otherwise) {
    const json::value* value = profile.FindInCopy("playerData/properties/" + name);
    return value ? *value : json::value(otherwise);
}

} // namespace

json::value Bind(Call& call) {
    const Content& content = Content::Get();
    Binding binding{Number(call.payload, "platformId"), Text(call.payload, "platformUserId")};
    const Account* account = content.FindAccount(binding.platformUserId);
    // An id among the known accounts has to come with platform 1, any other with platform 2, and
    // the platform token must name the same user.
    if (binding.platformId != (account ? SocialPlatform : KeyPlatform) ||
        SignInToken::ReadUser(Text(call.payload, "platformToken"), call.state) != binding.platformUserId)
        throw Refusal{100, "AuthError", "the sign-in is not valid"};

    if (account) BringSavedTown(call, *account);
    call.state.boundProfiles[binding.platformUserId].insert(call.token.profile);
    auto& bindings = call.TheDevice().bindings;
    // One binding for each platform: if 5 is a social account and lastId is 8, binding another
    // social account removes 5 and adds 9.
    std::erase_if(bindings, [&](const auto& old) { return old.second.platformId == binding.platformId; });
    bindings[++call.state.lastId] = binding;
    return json::object{{"bindId", call.state.lastId}};
}

json::value Unbind(Call& call) {
    int id = Number(call.payload, "bindId"), platformId = Number(call.payload, "platformId");
    // Both numbers must fit. If none does, nothing changes and the answer is the same.
    std::erase_if(call.TheDevice().bindings, [&](const auto& binding) {
        return binding.first == id && binding.second.platformId == platformId;
    });
    return json::object();
}

json::value ListBindings(Call& call) { return json::object{{"list", value_from(call.TheDevice().bindings)}}; }

json::value ListProfiles(Call& call) {
    json::object list;
    for (int id : ReachableProfiles(call)) {
        const Profile& profile = call.state.profiles.at(id);
        list[std::to_string(id)] = {{"updated_at", profile.updatedAt},
                                    {"level", PropertyOf(profile, "level", 1)},
                                    {"gold", PropertyOf(profile, "gold", 0)}};
    }
    return json::object{{"list", list}};
}

json::value SetActive(Call& call) {
    // Only the active profile changes in the copy. The own one stays in the token, so the device
    // can switch back later. The switch takes effect once the game sends the new token.
    AccessToken token = call.token;
    token.profile = Number(call.payload, "userId");
    if (!ReachableProfiles(call).contains(token.profile))
        throw Refusal{403, "Forbidden", "that profile is somebody else's"};
    return json::object{{"atn", token.Write(call.state)}};
}

} // namespace Sandbox::Accounts
