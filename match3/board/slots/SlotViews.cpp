/*
 * Plays what the chips show and sound like when they appear, lose a layer, are hit or are
 * destroyed. Many overrides start their own trigger, sound or effect and then hand over to the
 * base class, whose task the caller gets. The SetLayer overrides call the base first and read
 * Layer() back after it. For some chips withGoal leaves out the burst on the spot, while the
 * bubble and the apple pass it on as true whatever they are given.
 */
#include "match3/board/slots/SlotViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/board/FieldSound.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/motion/Flights.h"
#include "match3/session/hud/GoalsView.h"
#include "platform/graphics/renderers/Renderer.h"

namespace Tallow {

REGISTER_COMPONENT(OrdinarySlotView);
REGISTER_COMPONENT(WormSlotView);
REGISTER_COMPONENT(CrossSlotView);
REGISTER_COMPONENT(RainbowSlotView);
REGISTER_COMPONENT(ItemSlotView);
REGISTER_COMPONENT(NutSlotView);
REGISTER_COMPONENT(BubbleSlotView);
REGISTER_COMPONENT(AppleSlotView);
REGISTER_COMPONENT(BoxSlotView);

/// Stands in the state that a rainbow reaches when it has burst.
class DestroyTriggerBehaviour : public StateBehaviour {
public:
    void OnEntered(Animator&) const override { EventsBus::Publish(RainbowDestroyEvent{}); }
};
REGISTER_STATE_BEHAVIOUR(DestroyTriggerBehaviour);

static Reference<GoalsView> Goals() { return DIContainerShell::Container().Resolve<GoalsView>(); }

// Turns on one look at most: layers count from 1, the list from 0. With three looks, layer 2 shows
// the second, layer 5 the third and layer 0 none.
static void Show(const ViewLayers& looks, int layer) {
    for (size_t i = 0; i < looks.size(); ++i)
        looks[i]->SetActive(int(i) + 1 == std::min(layer, int(looks.size())));
}

/// The outermost layer comes off. Another hit may take the whole chip meanwhile.
static Task<> Unwrap(Handle<BaseSlotView> chip, const ViewLayers& looks) {
    chip->SetTrigger(SlotTriggerTypes::BoxDestroy);
    co_await Seconds(chip->ClipLength(SlotTriggerTypes::BoxDestroy));
    // The layer is read after the clip, so a hit taken during the wait is already counted. The
    // looks belong to the chip, too, and may be touched only behind this check.
    if (chip) Show(looks, chip->Layer());
}

void OrdinarySlotView::AddAdditionalView(SceneObject& view) {
    DestroyAdditionalView();
    view.SetParent(&Transform());
    view.SetLocalPosition({0, 0, -0.01f});
    _additionalView = &view;
}

void OrdinarySlotView::DestroyAdditionalView() {
    if (_additionalView) _additionalView->Destroy();
}

void OrdinarySlotView::Destroy() {
    // A view can come back from its pool as another chip, which must not carry this object.
    DestroyAdditionalView();
    BaseColoredSlotView::Destroy();
}

void WormSlotView::SetLayer(int layer) {
    OrdinarySlotView::SetLayer(layer);
    worm->SetActive(Layer() > 1);
}

// Not a coroutine itself: sound, effect and trigger start at the call, and the caller waits only
// for the base's task.
Task<> WormSlotView::LoseLayer() {
    PlayFieldSound(AudioClipNames::WormDestroyed);
    EffectsManager::PlayEffect(EffectsType::CaterpillarDestroy, Transform().Position());
    SetTrigger(AnimatorTriggerTypes::Idle);
    return OrdinarySlotView::LoseLayer();
}

// The given trigger is ignored: a layer is taken, and there is no clip to wait for.
Task<> WormSlotView::DisappearWithTrigger(const char*) {
    TakeLayer();
    co_return;
}

void BaseSlotSpecialView::Appear(std::function<void(ISlotView&)> onComplete) {
    if (Animator) Animator->SetEnabled(true);
    // Nothing is waited for, so this runs before Appear returns.
    if (onComplete) onComplete(*this);
}

void BaseSlotSpecialView::SetIceLayer(int count) {
    BaseIcedSlotView::SetIceLayer(count);
    SetFireEnabled(false);
}

Task<> BaseSlotSpecialView::TakeHit(std::optional<RemoveSources> source, bool withGoal) {
    if (!withGoal) SetTrigger(AnimatorTriggerTypes::Destroy);
    return BaseSlotView::Disappear(source, withGoal);
}

void BaseSlotSpecialView::RemoveIce() {
    BaseIcedSlotView::RemoveIce();
    // Asked after the base call; while ice is left, the fire stays off.
    if (IceLayer() == 0) SetFireEnabled(true);
}

void BaseSlotSpecialView::SetFireEnabled(bool isEnabled) {
    if (fire.Value) fire->SetActive(isEnabled);
}

void CrossSlotView::Appear(std::function<void(ISlotView&)> onComplete) {
    // Comes before the base call, which enables the animator and runs onComplete at once.
    PlayState(AnimatorTriggerTypes::Activation); // the trigger would let it be seen at rest for a frame
    BaseSlotSpecialView::Appear(std::move(onComplete));
}

void RainbowSlotView::UpOnCombine(int sortingOrder) {
    if (auto* group = Transform().GetInChildren<SortingGroup>()) group->SetSortingOrder(sortingOrder);
}

Task<> ItemSlotView::TakeHit(std::optional<RemoveSources> source, bool withGoal) {
    SetTrigger(AnimatorTriggerTypes::Destroy);
    return BaseSlotView::Disappear(source, withGoal);
}

Task<> NutSlotView::TakeHit(std::optional<RemoveSources> source, bool withGoal) {
    PlayFieldSound(isCup ? AudioClipNames::CupDestroy : AudioClipNames::NutDestroyed);
    if (!withGoal) {
        SetTrigger(AnimatorTriggerTypes::Destroy);
        EffectsManager::PlayEffect(isCup ? EffectsType::TeacupDestroy : EffectsType::HazelnutDestroy,
                                   Transform().Position());
    }
    return BaseSlotView::Disappear(source, withGoal);
}

void BubbleSlotView::SetAdditionalData(int moves) {
    _moves = moves;
    text->SetValue(std::to_string(moves));
}

// The number stored by SetAdditionalData goes to both the text of the effect and the trail to the
// goals.
Task<> BubbleSlotView::TakeHit(std::optional<RemoveSources> source, bool) {
    PlayFieldSound(AudioClipNames::BubbleExplo);
    EffectsManager::PlayEffect(EffectsType::BubbleDestroy, Transform().Position(),
                               [this](SceneObject& effect) {
                                   if (auto* number = effect.GetInChildren<Text>())
                                       number->SetValue(std::to_string(_moves));
                               });
    Goals()->TrailMovesObject(Transform().LocalPosition(), _moves);
    return BaseSlotView::Disappear(source, true);
}

void AppleSlotView::SetLayer(int layer) {
    BaseFloatingSlotView::SetLayer(layer);
    Show(viewLayers, Layer());
}

Task<> AppleSlotView::TakeHit(std::optional<RemoveSources> source, bool) {
    return BaseSlotView::Disappear(source, true); // it flies to the girl
}

Task<> AppleSlotView::LoseLayer() {
    // The layer goes first, so that Unwrap finds the new one when its clip has ended.
    TakeLayer();
    return Unwrap(this, viewLayers);
}

void AppleSlotView::Destroy() {
    PlayFieldSound(AudioClipNames::RevididiMatch);
    Goals()->TrailAppleToGirl(Transform().LocalPosition());
    BaseFloatingSlotView::Destroy();
}

void BoxSlotView::SetLayer(int layer) {
    BaseSlotView::SetLayer(layer);
    Show(viewLayers, Layer());
    // Holds for any call that ends at layer 1, so LoseLayer needs no opening sound of its own.
    if (Layer() == 1)
        PlayFieldSound(HasChick() ? AudioClipNames::ChickenBoxOpened : AudioClipNames::EmptyBoxOpened);
}

// Doesn't go through Disappear as the other chips do: what remains to be seen is left behind by
// Flights, the chick only without a goal.
Task<> BoxSlotView::TakeHit(std::optional<RemoveSources>, bool withGoal) {
    TakeLayer();
    Flights::LeaveBehind(Transform(), boxEmpty);
    if (!withGoal) Flights::LeaveBehind(Transform(), chick);
    PlayFieldSound(HasChick() ? AudioClipNames::ChickenBoxDestroyed : AudioClipNames::EmptyBoxDestroyed);
    EffectsManager::PlayEffect(EffectsType::BoxDestroy, Transform().Position());
    co_return;
}

Task<> BoxSlotView::LoseLayer() {
    // The step from 2 to 1 plays no clip: SetLayer changes the look and makes the sound at once.
    // From higher layers a band bursts, and Unwrap changes the look after its clip.
    if (Layer() == 2) co_return SetLayer(1);
    TakeLayer();
    EffectsManager::PlayEffect(EffectsType::BandDestroy, Transform().Position());
    co_await Unwrap(this, viewLayers);
}

} // namespace Tallow
