/*
 * Walks a figure along the keys of a path, once or in a loop. `Start` runs `Walk` as a task, which
 * awaits `WalkTo` for each key, and `StopAsync` lowers a flag and waits for the walk to end by
 * itself.
 */
#include "toolkit/skeletons/PathWalkers.h"

#include "platform/core/Clock.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(AnimationPathObject);

AnimationPathWalker::AnimationPathWalker(const AnimationPathObject& path, AnimationWalkerData data)
    : _keys(path.PathPoints()), _data(std::move(data)) {
    if (_keys.empty() || !_keys[0].MoveToTransform) throw ArgumentError("The path has no beginning");
    if (_data.Speed <= 0) throw ArgumentError("Speed");
    if (!_data.Transform) return;
    _data.Transform->SetLocalPosition(_keys[0].MoveToTransform->LocalPosition());
    // Remembered because `WalkTo` may flip the sign of the figure's own scale.
    _scaleX = _data.Transform->LocalScale().x;
}

void AnimationPathWalker::Start() {
    // Drops a walk still under way, so that two never move the same figure.
    _process.Clear();
    _inProgress = true;
    _process.Run(Walk());
}

Task<> AnimationPathWalker::StopAsync() {
    _inProgress = false;
    while (IsWalking()) co_await NextFrame();
}

Task<> AnimationPathWalker::Walk() {
    do {
        const auto lapBegan = Clock::FrameCount();
        for (const AnimationPathKeyData& key : _keys) {
            if (!HasFigure()) co_return;
            co_await WalkTo(key);
            // A stopped loop ends at its last key, without that key's delay.
            if (_data.Loop && !_inProgress && &key == &_keys.back()) co_return;
            if (key.Delay > 0) co_await Seconds(key.Delay);
        }
        // Happens when no key asks for travel or delay.
        if (_data.Loop && Clock::FrameCount() == lapBegan)
            co_await NextFrame(); // else it would hang the game
    } while (_data.Loop);
}

Task<> AnimationPathWalker::WalkTo(const AnimationPathKeyData& key) {
    Skeleton& figure = *_data.SkeletonAnimation;
    if (figure.ClipName() != key.AnimationClipName) figure.SetClipName(key.AnimationClipName);
    // An order of 0 leaves the present one as it is.
    if (key.SortingOrder != 0) figure.SetSortingOrder(key.SortingOrder);
    const glm::vec3 scale = _data.Transform->LocalScale();
    _data.Transform->SetLocalScale({key.InversedX ? -_scaleX : _scaleX, scale.y, scale.z});
    if (!key.MoveToTransform) co_return;

    const glm::vec3 start = _data.Transform->LocalPosition(), target = key.MoveToTransform->LocalPosition();
    // The constructor ensures a speed above 0. A distance of 300 at speed 100 takes 3 seconds; a
    // distance of 0 skips the loop and takes no frame.
    const float seconds = glm::length(target - start) / _data.Speed;
    for (float time = 0; time < seconds && HasFigure();) {
        time += Clock::DeltaTime();
        // The last step sets the target itself, so a long frame cannot overshoot it.
        _data.Transform->SetLocalPosition(time < seconds ? glm::mix(start, target, time / seconds) : target);
        co_await NextFrame();
    }
}

} // namespace Tallow
