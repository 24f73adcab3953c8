/*
 * Switches objects between two states, by activating one of a pair or through an animator. The
 * animated kind waits for a late update first, and its state also waits until the animator has a
 * controller.
 */
#include "ui/controls/StateObjects.h"

#include "framework/commands/WaitLateUpdateCommand.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(ToggleObject);
REGISTER_COMPONENT(StateObject);
REGISTER_COMPONENT(AnimatedStateObject);

void ToggleObject::SetActive(bool value) {
    _active->SetActive(value);
    _inactive->SetActive(!value);
}

void AnimatedStateObject::SetActive(bool value) {
    // Stored before the wait and read after it, so when calls overlap the newest state is played.
    _state = value;
    Tasks().Run(PlayState());
}

Task<> AnimatedStateObject::PlayActivation() {
    co_await CommandsExecuter::ExecuteAwaitable<WaitLateUpdateCommand>(Handle(&Object()), {});
    _animator->Play("Activate");
}

Task<> AnimatedStateObject::PlayState() {
    co_await CommandsExecuter::ExecuteAwaitable<WaitLateUpdateCommand>(Handle(&Object()), {});
    while (!_animator->Controller()) co_await NextFrame();
    _animator->Play(_state ? "ActiveState" : "InactiveState");
}

} // namespace Tallow
