#pragma once
#include "sandbox/Content.h"
#include "sandbox/Tokens.h"

namespace Sandbox {

/// One call of the game, while it is answered.
struct Call {
    State& state;
    fs::path folder;
    std::string host; // the sandbox's own "127.0.0.1:PORT"
    Time now = 0;
    json::value payload;
    AccessToken token;

    Device& TheDevice() const { return state.devices.at(token.device); }
    Profile& TheProfile() const { return state.profiles.at(token.profile); }
    /// The social network's account that the device is bound to; none when it isn't.
    const Account* BoundAccount() const;
};

/// Checks the envelope's signature and token, and gives the data of the answer, or throws a `Refusal`.
json::value Answer(Call call, const std::string& path, const json::object& envelope);

// The answers, by matter. Each has a file of that name.
namespace Profiles {
json::value AuthDevice(Call& call);
json::value Get(Call& call);
json::value Set(Call& call);
json::value Delete(Call& call);
json::value TakeFeedback(Call& call);
} // namespace Profiles

namespace Accounts {
inline constexpr int SocialPlatform = 1, KeyPlatform = 2;
json::value Bind(Call& call);
json::value Unbind(Call& call);
json::value ListBindings(Call& call);
json::value ListProfiles(Call& call);
json::value SetActive(Call& call);
} // namespace Accounts

namespace Friends {
json::value List(Call& call);
json::value GetLives(Call& call);
json::value Ask(Call& call);
json::value Give(Call& call);
json::value AnswerRequests(Call& call);
json::value OpenInbox(Call& call);
} // namespace Friends

namespace Configuration {
json::value Get(Call& call);
} // namespace Configuration

namespace Groups {
json::value Get(Call& call);
json::value Start(Call& call);
json::value AddScore(Call& call);
json::value Finish(Call& call);
} // namespace Groups

} // namespace Sandbox
