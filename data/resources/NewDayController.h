#pragma once
#include "data/resources/NewDayTracker.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Lets the town show a new day when one begins with the level that the player has just reached.
class NewDayController : public BaseController {
public:
    Dependency<Tallow::NewDayTracker> NewDayTracker{this};
    Dependency<IMapProgression> MapProgression{this};

protected:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}
};

} // namespace Tallow
