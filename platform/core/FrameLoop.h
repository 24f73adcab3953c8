#pragma once
#include "platform/core/Delegate.h"

namespace Tallow {

/// The parts of a frame, in their order.
enum class FramePhase { Input, Updates, Tweens, Continuations, LateUpdates, Layout, Drawing, EndOfFrame };

/// Runs frames. Whatever takes part in a frame adds itself to one of its phases; the order within a phase is
/// the order of adding. Tasks go on after the callbacks of Continuations, LateUpdates and EndOfFrame.
class FrameLoop {
public:
    [[nodiscard]] static Subscription On(FramePhase phase, Delegate<void()> callback);

    /// One frame that takes so many seconds of real time.
    static void Step(double seconds);
    /// Frames of a sixtieth until the time is over; for stepped runs.
    static void StepFor(double seconds);
    /// Frames until the predicate holds or the time is over; tells whether it held.
    static bool StepUntil(const std::function<bool()>& predicate, double maxSeconds = 60);
};

} // namespace Tallow
