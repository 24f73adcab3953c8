#include "match3/works/removals/RainbowRemoveSubWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "match3/board/slots/SlotViews.h"
#include "match3/works/removals/BlastTrails.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

using namespace GameM3Settings;

/// Raises it above the board and starts what it does.
static void Activate(ISlotView* rainbow, const char* trigger, int sortingOrder) {
    auto* view = dynamic_cast<RainbowSlotView*>(rainbow);
    if (!view) return QLog::LoggerOf<"RainbowRemoveSubWork">().Info("Activate _rainbowView: null");
    view->SetTrigger(trigger);
    view->UpOnCombine(sortingOrder);
}

// One rainbow. A bee may set off one in ice, which only loses a layer of that.

std::vector<Index2D> RainbowRemoveSubWork::GetTargets() const {
    std::vector<Index2D> targets;
    for (auto* list : {&Command.SlotIndexes, &Command.CellsToRemove})
        for (const RemovedIndex& removed : *list)
            if (removed.Index != Command.Source->SourceIndex && !std::ranges::count(targets, removed.Index))
                targets.push_back(removed.Index);
    return targets;
}

Task<> RainbowRemoveSubWork::Remove() {
    constexpr int AboveBoard = 11;
    Index2D source = Command.Source->SourceIndex;
    if (ISlotView* rainbow = SlotAt(source); !rainbow || !GameFieldExtension::IsIced(*rainbow))
        Activate(rainbow, AnimatorTriggerTypes::Activation, AboveBoard);
    co_await Seconds(RainbowStartTimeout);

    std::vector<Index2D> targets = GetTargets();
    for (size_t i = targets.size(); i-- > 0;) {
        // A target that gets no ray goes with the others.
        Guarded("CreateTweeners exception.", [&] { SendRay(targets[i]); });
        co_await Seconds(RainbowStepDestroyTimeout);
    }
    while (_raysOnWay > 0) co_await NextFrame();
    if (!targets.empty()) co_await Seconds(RainbowExplosionTimeout);

    EndRays();
    RemoveAllCells();
    for (const auto* list : {&Command.SlotIndexes, &Command.AroundSlotIndexes})
        for (const RemovedIndex& slot : *list)
            if (slot.Index != source) Burst(slot.Index);
    if (_gameField.InFinalFlow)
        BlastTrails::SendToCoins(CellAt(source)->Transform().Position(), RemoveSources::Rainbow);
}

void RainbowRemoveSubWork::SendRay(Index2D target) {
    ISlotView* rainbow = SlotAt(Command.Source->SourceIndex);
    ISlotView* slot = SlotAt(target);
    if (!rainbow || !slot) return;
    PlayFieldSound(AudioClipNames::RainbowRay);
    RainbowGameTweenManager::Instance()->ExplosionObjectMove(
        rainbow->Transform().Position(), slot->Transform().Position(),
        [this, self = shared_from_this(), target] { OnHit(target); });
    ++_raysOnWay;
}

void RainbowRemoveSubWork::OnHit(Index2D target) {
    --_raysOnWay;
    ISlotView* slot = SlotAt(target);
    if (!slot) return;
    _effects.emplace_back(
        EffectsManager::PlayEffect(EffectsType::RainbowRayHit, slot->Transform().Position()));
    if (GameFieldExtension::IsIced(*slot)) return; // it stands still
    slot->SetTrigger(AnimatorTriggerTypes::RayActivation);
    _hit.emplace_back(slot);
}

void RainbowRemoveSubWork::EndRays() {
    for (const auto& effect : _effects)
        if (effect) effect->SetComplete();
    for (const SlotHandle& slot : _hit)
        if (slot) slot->EnableActivatedState();
}

void RainbowRemoveSubWork::Burst(Index2D index) {
    if (ISlotView* slot = SlotAt(index)) {
        PlayFieldSound(AudioClipNames::RainbowExplosion);
        EffectsManager::PlayEffect(EffectsType::RainbowDestroy, slot->Transform().Position());
    }
    RemoveSlotIfExists(index, EffectsType::Match3, RemoveSources::Rainbow);
}

