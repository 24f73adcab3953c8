#pragma once
#include "platform/motion/Animator.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"

namespace Tallow {

/// A part of a decoration that appears by itself, with the state "DecorationAppearObject" of the animator
/// beside it.
class DecorationItemRoot : public Component {
public:
    static constexpr auto AppearState = "DecorationAppearObject";

    virtual void SetActive(bool isActive) { Object().SetActive(isActive); }
    virtual void AppearWithEffect();
    virtual void SetAnimatorActive(bool isActive);
};

/// A part with a skeleton below it, which greets with a clip and then idles.
class SkeletonDecorationItemRoot : public DecorationItemRoot {
public:
    void SetActive(bool isActive) override;
    void AppearWithEffect() override;
    void SetAnimatorActive(bool) override {}

private:
    void Play(const std::vector<SkeletonAnimationClipData>& clips, bool loop);
    Task<> Greet();

    Field<std::vector<SkeletonAnimationClipData>> _idleAnimation{this, "IdleAnimation"},
        _appearWithEffectAnimation{this, "AppearWithEffectAnimation"};
    SkeletonAnimationTransition _transition;
};

} // namespace Tallow
