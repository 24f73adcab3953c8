/*
 * Keeps one requested state until the object runs, then plays it and raises the event.
 */
#include "toolkit/controls/AnimatorOnEnablePlayer.h"

namespace Tallow {

REGISTER_COMPONENT(AnimatorOnEnablePlayer);

void AnimatorOnEnablePlayer::PlayOnEnable(std::string state, float normalizedTime) {
    _waiting.emplace(std::move(state), normalizedTime);
    if (IsRunning()) OnEnabled();
}

void AnimatorOnEnablePlayer::OnEnabled() {
    // Emptied before playing, so enabling the object again does not repeat the state.
    const auto waiting = std::exchange(_waiting, std::nullopt);
    if (!waiting) return;
    _animator->Play(waiting->first, waiting->second);
    OnStartPlayAnimation.Raise();
}

} // namespace Tallow
