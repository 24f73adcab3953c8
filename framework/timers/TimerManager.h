#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/Delegate.h"

namespace Tallow {

/// The tick that all countdowns go by: once a second of game time, at most once a frame. Listeners read the
/// clock anew at each tick, for seconds beyond the first of a long frame are dropped.
class TimerManager : public Trackable, public IDependent {
public:
    Event<> OnSecondTick;

    /// Begins to tick.
    void OnInjected() override;

private:
    void Update();

    float _elapsed = 0;
    Subscription _updates;
};

} // namespace Tallow
