/*
 * Merges matched chips into special ones. For each spawn, AggregateSlots polls IsReady, plays the
 * appear effect, passes the matched chips through AggregateSlot and, after the flight time,
 * destroys those that stayed for the merge; only then does Spawn add the special chip.
 * SpawnSlotWork does this for one entry. SpawnSlotsWork goes through its list in order, so a later
 * entry begins after the earlier one's chips are destroyed, and it ends by waiting on the count
 * kept in _appeared.
 */
#include "match3/works/moves/SpawnSlotWorks.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/motion/GameTweenManager.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

static constexpr auto& SpawnSlotWorksLog = QLog::LoggerOf<"BaseSpawnSlotWork">;

// The chip on the special chip's own cell may be held when ReplacesLocked is set, but it must
// still pass IsSlotReady. One chip that isn't ready holds back the whole group.
bool BaseSpawnSlotWork::IsReady(const QuillEngine::SpawnSpecialSlotData& info) const {
    return std::ranges::all_of(info.RemoveIndexes, [&](const auto& matched) {
        bool mayBeHeld = info.ReplacesLocked && matched.Index == info.Slot.Position;
        return (mayBeHeld || !IsHeld(matched.Index)) && GameFieldExtension::IsSlotReady(_gameField, matched);
    });
}

Task<> BaseSpawnSlotWork::AggregateSlots(const QuillEngine::SpawnSpecialSlotData& info) {
    // With nothing to merge, the caller goes straight on to adding the special chip, with no
    // effect and no wait.
    if (info.RemoveIndexes.empty()) co_return;
    while (!IsReady(info)) co_await NextFrame();
    // An empty target place is only logged. The flight still works, as its goal is computed from
    // the index and not from a chip.
    if (!SlotAt(info.Slot.Position))
        SpawnSlotWorksLog().Error(Format("SpecialItem in position {0} = null. Combination with {1} indexes",
                                         info.Slot.Position.ToString(), info.RemoveIndexes.size()));
    EffectsManager::PlayEffect(EffectsType::SuperSlotAppear, WorldPlaceOf(info.Slot.Position));
    // Handles, not pointers: a chip may be gone by the end of the wait, so the last loop tests
    // each one again.
    std::vector<SlotHandle> flying;
    for (const auto& matched : info.RemoveIndexes)
        if (AggregateSlot(matched.Index, info)) flying.emplace_back(SlotAt(matched.Index));
    if (!flying.empty()) co_await Seconds(GameM3Settings::AggregateSlotsTime);
    for (const SlotHandle& slot : flying)
        if (slot) DestroySlot(*slot);
}

glm::vec3 BaseSpawnSlotWork::WorldPlaceOf(Index2D index) const {
    return _gameField.SlotsTransform().LocalToWorld(FieldExtentions::RestOf(index));
}

bool BaseSpawnSlotWork::AggregateSlot(Index2D index, const QuillEngine::SpawnSpecialSlotData& info) {
    ISlotView* slot = SlotAt(index);
    if (!slot) {
        SpawnSlotWorksLog().Error(
            Format("Slot from RemoveIndexes on position {0} = null.", index.ToString()));
        return false;
    }
    // The match size less 2 is the enum value: 4 chips give 2, 5 give 3.
    auto combination = SlotCombinations(int(info.RemoveIndexes.size()) - 2);
    glm::vec3 position = slot->Transform().Position();
    // The chip on the target has no way to fly. It counts for the goals now, and true keeps it in
    // place until the others arrive, to be destroyed with them. As this test comes first, the
    // layer, ice and goal rules below don't apply to it.
    if (index == info.Slot.Position) {
        CountForGoals(*slot, index);
        slot->Match(combination);
        EffectsManager::PlayEffect(EffectsType::Match4, position);
        return true;
    }
    bool isGoal = IsGoalTarget(*slot, index);
    // A chip with a layer count other than 1, or an iced one, is hit where it stands. Its task
    // runs apart, so the merge doesn't wait for it.
    if (slot->Layer() != 1 || GameFieldExtension::IsIced(*slot)) {
        _gameField.PlaybackTasks().Run(slot->Disappear({}, isGoal));
        return false;
    }
    // A goal chip is destroyed at once and, by returning false, adds nothing to the flight time.
    if (isGoal) {
        DestroySlot(index);
        return false;
    }
    slot->Match(combination);
    slot->SetIsLocked(true);
    EffectsManager::PlayEffect(EffectsType::Match4, position);
    glm::vec3 target = WorldPlaceOf(info.Slot.Position);
    auto* trail = EffectsManager::PlayEffect(EffectsType::Aggregate, position, [&](SceneObject& effect) {
        GameUtils::Rotate(effect, target - position);
    });
    auto& tweens = *GameTweenManager::Instance();
    if (trail) tweens.SpawnSlotEffectTween(trail->Object(), target);
    // A smaller z is nearer to the viewer, so 0.1 more lets the fliers end just behind the place
    // of the special chip.
    tweens.SpawnSlotTween(*slot, GameFieldHelper::IndexToWorld(info.Slot.Position) + glm::vec3(0, 0, 0.1f));
    return true;
}

void SpawnSlotWork::Start() {
    _gameField.OnUserAction();
    Run(Spawn());
}

Task<> SpawnSlotWork::Spawn() {
    const auto& info = _command->SpawnInfo;
    co_await AggregateSlots(info);
    AddSlotViewWithAppear(info.Slot);
}

void SpawnSlotsWork::Start() {
    _gameField.OnUserAction();
    Run(Spawn());
}

Task<> SpawnSlotsWork::Spawn() {
    for (const auto& info : _command->SpawnInfos) {
        co_await AggregateSlots(info);
        // The callback holds a shared pointer to the work, so the counter still exists when a chip
        // appears late.
        AddSlotViewWithAppear(info.Slot, [this, self = shared_from_this()](ISlotView&) { ++_appeared; });
    }
    while (_appeared < _command->SpawnInfos.size()) co_await NextFrame();
    co_await Seconds(GameM3Settings::SpawnEndingSpecialSlotsTimeout);
}

} // namespace Tallow
