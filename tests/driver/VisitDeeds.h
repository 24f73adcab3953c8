#pragma once
#include "tests/driver/Driver.h"
#include "town/events/VisitWindows.h"

namespace Tallow::VisitDeeds {

/// Three windows that never come: they leave this visit of the town no room for what can wait.
[[nodiscard]] inline std::vector<Subscription> Crowd() {
    std::vector<Subscription> others;
    for (int i = 0; i < 3; ++i) others.push_back(Driver::The<VisitWindows>().Expect());
    return others;
}

} // namespace Tallow::VisitDeeds
