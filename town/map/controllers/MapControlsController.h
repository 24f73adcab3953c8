#pragma once
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Counts the blocks of the town's clicks and of its camera: each stays blocked until every block has been
/// given back.
class MapControlsController : public BaseController {
    void OnInitialize() override;
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override { _clicks.End(), _movement.End(); }

    Subscription _clicks, _movement;
};

} // namespace Tallow
