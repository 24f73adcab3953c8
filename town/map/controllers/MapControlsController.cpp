/*
 * Turns block and unblock events into commands for the input system, with a separate count for
 * each kind.
 */
#include "town/map/controllers/MapControlsController.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

template <class BlockEvent, class Command>
Subscription MapControlsController::CountBlocks() {
    return EventsBus::Listen<BlockEvent>([this, blocks = 0](const BlockEvent& event) mutable {
        // Two blocks and two releases count 1, 2, 1, 0 and send true, nothing, true, false. A
        // surplus release stays at 0, so it can't cancel the next block.
        blocks = std::max(0, blocks + (event.Value ? 1 : -1));
        if (InputSystem && blocks <= 1) CommandsExecuter::Execute<Command>(blocks == 1);
    });
}

void MapControlsController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    _clicks = CountBlocks<BlockInputClickEvent, BlockInputSystemClicksCommand>();
    _movement = CountBlocks<BlockInputMovementEvent, BlockInputSystemMovementCommand>();
}

} // namespace Tallow
