#pragma once
#include "data/events/BoosterEventProvider.h"
#include "data/town/FreeContentContainers.h"
#include "framework/controllers/BaseController.h"

#include <glm/vec3.hpp>

namespace Tallow {

/// A won level of the town ends what the player had for free there; a lost one keeps it for the next try.
class FreeContentGameController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _win.End(); }
    void OnDispose() override {}

    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
    Subscription _win;
};

/// While the competition for blasts runs, each special chip of its kind that goes off is a point.
class BoosterEventM3Controller : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _removals.clear(); }
    void OnDispose() override {}
    void Count(std::optional<SlotType> chip, const glm::vec3& position);

    Dependency<BoosterEventProvider> BoosterEvent{this};
    Dependency<UserDataContainer> UserData{this};
    bool _isWon = false;
    std::vector<Subscription> _removals;
};

} // namespace Tallow
