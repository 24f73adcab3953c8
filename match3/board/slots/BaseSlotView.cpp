/*
 * Runs the life of a chip's view: locks, hits, ice, layers and its removal or return to a pool. A
 * hit enters through `Disappear`; ice takes it first, then spare layers, and only then does
 * `TakeHit` end the chip. An animated end sets a trigger and waits on `_disappearance`, which the
 * animator's last state completes through `DisappearByTrigger`. `Destroy` completes the same wait,
 * so a chip taken away early doesn't leave its hit hanging.
 */
#include "match3/board/slots/BaseSlotView.h"

#include "match3/board/motion/EffectsManager.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/slots/SlotSprites.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(IceView);

/// Stands in the last state of every clip that ends a chip.
class DisappearTriggerBehaviour : public StateBehaviour {
public:
    // The link from the animator back to the code: without this behaviour in a clip's last state,
    // the wait in `DisappearAnimation` lasts until the chip is destroyed.
    void OnEntered(Animator& animator) const override {
        if (auto* view = animator.Object().GetInChildren<BaseSlotView>()) view->DisappearByTrigger();
    }
};
REGISTER_STATE_BEHAVIOUR(DisappearTriggerBehaviour);

SlotType BaseSlotView::Type() const {
    if (!_type) {
        // Read from the name once and then cached, so renaming the object later doesn't change the
        // type.
        const SceneObject& object = const_cast<BaseSlotView*>(this)->Transform();
        _type = EnumFrom<SlotType>(object.Name()); // the factory names each view after its type
        if (!_type) throw FormatError("There is no chip type " + object.Name());
    }
    return *_type;
}

// A hidden chip counts as locked although `_isLocked` is unset, and `WaitToUnlockAsync` doesn't
// wait for it to be shown.
bool BaseSlotView::IsLocked() const { return _isLocked || !Object().IsActiveInHierarchy(); }

void BaseSlotView::SetIsLocked(bool isLocked) {
    // Locking twice must not replace the completion that others already await.
    if (std::exchange(_isLocked, isLocked) == isLocked) return;
    if (isLocked)
        _unlock.emplace();
    else if (_unlock)
        _unlock->Set();
}

Task<> BaseSlotView::WaitToUnlockAsync() {
    if (_unlock) co_await *_unlock;
}

void BaseSlotView::Appear(std::function<void(ISlotView&)> onComplete) {
    GameTweenManager::Instance()->AppearSlotTween(*this, std::move(onComplete));
}

Task<> BaseSlotView::Disappear(std::optional<RemoveSources>, bool withGoal) {
    TakeLayer();
    // With a goal the hit ends as soon as the layer is taken.
    if (!withGoal) co_await DisappearAnimation();
}

Task<> BaseSlotView::DisappearAnimation() {
    // A hidden chip's animator wouldn't reach the state that ends the wait.
    if (!Object().IsActiveInHierarchy()) co_return;
    // A second hit during the animation joins the same wait, and one trigger ends both.
    if (!_disappearance) _disappearance.emplace();
    co_await *_disappearance;
}

void BaseSlotView::DisappearByTrigger() {
    // Emptied before it is set, so that code resumed by it can begin a new wait. With nobody
    // waiting the call does nothing.
    if (auto end = std::exchange(_disappearance, {})) end->Set();
}

void BaseSlotView::SetTrigger(std::string_view trigger) {
    // A hint that hasn't begun yet would begin afterwards, and never end.
    if (Animator && trigger == AnimatorTriggerTypes::Idle) Animator->ResetTrigger(AnimatorTriggerTypes::Help);
    BaseAnimationView::SetTrigger(trigger);
}

void BaseSlotView::PlayState(std::string_view state) {
    if (_layer > 0) BaseAnimationView::PlayState(state);
}

void BaseSlotView::Destroy() {
    // Both waits are released before the object goes; otherwise their tasks would never resume.
    DisappearByTrigger();
    SetIsLocked(false);
    Transform().Destroy();
}

