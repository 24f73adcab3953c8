#pragma once
#include "sandbox/State.h"

namespace Sandbox {

/// What an access token says. It is signed and not stored, so it holds when the state is lost.
struct AccessToken {
    std::string device;
    int ownProfile = 0, profile = 0;

    std::string Write(const State& state) const;
    /// None for a text that was not written here, or is void.
    static std::optional<AccessToken> Read(const std::string& text, const State& state);
};

/// The same for a user of the test sign-ins.
namespace SignInToken {
std::string Write(const std::string& userId, const State& state);
std::optional<std::string> ReadUser(const std::string& text, const State& state);
} // namespace SignInToken

} // namespace Sandbox
