/*
 * Draws obstacles by the layers they have left and breaks them when they are hit.
 * LayeredCellView::Destroy asks TakeHit for a sound and an effect, passes them to Show, and then
 * either starts the breaking clip or falls back to BaseCellView::Destroy. Milk and rope have their
 * own Destroy, with a flight or a timed clip, but still go through TakeHit and Show. SetLayer has
 * to come before the hit, since pictures and several of the effects depend on the layer.
 */
#include "match3/board/cells/LayeredCellViews.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/SkeletonPlayer.h"
#include "match3/board/motion/Flights.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(GroundCellView);
REGISTER_COMPONENT(StoneCellView);
REGISTER_COMPONENT(StrawCellView);
REGISTER_COMPONENT(GrassCellView);
REGISTER_COMPONENT(WaxCellView);
REGISTER_COMPONENT(MilkCellView);
REGISTER_COMPONENT(BoxCellView);
REGISTER_COMPONENT(DirtCellView);
REGISTER_COMPONENT(WaterCellView);
REGISTER_COMPONENT(RopeCellView);
// The clip reaches the method through this registration. When a breaking clip plays, this call is
// what destroys the object, as Destroy returns without doing so.
REGISTER_METHOD(LayeredCellView, OnAnimationComplete);

void LayeredCellView::SetLayer(int layer) {
    _layer = layer;
    // Without sprites only the number is kept. This also keeps std::clamp from getting an upper
    // bound of 0 below its lower bound of 1.
    if (sprites->empty()) return;
    auto& picture = *Object().GetInChildren<SpriteRenderer>();
    // With three sprites, layers 0 and 1 take index 0, layer 2 takes index 1, and layer 5 takes
    // index 2.
    picture.SetSprite((*sprites)[size_t(std::clamp(layer, 1, int(sprites->size()))) - 1]);
    // Of layers that are seen together, the upper ones are nearer.
    if (IsVisibleUnderLayers()) picture.Object().SetLocalPosition({0, 0, -0.1f * float(layer)});
}

void LayeredCellView::Show(const Hit& hit) {
    if (hit.Sound) PlayFieldSound(hit.Sound);
    if (hit.Effect == EffectsType::None) return;
    // An effect named by TakeHit must carry an AnimatedEffectController, which is told the layer
    // that is being taken away.
    EffectsManager::PlayEffect(hit.Effect, Transform().Position(), [this](SceneObject& effect) {
        effect.Get<AnimatedEffectController>()->SetLayer(_layer);
    });
}

Task<> LayeredCellView::Destroy(RemoveSource source) {
    Show(TakeHit());
    // A view without a clip, or one that isn't active, can't count on OnAnimationComplete to
    // remove it, so the base does.
    if (!Animation || !Object().IsActiveInHierarchy()) co_return co_await BaseCellView::Destroy(source);
    Transform().SetLocalPosition(Transform().LocalPosition() -
                                 glm::vec3(0, 0, 1)); // in front of the next one
    // Not awaited: the task ends while the clip still runs, so the next layer can be shown
    // meanwhile.
    Play();
}

LayeredCellView::Hit GroundCellView::TakeHit() const {
    return {AudioClipNames::GroundCellDestroyed, EffectsType::GroundDestroy};
}

LayeredCellView::Hit StoneCellView::TakeHit() const {
    // Layer still counts the one that this hit takes, so 1 means that nothing is left afterwards.
    bool isLast = Layer() == 1;
    if (isSugar)
        return {AudioClipNames::SugarDestroy, isLast ? EffectsType::SugarDestroy : EffectsType::SugarBroke};
    if (isLast) return {AudioClipNames::StoneDestroyed, EffectsType::StoneDestroy};
    return {AudioClipNames::StoneDecrement, EffectsType::StoneBroke};
}

LayeredCellView::Hit StrawCellView::TakeHit() const {
    return {AudioClipNames::StrawDestroyed, EffectsType::StrawDestroy};
}
LayeredCellView::Hit GrassCellView::TakeHit() const {
    return {AudioClipNames::GrassDestroyed, EffectsType::GrassDestroy};
}

LayeredCellView::Hit WaxCellView::TakeHit() const {
    constexpr EffectsType Effects[] = {EffectsType::None, EffectsType::Wax1Destroy, EffectsType::Wax2Destroy,
                                       EffectsType::Wax3Destroy};
    // The layer is the index: layer 2 gives Wax2Destroy. Above 3 the hit is heard but has no
    // effect, which also keeps the index inside the table.
    return {AudioClipNames::WaxDestroy, Layer() <= 3 ? Effects[Layer()] : EffectsType::None};
}