Task<> RainbowRemoveSubWork::Finish() {
    Index2D source = Command.Source->SourceIndex;
    SlotHandle rainbow = SlotAt(source);
    if (!rainbow) co_return Log().Warn(Format("item = null in position {0}", source.ToString()));
    co_await rainbow->Disappear({}, false);
    if (rainbow && rainbow->Layer() == 0) DestroySlot(*rainbow);
}

// Two rainbows

static RemoveSources BlastOf(SlotType type) {
    switch (type) {
    case SlotType::Bomb: return RemoveSources::Bomb;
    case SlotType::Dynamite: return RemoveSources::Dynamite;
    case SlotType::Barrel: return RemoveSources::Barrel;
    default: return RemoveSources::Petard;
    }
}

Task<> RainbowCombineRemoveSubWork::Remove() {
    Index2D first = Command.Source->SourceIndex, second = Command.SlotIndexes.at(1).Index;
    BonusesProvider->Lock();
    co_await Merge(first, second);
    for (Index2D rainbow : {first, second}) RemoveCellsAtIndex(rainbow);
    co_await Seconds(RainbowCombineStartRemoving);

    int farthest = 0;
    for (auto* list : {&Command.SlotIndexes, &Command.CellsToRemove, &Command.AroundCellsToRemove})
        for (auto [index, _] : *list)
            farthest = std::max(farthest, std::abs(index.x - first.x) + std::abs(index.y - first.y));
    for (int ring = 1; ring <= farthest; ++ring) {
        for (Index2D index : GameUtils::GetIndexesAround(first, ring)) {
            Push(index, first, ring);
            if (index != second) RemoveAt(index);
        }
        co_await Seconds(RainbowCombineRemoveDelay);
    }
    for (Index2D rainbow : {first, second}) DestroySlot(rainbow);
    BonusesProvider->Unlock();
}

Task<> RainbowCombineRemoveSubWork::Merge(Index2D first, Index2D second) {
    constexpr int AboveAll = 23;
    for (Index2D rainbow : {first, second})
        Activate(SlotAt(rainbow), AnimatorTriggerTypes::CombineActivation, AboveAll);
    co_await Seconds(RainbowStartTimeout);
    PlayFieldSound(AudioClipNames::RainbowDoubleExpl);
    ISlotView *one = SlotAt(first), *other = SlotAt(second);
    if (!one || !other) co_return;
    Completion<> merged;
    RainbowGameTweenManager::Instance()->RainbowCombine(one->Transform(), other->Transform(),
                                                        [merged] { merged.Set(); });
    co_await merged;
    for (ISlotView* rainbow : {SlotAt(first), SlotAt(second)})
        if (rainbow) rainbow->SetTrigger(AnimatorTriggerTypes::CombineDestroy);
}

void RainbowCombineRemoveSubWork::Push(Index2D index, Index2D center, int ring) {
    ISlotView* slot = SlotAt(index);
    auto isBlocking = [](const ICellView& layer) { return layer.IsExplosionBlocking(); };
    if (!slot || slot->IsStatic() || CellAt(index)->HasChildBy(isBlocking)) return;
    float growth = (RainbowCombineExplosionMinForce - RainbowCombineExplosionMaxForce) /
                   float(_gameField.FieldDimensions().x);
    float force = RainbowCombineExplosionMaxForce + float(ring - 1) * growth;
    glm::vec3 way = GameFieldHelper::IndexToWorld(index) - GameFieldHelper::IndexToWorld(center);
    GameTweenManager::Instance()->ExplosionRainbowCombineSlotTween(
        *slot, glm::normalize(way) * force, float(ring - 1) * RainbowCombineRemoveDelay,
        RainbowCombineExplosionEffectTime);
}

void RainbowCombineRemoveSubWork::RemoveAt(Index2D index) {
    if (Contains(Command.SlotIndexes, index)) {
        if (auto* cross = dynamic_cast<CrossSlotView*>(SlotAt(index))) {
            glm::vec3 position = cross->Transform().Position();
            EventsBus::Publish(BoosterRemoved{position, cross->Type()});
            BlastTrails::SendToRainbow(position, BlastOf(cross->Type()));
        }
        RemoveSlotIfExists(index, EffectsType::RainbowDestroy, RemoveSources::RainbowCombine);
    }
    RemoveCellsAtIndex(index);
}

} // namespace Tallow
