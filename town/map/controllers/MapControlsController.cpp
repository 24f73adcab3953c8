#include "town/map/controllers/MapControlsController.h"

#include "toolkit/input/InputSystem.h"

namespace Tallow {
namespace {

template <class BlockEvent, class Command>
Subscription CountBlocks() {
    return EventsBus::Listen<BlockEvent>([blocks = 0](const BlockEvent& event) mutable {
        blocks = std::max(0, blocks + (event.Value ? 1 : -1));
        if (blocks <= 1) CommandsExecuter::Execute<Command>(blocks == 1);
    });
}

} // namespace

void MapControlsController::OnInitialize() {
    _clicks = CountBlocks<BlockInputClickEvent, BlockInputSystemClicksCommand>();
    _movement = CountBlocks<BlockInputMovementEvent, BlockInputSystemMovementCommand>();
}

} // namespace Tallow
