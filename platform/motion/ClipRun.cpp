/*
 * Moves a clip along in time on one object, showing its targets and calling the methods whose time
 * has been passed. Such a method may begin or end a run, so the count of beginnings is compared
 * after each call, and the step breaks off if it has changed. The caller must keep the run alive
 * meanwhile.
 */
#include "platform/motion/ClipRun.h"

#include "platform/scene/Method.h"

namespace Tallow {

ClipRun::ClipRun(SceneObject& object, std::shared_ptr<const Clip> clip)
    : _object(&object), _clip(std::move(clip)) {
    for (const ClipTrack& track : _clip->Tracks) _targets.emplace_back(object, track);
}

void ClipRun::Begin(float time, const std::shared_ptr<ClipRun>& before) {
    ++_beginnings;
    _time = time;
    auto findIn = [](std::vector<ClipTarget>& targets, const ClipTarget& wanted) -> ClipTarget* {
        for (ClipTarget& target : targets)
            if (target.IsSame(wanted)) return &target;
        return nullptr;
    };
    // These end before the new targets note their values: if the old clip moved x and the new one
    // moves position, position notes the x from before both.
    if (before) {
        ++before->_beginnings; // it is no longer at play
        for (ClipTarget& target : before->_targets)
            if (!findIn(_targets, target)) target.End();
    }
    for (ClipTarget& target : _targets)
        target.Begin(*_object, before ? findIn(before->_targets, target) : nullptr);
    Show();
    // From 0, calls at 0 are due; from 0.5, nothing lies after 0.5 and up to 0.5, so none is.
    CallMethods(time > 0 ? time : -1, time);
}

void ClipRun::Advance(float seconds) {
    float before = _time;
    _time += seconds;
    // With a length of 1, a step from 0.9 to 1.2 calls what is due up to 1, then what lies between
    // -1 and 0.2, so calls at 0 come in each lap. A length of 0 would never leave the loop.
    while (_clip->IsLooping && _time >= _clip->Length && _clip->Length > 0) {
        if (!CallMethods(before, _clip->Length)) return;
        _time -= _clip->Length;
        before = -1;
    }
    Show();
    CallMethods(before, _time);
}

void ClipRun::End() {
    ++_beginnings;
    for (ClipTarget& target : _targets) target.End();
}

void ClipRun::Show() {
    for (ClipTarget& target : _targets) target.Show(_time);
}

/// Tells whether the clip is still at play.
bool ClipRun::CallMethods(float after, float upTo) {
    for (int beginning = _beginnings; const auto& [time, method] : _clip->Calls) {
        // Going backward, upTo lies below after, so nothing is called.
        if (time <= after || time > upTo) continue;
        ComponentMethod::Call(*_object, method);
        if (beginning != _beginnings || !_object) return false;
    }
    return true;
}

void CheckCalls(const Clip& clip, SceneObject& object, std::vector<std::string>& mistakes) {
    for (const auto& [time, method] : clip.Calls)
        if (!ComponentMethod::Exists(object, method)) mistakes.push_back("There is no method " + method);
}

} // namespace Tallow
