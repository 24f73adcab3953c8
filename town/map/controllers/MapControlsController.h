#pragma once
#include "framework/controllers/BaseController.h"
#include "toolkit/input/InputSystem.h"

namespace Tallow {

/// Counts the blocks of the town's clicks and of its camera: each stays blocked until every block has been
/// given back. The last ones may come back when the town's objects have gone.
class MapControlsController : public BaseController {
    void OnInitialize() override;
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override { _clicks.End(), _movement.End(); }

    template <class BlockEvent, class Command>
    Subscription CountBlocks();

    Dependency<Tallow::InputSystem> InputSystem{this};
    Subscription _clicks, _movement;
};

} // namespace Tallow
