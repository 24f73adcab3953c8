/*
 * Runs a frame as a walk through the phases in the order of the enum, after the clock has moved
 * on, so callbacks already see the new frame's time. Each phase has one event for the whole
 * process, to which On subscribes.
 */
#include "platform/core/FrameLoop.h"

#include "platform/core/Clock.h"
#include "platform/core/Preferences.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

// Relies on EndOfFrame being the last phase: 7 + 1 = 8.
constexpr size_t PhaseCount = size_t(FramePhase::EndOfFrame) + 1;
constexpr std::string_view PhaseNames[PhaseCount] = {"Input",       "Updates", "Tweens",  "Continuations",
                                                     "LateUpdates", "Layout",  "Drawing", "EndOfFrame"};

Event<>& Callbacks(FramePhase phase) {
    static Event<> events[PhaseCount];
    return events[size_t(phase)];
}

void RunPhase(FramePhase phase) {
    // An error from the callbacks is reported here, so the waiters below and the later phases
    // still run.
    Guarded(PhaseNames[size_t(phase)], [&] { Callbacks(phase).Raise(); });
    switch (phase) {
    case FramePhase::Continuations:
        RunPosted();
        WaitersAt(WaitPoint::Continuations).Pass();
        RunPosted(); // what the tasks completed goes on in the same frame
        break;
    case FramePhase::LateUpdates: WaitersAt(WaitPoint::LateUpdates).Pass(); break;
    case FramePhase::EndOfFrame: WaitersAt(WaitPoint::EndOfFrame).Pass(); break;
    default: break;
    }
}

} // namespace

Subscription FrameLoop::On(FramePhase phase, Delegate<void()> callback) {
    return Callbacks(phase).Subscribe(std::move(callback));
}

void FrameLoop::Step(double seconds) {
    // Lives until Step returns and so spans all phases.
    const Preferences::SaveTogether saves;
    Clock::BeginFrame(seconds);
    for (size_t phase = 0; phase < PhaseCount; ++phase) RunPhase(FramePhase(phase));
}

void FrameLoop::StepFor(double seconds) {
    // Rounds to whole frames: 0.99 seconds give 59.9, thus 60 frames.
    for (int frames = int(seconds * 60 + 0.5); frames > 0; --frames) Step(1 / 60.0);
}

bool FrameLoop::StepUntil(const std::function<bool()>& predicate, double maxSeconds) {
    // Asked before each frame, so none runs if it holds already, and once more after the last.
    for (int frames = int(maxSeconds * 60 + 0.5); frames > 0 && !predicate(); --frames) Step(1 / 60.0);
    return predicate();
}

} // namespace Tallow