LayeredCellView::Hit MilkCellView::TakeHit() const { return {AudioClipNames::MilkDestroyed}; }

Task<> MilkCellView::Destroy(RemoveSource source) {
    Show(TakeHit());
    // Started from this view's Transform, so it comes before the base destroys the view. As this
    // method is no coroutine, the sound and the flight begin with the call, not when the task is
    // awaited.
    Flights::LeaveBehind(Transform(), milk);
    return BaseCellView::Destroy(source);
}

void BoxCellView::Activate(bool) {
    // The correction is applied to the parent cell, not to the box itself, with the depth that the
    // box adds.
    SceneObject& cell = *Transform().Parent();
    FieldExtentions::ToCorrectPosition(cell, GameFieldHelper::WorldToIndex(cell.LocalPosition()),
                                       DeltaDepth());
}
LayeredCellView::Hit BoxCellView::TakeHit() const {
    return {AudioClipNames::BoxDestroyed, EffectsType::CrateDestroy};
}
LayeredCellView::Hit DirtCellView::TakeHit() const { return {nullptr, EffectsType::DirtDestroy}; }

void WaterCellView::SetLayer(int layer) {
    LayeredCellView::SetLayer(layer);
    // The parts add up: layer 1 is bare water, layer 2 has the leaf, and layer 3 has both.
    leaf->Object().SetActive(layer >= 2);
    flower->Object().SetActive(layer >= 3);
    if (layer >= 2) SkeletonPlayer(leaf.Value.Get()).Idle("leaf_idle", true);
    if (layer >= 3) Tasks().Run(StirFlower());
}

Task<> WaterCellView::StirFlower() {
    using namespace GameM3Settings;
    SkeletonPlayer player(flower.Value.Get());
    // The loop has no exit of its own, so nothing may be placed after it or await its end.
    for (bool isFirst = true;; isFirst = false) {
        player.Idle("01_idle", isFirst);
        co_await Seconds(Random::Looks().Range(WaterFlowerMinDelay, WaterFlowerMaxDelay));
        co_await player.Play("02_move");
    }
}

void WaterCellView::Activate(bool onCreate) {
    // Only water that appears during play splashes; a board that is being built stays still.
    if (!onCreate) EffectsManager::PlayEffect(EffectsType::WaterAppear, Transform().Position());
}

LayeredCellView::Hit WaterCellView::TakeHit() const {
    constexpr EffectsType Effects[] = {EffectsType::None, EffectsType::WaterDisappear,
                                       EffectsType::Water2Disappear, EffectsType::Water3Disappear};
    return {AudioClipNames::WaterDestroy, Layer() <= 3 ? Effects[Layer()] : EffectsType::None};
}

void RopeCellView::SetLayer(int layer) {
    LayeredCellView::SetLayer(layer);
    secondRope->SetActive(layer > 1);
}

void RopeCellView::Explosion() { SetTrigger(AnimatorCellTriggerTypes::Dirturbe); }

LayeredCellView::Hit RopeCellView::TakeHit() const {
    return {AudioClipNames::RopeDestroyed, EffectsType::RopeDestroy};
}

void RopeCellView::ComeForward() {
    // Other ropes under the same parent give up their "Rope1", so that it isn't drawn twice once
    // this view is switched on.
    for (RopeCellView* upper : Object().Parent()->GetAllInChildren<RopeCellView>())
        if (SceneObject* first = upper->Object().Find("Rope1"); first && upper != this)
            first->SetActive(false);
    Object().SetActive(true);
}

Task<> RopeCellView::Destroy(RemoveSource source) {
    // Done before the trigger is set, so that the tearing clip plays on an active view.
    if (!Object().IsActive()) ComeForward();
    Show(TakeHit());
    const char* trigger =
        Layer() == 1 ? AnimatorCellTriggerTypes::RopeX1Destroy : AnimatorCellTriggerTypes::RopeX2Destroy;
    SetTrigger(trigger);
    // The trigger's name is also used as the clip's name, so the two must stay the same.
    co_await Seconds(ClipLength(trigger));
    co_await BaseCellView::Destroy(source);
}

} // namespace Tallow
