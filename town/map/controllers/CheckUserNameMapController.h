#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Lets the level events ask a player without a name for one.
class CheckUserNameMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
