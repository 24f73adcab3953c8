/*
 * Keeps a list of the living steps, which the constructor joins and the destructor leaves.
 */
#include "framework/core/RunningStep.h"

namespace Tallow {

static std::vector<const RunningStep*>& RunningSteps() {
    // Never freed, so that a step ending during shutdown still finds the list.
    static auto& steps = *new std::vector<const RunningStep*>;
    return steps;
}

RunningStep::RunningStep(std::string name) : _name(std::move(name)) {
    // Raised before the step is listed: if a handler throws, no destructor runs, and a listed
    // pointer would dangle.
    Begins().Raise(_name);
    RunningSteps().push_back(this);
}

RunningStep::~RunningStep() { std::erase(RunningSteps(), this); }

std::vector<std::string> RunningStep::All() {
    std::vector<std::string> names;
    for (const RunningStep* step : RunningSteps()) names.push_back(step->_name);
    return names;
}

Event<const std::string&>& RunningStep::Begins() {
    static Event<const std::string&> begins;
    return begins;
}

} // namespace Tallow
