/*
 * Brings in a skeleton figure and finds the clips it acts with. InitSkeletonAnimation makes the
 * skeleton, then Init gives it a skin and fills the clip table, both before clips are asked for.
 * ShowAsync and Hide play an animator state, wait for its length and then change _appeared.
 */
#include "ui/character/Match3Character.h"

#include "platform/core/Text.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(Match3Character);

void CharacterAnimationClipsContainer::Init(std::vector<CharacterAnimationPair> animations,
                                            const std::string& postfix) {
    container = {};
    for (auto& [type, clips] : animations) {
        for (SkeletonAnimationClipData& clip : clips) clip.Name = Format(clip.Name, postfix);
        container.TryAdd(type, std::move(clips));
    }
}

std::vector<SkeletonAnimationClipData> CharacterAnimationClipsContainer::Get(AnimationType type) const {
    const auto* clips = container.TryGet(type);
    // Idle must be in the data, for it stands in for a type that isn't.
    return clips ? *clips : container.at(AnimationType::Idle);
}

void Match3Character::InitSkeletonAnimation(GameScope scope) {
    MakeSkeleton(scope == GameScope::Simple ? *simpleAnimation : *eventAnimation, scope);
}

void Match3Character::MakeSkeleton(const TemplateOf<Skeleton>& skeleton, GameScope scope) {
    _skeletonAnimation = &skeleton.Instantiate(root.Value);
    Object().Get<RectTransform>()->SetPosition({scope == GameScope::Preloader ? -450 : -500, 45});
    Object().SetLocalScale(glm::vec3(1.05f));
}

void Match3Character::Init(const std::string& skinName, const std::string& skinPostfix) {
    if (!skinName.empty()) _skeletonAnimation->SetSkin(skinName);
    _skeletonAnimation->Rebuild();
    // A copy goes in, so {0} stays in the field's names and a later Init can use another postfix.
    animationsContainer.Init(*animations, skinPostfix);
}

Task<> Match3Character::PlayState(std::string state) {
    animator->Play(state);
    co_await Seconds(animator->ClipLength(state));
}

Task<> Match3Character::ShowAsync(std::string state) {
    Object().SetActive(true);
    co_await PlayState(std::move(state));
    _appeared = true;
}

Task<> Match3Character::Hide(bool hideObject, std::string state) {
    co_await PlayState(std::move(state));
    if (hideObject) Object().SetActive(false);
    // Changes after the clip, so she still counts as there while she leaves.
    _appeared = false;
}

} // namespace Tallow
