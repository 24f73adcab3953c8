/*
 * Grows and shrinks the bubble with tweens, and passes a tap to the callback from Init once
 * growing has ended and until hiding begins.
 */
#include "town/map/decorations/ChooseDecorItemTooltip.h"

#include "platform/core/Random.h"
#include "platform/motion/Tween.h"
#include "toolkit/input/PointerListener.h"

namespace Tallow {

REGISTER_COMPONENT(ChooseDecorItemTooltip);

void ChooseDecorItemTooltip::OnCreated() {
    Object().Add<PointerListener>().OnPointerClickEvent +=
        Bind(this, &ChooseDecorItemTooltip::OnToolTipClick);
}

void ChooseDecorItemTooltip::Init(int decorationIndex, Camera& camera, Delegate<void()> onClick) {
    // Those of one building don't share a depth.
    if (!_camera) Object().SetPosition(Object().Position() - glm::vec3(0, 0, 3 * decorationIndex));
    // Also marks the depth as set: index 2 moves the bubble by 6 at the first Init, and not again
    // at the next.
    _camera = &camera;
    _clickCallback = std::move(onClick);
}

void ChooseDecorItemTooltip::Show() {
    // Drops a Hide that is still shrinking, whose end would switch the bubble off again.
    Tween::KillAll(Object());
    Object().SetLocalScale({0, 0, 1});
    Object().SetActive(true);
    Tween::Scale(Object(), glm::vec3(1), 0.2f)
        .SetEase(Ease::OutBack)
        .SetDelay(Random::Looks().Range(0, 0.25f))
        .OnEnd([this] { _isClickAvailable = true; });
}

void ChooseDecorItemTooltip::Hide() {
    // Cleared before the tween, so that a tap on the shrinking bubble doesn't count.
    _isClickAvailable = false;
    Tween::KillAll(Object());
    Tween::Scale(Object(), {0, 0, 1}, 0.2f).SetEase(Ease::InQuad).OnEnd([this] {
        Object().SetActive(false);
    });
}

bool ChooseDecorItemTooltip::IsVisible() const {
    return _camera && Object().IsActiveInHierarchy() && _camera->View().Contains(Object().Position());
}

void ChooseDecorItemTooltip::OnToolTipClick() {
    if (_isClickAvailable) _clickCallback();
}

} // namespace Tallow
