/*
 * Starts, advances and drops the one run of a clip on the component's object, forward or, at a
 * negative speed, from the end back to 0.
 */
#include "platform/motion/ClipPlayer.h"

#include "platform/core/Clock.h"

namespace Tallow {

REGISTER_COMPONENT(ClipPlayer);

void ClipPlayer::OnChecked(std::vector<std::string>& mistakes) {
    if (*_clip) CheckCalls(**_clip, Object(), mistakes);
}

void ClipPlayer::OnEnabled() {
    if (_playsByItself) Play();
}

void ClipPlayer::Play(std::shared_ptr<const Clip> clip) {
    Stop();
    if (!clip || !IsRunning()) return;
    auto run = std::make_shared<ClipRun>(Object(), std::move(clip));
    // Stored before Begin, whose methods may already call Play or Stop.
    _run = run;
    _startedIn = Clock::FrameCount();
    run->Begin(_speed < 0 ? run->GetClip().Length : 0);
}

void ClipPlayer::OnUpdate() {
    if (!_run || _startedIn == Clock::FrameCount()) return;
    auto run = _run; // its methods may start another one
    // From 0.01, a step of -0.016 is cut to -0.01, so that it lands on 0.
    run->Advance(std::max(Clock::DeltaTime() * _speed, -run->Time()));
    if (run == _run && (_speed < 0 ? run->Time() <= 0 : run->IsOver())) Stop();
}

} // namespace Tallow
