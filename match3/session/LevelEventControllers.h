#pragma once
#include "data/events/BoosterEventProvider.h"
#include "data/town/FreeContentContainers.h"
#include "framework/controllers/BaseController.h"

#include <glm/vec3.hpp>

namespace Tallow {

/// A win ends what the player had for free; a lost level keeps it for the next try.
class FreeContentGameController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _ends.End(); }
    void OnDispose() override {}

    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
    Subscription _ends;
};

/// While the competition for blasts runs, each special chip of its kind that goes off is a point.
class BoosterEventM3Controller : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _removals.clear(); }
    void OnDispose() override {}
    void Count(std::optional<SlotType> chip, const glm::vec3& position);

    Dependency<BoosterEventProvider> BoosterEvent{this};
    std::vector<Subscription> _removals;
};

} // namespace Tallow
