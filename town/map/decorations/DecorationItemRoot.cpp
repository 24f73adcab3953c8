/*
 * Shows a decoration's part either at once or with its appearance. The plain kind leaves the
 * motion to an animator, if there is one; the skeleton kind plays clips through one shared
 * transition, which each Play sets up anew.
 */
#include "town/map/decorations/DecorationItemRoot.h"

#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(DecorationItemRoot);
REGISTER_COMPONENT(SkeletonDecorationItemRoot);

void DecorationItemRoot::AppearWithEffect() {
    Object().SetActive(true);
    if (auto* animator = Object().Get<Animator>()) animator->Play(AppearState);
}

void DecorationItemRoot::SetAnimatorActive(bool isActive) {
    if (auto* animator = Object().Get<Animator>()) animator->SetEnabled(isActive);
}

void SkeletonDecorationItemRoot::SetActive(bool isActive) {
    DecorationItemRoot::SetActive(isActive);
    // Ends a greeting that is still waiting, which would otherwise start the idle clips later on
    // its own.
    StopRoutines();
    if (isActive) Play(_idleAnimation, true);
}

void SkeletonDecorationItemRoot::AppearWithEffect() {
    DecorationItemRoot::AppearWithEffect();
    StopRoutines();
    StartRoutine(Greet());
}

Task<> SkeletonDecorationItemRoot::Greet() {
    Play(_appearWithEffectAnimation, false);
    // The idle loop must wait here, since starting it at once would replace the greeting in the
    // shared transition.
    co_await _transition.StopAsync();
    Play(_idleAnimation, true);
}

void SkeletonDecorationItemRoot::Play(const std::vector<SkeletonAnimationClipData>& clips, bool loop) {
    _transition.Init(Object().GetInChildren<Skeleton>(), clips);
    _transition.Start(loop);
}

} // namespace Tallow
