#pragma once
#include "data/progress/UnlockedBoostersProvider.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Has the level events announce a booster package that this level brings: once, and one at a visit.
class LockedBoostersController : public BaseController {
private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<UnlockedBoostersProvider> Boosters{this};
};

} // namespace Tallow