// Expects a chip without ice, as each call makes new ice and shrinks the chip again. The ice is a
// child and shrinks along: with scales of 1 at first, it ends at 1.25 * 0.85 = 1.0625.
void BaseIcedSlotView::SetIceLayer(int count) {
    constexpr float IceSize = 1.25f;
    _iceLayer = count;
    SceneObject& ice = Instantiate("Match3/Slots/IceView", &Transform());
    ice.SetLocalPosition(glm::vec3(0));
    ice.SetLocalScale(ice.LocalScale() * IceSize);
    _ice = ice.Get<IceView>();
    _ice->SetLayer(count);
    Transform().SetLocalScale(Transform().LocalScale() * IceScale());
    if (Animator) Animator->SetEnabled(false);
}

void BaseIcedSlotView::RemoveIce() {
    EffectsManager::PlayEffect(EffectsType::IceDestroy, Transform().Position());
    // Going from 2 layers to 1 only changes the picture; the chip stays small and its animator
    // off.
    if (--_iceLayer > 0) return _ice->SetLayer(_iceLayer);
    // The count must be zero and the animator on before `ResetScale`, because a coloured chip sets
    // its `Unfreeze` trigger there and `SetTrigger` drops triggers in ice.
    ForgetIce();
    if (Animator) Animator->SetEnabled(true);
    ResetScale();
}

// Leaves the scale and the animator as the ice set them; a caller that keeps the chip must restore
// both.
void BaseIcedSlotView::ForgetIce() {
    _iceLayer = 0;
    if (_ice) _ice->Object().Destroy();
}

void BaseIcedSlotView::SetTrigger(std::string_view trigger) {
    // In ice its animator stands still, and would make up for them afterwards.
    if (_iceLayer == 0) BaseSlotView::SetTrigger(trigger);
}

void BaseIcedSlotView::PlayState(std::string_view state) {
    if (_iceLayer > 0 && state.find("Portal") != std::string_view::npos) return;
    BaseSlotView::PlayState(state);
}

Task<> BaseIcedSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    // Each hit takes one thing. A chip with ice 2 and layer 2 needs four: two for the ice, one in
    // `LoseLayer`, and the last in `TakeHit`. A hit on ice ignores its source and goal.
    if (_iceLayer > 0)
        RemoveIce();
    else if (Layer() > 1)
        co_await LoseLayer();
    else
        co_await TakeHit(source, withGoal);
}

Task<> BaseIcedSlotView::LoseLayer() {
    SetLayer(Layer() - 1);
    SetTrigger(AnimatorTriggerTypes::Disturb);
    co_return;
}

void BaseIcedSlotView::Destroy() {
    ForgetIce();
    BaseSlotView::Destroy();
}

void BaseColoredSlotView::ReplaceSprite(std::shared_ptr<const Sprite> sprite) {
    // A null sprite is handed on to a picture but skipped for a mesh, which needs a real one.
    if (auto* picture = Transform().GetInChildren<SpriteRenderer>())
        picture->SetSprite(std::move(sprite));
    else if (auto* mesh = Object().Get<SlotSpriteHolder>(); mesh && sprite)
        mesh->SetSprite(*sprite);
}

// Only starts the animation; the layer is taken by `Disappear`.
void BaseColoredSlotView::Match(SlotCombinations combination) {
    SetTrigger(combination == SlotCombinations::Match3 ? AnimatorTriggerTypes::Destroy
                                                       : AnimatorTriggerTypes::DestroyBonusMatch);
}

Task<> BaseColoredSlotView::DisappearWithTrigger(const char* trigger) {
    // From here on `PlayState` is ignored, while the trigger still gets through and plays the end.
    TakeLayer();
    SetTrigger(trigger);
    co_await DisappearAnimation();
}

