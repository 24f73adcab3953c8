#pragma once
#include "platform/core/Delegate.h"

#include <string>
#include <vector>

namespace Tallow {

/// A step of a queue or a flow, for as long as it runs: it tells what the game is busy with.
class RunningStep {
public:
    explicit RunningStep(std::string name);
    RunningStep(const RunningStep&) = delete;
    ~RunningStep();

    /// Their names, in the order in which they began.
    static std::vector<std::string> All();
    /// Raised with the name as a step begins. A handler's error is that of the step.
    static Event<const std::string&>& Begins();

private:
    std::string _name;
};

} // namespace Tallow
