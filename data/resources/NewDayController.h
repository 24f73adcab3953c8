#pragma once
#include "data/resources/NewDayTracker.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Lets the town show the new day that the player has reached.
class NewDayController : public BaseController {
public:
    Dependency<Tallow::NewDayTracker> NewDayTracker{this};

protected:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}
};

} // namespace Tallow