Task<> BaseColoredSlotView::TakeHit(std::optional<RemoveSources> source, bool withGoal) {
    if (withGoal) return BaseSlotView::Disappear({}, true);
    // A hit without a source is treated as one by a rainbow and ends in the default branch.
    switch (source.value_or(RemoveSources::Rainbow)) {
    case RemoveSources::Petard:
    case RemoveSources::Bomb:
    case RemoveSources::Dynamite:
    case RemoveSources::Barrel: return DisappearWithTrigger(AnimatorTriggerTypes::DestroyByBonus);
    case RemoveSources::RainbowCombine:
        return DisappearWithTrigger(AnimatorTriggerTypes::DestroyByRainbowCombine);
    case RemoveSources::Pig: return DisappearWithTrigger(AnimatorTriggerTypes::DestroyByPig);
    default:
        EffectsManager::PlayColoredEffect(EffectsType::Match3, Transform().Position(), _color);
        SetTrigger(AnimatorTriggerTypes::Destroy);
        return BaseSlotView::Disappear({}, false);
    }
}

void BaseColoredSlotView::ResetScale() {
    BaseIcedSlotView::ResetScale();
    SetTrigger(AnimatorTriggerTypes::Unfreeze);
}

// Doesn't call the base, which would destroy the object; the ice is therefore removed in `Free`.
void BaseColoredSlotView::Destroy() {
    DisappearByTrigger();
    SetIsLocked(false);
    Free();
}

void BaseColoredSlotView::Free() {
    // `OnFree` clears `_isUsed`, so a chip already back in its pool isn't returned twice.
    if (!_isUsed || !_pool) return;
    ForgetIce();
    // A tween left running would go on moving or fading the chip in its next use. Those of the
    // picture have a target of their own.
    Tween::KillAll(Transform());
    if (auto* picture = Transform().GetInChildren<SpriteRenderer>()) Tween::KillAll(*picture);
    if (Animator) Animator->SetEnabled(true); // so that it forgets its state with the object
    SetCreationIndex(NoCreationIndex);
    _pool->Free(*this);
}

void BaseColoredSlotView::OnBusy() {
    // A recycled chip starts afresh: opaque, in its own size, its animator at the beginning.
    _isUsed = true;
    // Also undoes the shrinking by ice, which `Free` leaves in place.
    Transform().SetLocalScale(glm::vec3(1));
    // The last hit left the layer at 0, at which `PlayState` would play nothing.
    SetLayer(1);
    if (auto* picture = Transform().GetInChildren<SpriteRenderer>()) picture->SetAlpha(1);
    Transform().SetActive(true);
}

void BaseColoredSlotView::OnFree() {
    _isUsed = false;
    Transform().SetActive(false);
}

void BaseFloatingSlotView::AboveWaterUpdate(bool isAbove) {
    // The copy's existence is the state itself, so repeated calls change nothing.
    if (isAbove == bool(_aboveWaterObject)) return;
    if (isAbove) {
        // The copy hangs under the chip's parent, not the chip, which is about to be hidden.
        _aboveWaterObject = &waterTemplate->Instantiate(Transform().Parent());
        _aboveWaterObject->SetPosition(Transform().Position());
        auto* copy = _aboveWaterObject->GetInChildren<SpriteRenderer>();
        // Takes the sprite of the first active picture that has one, and only if the copy has none
        // of its own.
        for (SpriteRenderer* picture : Transform().GetAllInChildren<SpriteRenderer>())
            if (copy && !copy->Sprite() && picture->Object().IsActive()) copy->SetSprite(picture->Sprite());
    } else {
        _aboveWaterObject->Destroy();
    }
    // While the copy stands in, the chip is inactive: it reports itself as locked, and its hits
    // end without animation.
    Transform().SetActive(!isAbove);
}

void BaseFloatingSlotView::Destroy() {
    // The copy isn't a child of the chip and wouldn't go with it.
    if (_aboveWaterObject) _aboveWaterObject->Destroy();
    BaseIcedSlotView::Destroy();
}

void IceView::SetLayer(int layer) {
    thinIce->SetActive(layer == 1);
    thickIce->SetActive(layer > 1);
}

} // namespace Tallow
