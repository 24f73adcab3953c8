#pragma once
#include "ui/controls/ProgressBar.h"

namespace Tallow {

/// A bar that ticks while it fills.
class TickingProgressBar : public BaseProgressBar {
public:
    /// Called by its clip; it ticks until the bar stands still.
    void PlayProgressBarSound() { Tasks().Run(Tick()); }
    void ResetProgressBarSound() { _soundActive = false; }

protected:
    /// Between two fractions of its length. A fill under way stops.
    void Fill(float from, float to, bool withSound, Delegate<void(float)> onStep);
    void StopFilling();

private:
    Task<> Tick();

    Field<std::string> _sound{this, "Sound"};
    Field<float> _duration{this, "Duration", 1};
    Tween _fill;
    bool _soundActive = false;
};

} // namespace Tallow
