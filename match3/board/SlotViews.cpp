/*
 * Shows how the chips of the board appear, lose their layers and vanish. For the iced kinds,
 * Disappear takes a layer of ice first and leaves the chip standing; a later call, with the ice
 * gone, goes on to the chip's own triggers, sounds and effects and then to the base class. A box
 * has no such step and counts down its own layers instead.
 */
#include "match3/board/SlotViews.h"

#include "match3/board/EffectsManager.h"
#include "platform/graphics/Renderer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(OrdinarySlotView);
REGISTER_COMPONENT(WormSlotView);
REGISTER_COMPONENT(CrossSlotView);
REGISTER_COMPONENT(RainbowSlotView);
REGISTER_COMPONENT(ItemSlotView);
REGISTER_COMPONENT(NutSlotView);
REGISTER_COMPONENT(BoxSlotView);

static void PlaySound(const char* clip) { EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(clip); }

// One call takes either ice or the chip, never both: with two layers of ice, the third call is the
// one that reaches the base class.
Task<> OrdinarySlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    if (IceLayer() > 0) {
        RemoveIce();
        co_return;
    }
    co_await BaseColoredSlotView::Disappear(source, withGoal);
}

void OrdinarySlotView::AddAdditionalView(SceneObject& view) {
    // There is room for one additional view, so the former one goes first.
    DestroyAdditionalView();
    view.SetParent(&Transform());
    view.SetLocalPosition({0, 0, -0.01f});
    _additionalView = &view;
}

void OrdinarySlotView::DestroyAdditionalView() {
    if (_additionalView) _additionalView->Destroy();
}

void OrdinarySlotView::Destroy() {
    DestroyAdditionalView();
    BaseColoredSlotView::Destroy();
}

void WormSlotView::OnBusy() {
    OrdinarySlotView::OnBusy();
    // The worm counts as a second layer above the chip, and Disappear recognises it by this
    // number.
    SetLayer(2);
    worm->SetActive(true);
}

Task<> WormSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    // The order is ice, worm, chip. While ice is left this is passed over, and OrdinarySlotView
    // takes the ice.
    if (IceLayer() == 0 && Layer() == 2) {
        PlaySound(AudioClipNames::WormDestroyed);
        EffectsManager::PlayEffect(EffectsType::CaterpillarDestroy, Transform().Position());
        SetTrigger(AnimatorTriggerTypes::Idle);
        SetTrigger(AnimatorTriggerTypes::Disturb);
        TakeLayer();
        worm->SetActive(false);
        // The chip stays, without its worm.
        co_return;
    }
    co_await OrdinarySlotView::Disappear(source, withGoal);
}

// Just counts the layer down; the trigger's name is ignored and nothing is played or awaited.
Task<> WormSlotView::DisappearWithTrigger(const char*) {
    TakeLayer();
    co_return;
}

void BaseSlotSpecialView::Appear(std::function<void(ISlotView&)> onComplete) {
    if (Animator) Animator->SetEnabled(true);
    // Called at once, without waiting for an animation.
    if (onComplete) onComplete(*this);
}

void BaseSlotSpecialView::SetIceLayer(int count) {
    BaseIcedSlotView::SetIceLayer(count);
    // The fire is out under ice; RemoveIce lights it again with the last layer.
    SetFireEnabled(false);
}

void BaseSlotSpecialView::RemoveIce() {
    BaseIcedSlotView::RemoveIce();
    if (IceLayer() == 0) SetFireEnabled(true);
}

void BaseSlotSpecialView::SetFireEnabled(bool isEnabled) {
    // A chip may have no fire.
    if (fire.Value) fire->SetActive(isEnabled);
}

void CrossSlotView::Appear(std::function<void(ISlotView&)> onComplete) {
    // The base gets no callback, so that onComplete runs once, and after the trigger is set.
    BaseSlotSpecialView::Appear({});
    SetTrigger(AnimatorTriggerTypes::Activation);
    if (onComplete) onComplete(*this);
}

Task<> CrossSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    if (IceLayer() > 0) {
        RemoveIce();
        co_return;
    }
    // A chip that counts for a goal doesn't get this trigger.
    if (!withGoal) SetTrigger(AnimatorTriggerTypes::Destroy);
    co_await BaseSlotView::Disappear(source, withGoal);
}

Task<> RainbowSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    if (IceLayer() > 0) {
        RemoveIce();
        co_return;
    }
    co_await BaseSlotView::Disappear(source, withGoal);
}

void RainbowSlotView::UpOnCombine(int sortingOrder) {
    // Without a sorting group the order stays as it is.
    if (auto* group = Transform().GetInChildren<SortingGroup>()) group->SetSortingOrder(sortingOrder);
}

Task<> ItemSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    if (IceLayer() > 0) {
        RemoveIce();
        co_return;
    }
    // Unlike the cross chips, set whether or not the chip counts for a goal.
    SetTrigger(AnimatorTriggerTypes::Destroy);
    co_await BaseSlotView::Disappear(source, withGoal);
}

Task<> NutSlotView::Disappear(std::optional<RemoveSources> source, bool withGoal) {
    if (IceLayer() > 0) {
        RemoveIce();
        co_return;
    }
    // The sound is heard in either case, while the trigger and the effect below are left to chips
    // that don't count for a goal.
    PlaySound(isCup ? AudioClipNames::CupDestroy : AudioClipNames::NutDestroyed);
    if (!withGoal) {
        SetTrigger(AnimatorTriggerTypes::Destroy);
        EffectsManager::PlayEffect(isCup ? EffectsType::TeacupDestroy : EffectsType::HazelnutDestroy, Transform().Position());
    }
    co_await BaseSlotView::Disappear(source, withGoal);
}

void BoxSlotView::SetLayer(int layer) {
    BaseSlotView::SetLayer(layer);
    // The picture must follow the number at once here; Disappear instead delays it until its clip
    // is over.
    ShowLayer();
}

void BoxSlotView::ShowLayer() {
    // Layer n is shown by entry n - 1: at layer 2 entry 1 is active and the others are off. At 0
    // none is.
    for (size_t i = 0; i < viewLayers->size(); ++i) (*viewLayers)[i]->SetActive(int(i) + 1 == Layer());
}

Task<> BoxSlotView::Disappear(std::optional<RemoveSources>, bool) {
    TakeLayer();
    // The last layer ends the box with sound and effect, and there is no clip to wait for.
    if (Layer() == 0) {
        PlaySound(hasChick ? AudioClipNames::ChickenBoxDestroyed : AudioClipNames::EmptyBoxDestroyed);
        EffectsManager::PlayEffect(EffectsType::BoxDestroy, Transform().Position());
        co_return;
    }
    EffectsManager::PlayEffect(EffectsType::BandDestroy, Transform().Position());
    SetTrigger(SlotTriggerTypes::BoxDestroy);
    // The old picture has to stay while the clip plays, so the layer is switched afterwards.
    co_await Seconds(ClipLength(SlotTriggerTypes::BoxDestroy));
    ShowLayer();
    // The last layer that remains is the opened box, so this sounds on the way from 2 to 1.
    if (Layer() == 1) PlaySound(hasChick ? AudioClipNames::ChickenBoxOpened : AudioClipNames::EmptyBoxOpened);
}

} // namespace Tallow
