/*
 * Moves the bar between two fractions and repeats a sound while _soundActive holds. Fill sets that
 * flag, PlayProgressBarSound starts the ticking, and the end of the fill clears the flag, which
 * ends the loop in Tick.
 */
#include "economy/filling/TickingProgressBar.h"

#include "platform/core/Waits.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_METHOD(TickingProgressBar, PlayProgressBarSound);

void TickingProgressBar::Fill(float from, float to, bool withSound, Delegate<void(float)> onStep) {
    // The old tween must go first, or its end would silence the new fill.
    StopFilling();
    _soundActive = withSound;
    SwapTriggers("Filled", "Show");
    const auto show = [=, this](float now) {
        SetFiller(now);
        onStep(now);
    };
    show(from);
    _fill = Tween::Value(from, to, _duration, show).SetTarget(*this).OnEnd([=, this] {
        // Sets the exact end value, whatever the last step of the tween was.
        show(to);
        _soundActive = false;
        AnimateProgress();
    });
}

void TickingProgressBar::StopFilling() {
    _fill.Kill();
    _soundActive = false;
}

Task<> TickingProgressBar::Tick() {
    while (_soundActive) {
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(*_sound);
        co_await Seconds(0.1);
    }
}

} // namespace Tallow
