/*
 * Carries a collected thing to its counter by starting tweens and then waiting for as long as they
 * run. The flight of a generated bonus has two stages to await in order: the first lays the view
 * over the thing and takes it to the rest, the second starts from wherever the view then is. A
 * stage whose handles are empty ends at once.
 */
#include "toolkit/flights/PickUpers.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/TaskUtils.h"
#include "platform/motion/Tween.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The two eases differ, which bends the way.
static Task<> FlyInAnArc(SceneObject& object, glm::vec2 to, float seconds, Ease upwards) {
    // At half time InQuad has covered a quarter of x, while InQuart has covered a sixteenth of y
    // and OutQuart fifteen sixteenths, so the two bow to opposite sides.
    Tween::Move(object, Axis::X, to.x, seconds).SetEase(Ease::InQuad);
    Tween::Move(object, Axis::Y, to.y, seconds).SetEase(upwards);
    co_await TaskExtensions::DelayInSec(seconds);
}

Task<> ScreenSpaceObjectPickUper::PickUpAwaitable() {
    if (transform) co_await FlyInAnArc(*transform, toPosition, duration, Ease::InQuart);
}

GeneratedBonusPickUper::GeneratedBonusPickUper(SceneObject& from, glm::vec3 toPosition, float duration,
                                               GeneratedBonusPickuperData data)
    : BaseObjectPickUper(from, toPosition, duration), Cameras(this), _data(std::move(data)) {
    // Fills Cameras, which the first stage reads.
    DIContainerShell::BuildUp(*this);
}

Task<> GeneratedBonusPickUper::FirstPickUpStageAwaitable() {
    if (!transform || !_data.BonusViewTransform || !_data.BonusTargetTransform) co_return;
    SceneObject& view = *_data.BonusViewTransform;
    const glm::vec2 start = Cameras->WorldToUI(transform->Position());
    // The view keeps its own depth.
    view.SetPosition({start, view.Position().z});
    view.SetLocalScale(transform->LocalScale());
    Tween::Scale(view, _data.BonusScale * _data.BonusTargetTransform->LocalScale(), duration)
        .SetEase(Ease::InQuad);
    co_await FlyInAnArc(view, _data.BonusTargetTransform->Position(), duration, Ease::OutQuart);
}

Task<> GeneratedBonusPickUper::PickUpAwaitable() {
    if (!_data.BonusViewTransform) co_return;
    // InExpo leaves about 97 percent of the size at half time, so the shrinking shows only near
    // the goal.
    Tween::Scale(*_data.BonusViewTransform, glm::vec3(0), duration).SetEase(Ease::InExpo);
    co_await FlyInAnArc(*_data.BonusViewTransform, toPosition, duration, Ease::InQuart);
}

} // namespace Tallow
