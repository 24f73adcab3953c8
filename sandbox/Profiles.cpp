/*
 * Signs devices in and keeps the player's saved game. AuthDevice leads a device to its profile,
 * which it makes at the first call, and writes an access token for it. Get gathers what is stored
 * for the player, Set takes a new copy of his game, and Delete removes the profile with the
 * entries that lead to it. TakeFeedback just appends to a file.
 */
#include "sandbox/Calls.h"

#include <fstream>
#include <httplib.h>
#include <random>

namespace Sandbox::Profiles {
namespace {

/// Random, so that a token from before a lost state never meets a stranger's profile.
int NewProfileId(const State& state) {
    std::random_device random;
    for (;;) {
        int id = std::uniform_int_distribution(1'000'000, 2'000'000'000)(random);
        if (!state.profiles.contains(id) && !state.deletedProfiles.contains(id)) return id;
    }
}

} // namespace

json::value AuthDevice(Call& call) {
    std::string id = Text(call.payload, "deviceId");
    bool isDigest = id.size() == 32 && id.find_first_not_of("0123456789abcdef") == std::string::npos;
    if (!isDigest || Text(call.payload, "deviceToken") != Sha1(id + Content::Get().deviceSalt + id))
        throw Refusal{100, "AuthError", "the device token is not that of the device"};

    // Comes after the token check because `[]` adds the device: a refused call leaves no entry
    // behind.
    Device& device = call.state.devices[id];
    bool isNew = device.profile == 0;
    if (isNew) device.profile = NewProfileId(call.state);
    call.state.profiles.try_emplace(device.profile);
    return {{"userId", device.profile},
            {"isNewUser", int(isNew)},
            {"accessToken", AccessToken{id, device.profile, device.profile}.Write(call.state)}};
}

json::value Get(Call& call) {
    json::object data = Friends::GetLives(call).as_object();
    data["userId"] = call.token.profile;
    data["gameDataVersion"] = call.TheProfile().version;
    data["gameData"] = call.TheProfile().copy;
    data["payments"] = json::array();
    data["configVersion"] = Configuration::Get(call).at("config").at("version");
    data["groupEvent"] = Groups::Get(call).at("groupEvent");
    return data;
}

json::value Set(Call& call) {
    Profile& profile = call.TheProfile();
    // A game that still holds version 4 when 5 is stored changes nothing; it gets success 0 and
    // learns the 5.
    bool isCurrent = Number(call.payload, "version") == profile.version;
    if (isCurrent) profile.TakeCopy(call.payload.at("data"), call.now);
    return {{"success", int(isCurrent)}, {"version", profile.version}};
}

json::value Delete(Call& call) {
    int id = call.token.profile;
    // Keeps NewProfileId from giving this number out again.
    call.state.deletedProfiles.insert(id);
    call.state.profiles.erase(id);
    // With its entry gone, a device gets a new profile at its next AuthDevice instead of the
    // deleted number.
    std::erase_if(call.state.devices, [&](const auto& device) { return device.second.profile == id; });
    for (auto& [user, profiles] : call.state.boundProfiles) profiles.erase(id);
    return {{"success", true}, {"userId", id}, {"userOriginId", call.token.ownProfile}};
}

json::value TakeFeedback(Call& call) {
    json::object message = call.payload.as_object();
    // `false` leaves a plus sign as it is rather than making it a space.
    message["text"] = httplib::detail::decode_url(Text(call.payload, "text"), false);
    message["time"] = IsoDate(call.now);
    std::ofstream file(call.folder / "feedback.jsonl", std::ios::app);
    file << message << std::endl;
    // std::endl has flushed the line by now, so a failed write shows here as 0.
    return json::object{{"result", int(file.good())}};
}

} // namespace Sandbox::Profiles
