#pragma once
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

/// Plays a sound of the board, unless too many are heard already.
inline void PlayFieldSound(const char* clip) {
    EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(clip);
}

} // namespace Tallow
