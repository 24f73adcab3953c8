/*
 * Adds up the frames' times and raises the tick when a whole second has gathered.
 */
#include "framework/timers/TimerManager.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include <cmath>

namespace Tallow {

void TimerManager::OnInjected() {
    _updates = FrameLoop::On(FramePhase::Updates, Bind(this, &TimerManager::Update));
}

void TimerManager::Update() {
    _elapsed += Clock::DeltaTime();
    if (_elapsed < 1) return;
    // Keeps the fraction for the next tick: 2.3 raises one tick and leaves 0.3.
    _elapsed = std::fmod(_elapsed, 1.f);
    OnSecondTick.Raise();
}

} // namespace Tallow
