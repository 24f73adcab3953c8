#pragma once
#include "data/progress/GameScope.h"
#include "platform/core/OrderedMap.h"
#include "platform/interface/RectTransform.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Template.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

/// The clips of one animation. In their names {0} stands for the skin's postfix.
struct CharacterAnimationPair {
    AnimationType Type = AnimationType::None;
    std::vector<SkeletonAnimationClipData> Clips;
};
BOOST_DESCRIBE_STRUCT(CharacterAnimationPair, (), (Type, Clips))

/// Finds the clips of an animation: those of its first pair, else those of `Idle`.
class CharacterAnimationClipsContainer {
public:
    void Init(std::vector<CharacterAnimationPair> animations, const std::string& postfix);
    std::vector<SkeletonAnimationClipData> Get(AnimationType type) const;

private:
    OrderedMap<AnimationType, std::vector<SkeletonAnimationClipData>> container;
};

/// Hazel seen close, at the left of the screen. The states of her animator bring her in and take her away.
class Match3Character : public Component {
public:
    /// Makes her skeleton, the town's or the kitchen's, and gives her her place.
    virtual void InitSkeletonAnimation(GameScope scope);
    void Init(const std::string& skinName, const std::string& skinPostfix);

    /// Each ends with the clip of its state.
    Task<> ShowAsync(std::string state);
    Task<> Hide(bool hideObject, std::string state);
    /// She has come in, and not gone again since.
    bool Appeared() const { return _appeared; }

    Skeleton* SkeletonView() const { return _skeletonAnimation; }
    std::vector<SkeletonAnimationClipData> GetAnimationClips(AnimationType type) const {
        return animationsContainer.Get(type);
    }
    glm::vec3 GetCharacterPosition() const { return Object().Position(); }

protected:
    void MakeSkeleton(const TemplateOf<Skeleton>& skeleton, GameScope scope);

private:
    Task<> PlayState(std::string state);

    Field<Handle<SceneObject>> root{this, "Root"};
    Field<Handle<Animator>> animator{this, "Animator"};
    Field<TemplateOf<Skeleton>> simpleAnimation{this, "SimpleAnimation"},
        eventAnimation{this, "EventAnimation", Optional};
    Field<std::vector<CharacterAnimationPair>> animations{this, "Animations"};
    CharacterAnimationClipsContainer animationsContainer;
    Handle<Skeleton> _skeletonAnimation;
    bool _appeared = false;
};

} // namespace Tallow
