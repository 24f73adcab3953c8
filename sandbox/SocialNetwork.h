#pragma once
#include "sandbox/State.h"

namespace Sandbox {

/// What a sign-in's library on the device asks of its service.
struct SocialRequest {
    std::string path; // below "social/"
    std::multimap<std::string, std::string> arguments;
    std::string token, host;
    Time now = 0;
};

/// The two test sign-ins. Anybody may sign in to their accounts. A failure is an object with an "error".
json::value AnswerSocially(const SocialRequest& request, const State& state);

} // namespace Sandbox
