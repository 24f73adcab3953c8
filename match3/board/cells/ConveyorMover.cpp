/*
 * Shifts the belt material by tweens that add their progress to one shared position.
 */
#include "match3/board/cells/ConveyorMover.h"

#include "framework/container/DIContainerShell.h"
#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(ConveyorMover);

void ConveyorMover::MoveAsync(float time) {
    // Each tween remembers its last value and adds just the difference: 0.3, then 0.5, adds 0.2.
    // Two running at once therefore sum up.
    auto advance = [this, before = std::make_shared<float>()](float moved) {
        SetPosition(_position + moved - std::exchange(*before, moved));
    };
    Tween::Value(0, speed, time, advance).SetEase(curve).SetTarget(*this);
}

void ConveyorMover::SetPosition(float position) {
    _position = position;
    (*conveyorMaterial)->SetFloat("_Position", position);
}

void MoveConveyorCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    ConveyorMover->MoveAsync(Data);
}

} // namespace Tallow
