/*
 * Gathers matched chips into one place and puts a special chip there. AggregateSlots waits until
 * the matched cells are ready, sends the chips flying and destroys them after one shared pause;
 * its result tells the caller whether the new chip may be added. SpawnSlotWork does this for one
 * special chip, SpawnSlotsWork for a list, one after another, and then waits for those it placed
 * to appear.
 */
#include "match3/works/SpawnSlotWorks.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/EffectsManager.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/GameTweenManager.h"
#include "match3/board/GameFieldExtension.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"BaseSpawnSlotWork">;

bool BaseSpawnSlotWork::IsReady(const QuillEngine::SpawnSpecialSlotData& info) const {
    return std::ranges::all_of(info.RemoveIndexes,
                               [this](const auto& matched) { return GameFieldExtension::IsSlotReady(_gameField, matched); });
}

Task<bool> BaseSpawnSlotWork::AggregateSlots(const QuillEngine::SpawnSpecialSlotData& info) {
    while (!IsReady(info)) co_await NextFrame();
    // Looked up only after the wait, since the board may have changed in the meantime. On false
    // the caller adds nothing for this combination.
    ISlotView* special = SlotAt(info.Slot.Position);
    if (!special) {
        Log().Error(Format("SpecialItem in position {0} = null. Combination with {1} indexes",
                           info.Slot.Position.ToString(), info.RemoveIndexes.size()));
        co_return false;
    }
    EffectsManager::PlayEffect(EffectsType::SuperSlotAppear, special->Transform().Position());
    std::vector<QuillEngine::RemovedIndex> flying;
    for (const auto& matched : info.RemoveIndexes)
        if (AggregateSlot(matched.Index, info)) flying.push_back(matched);
    // The flights all start in the loop above, so one pause covers them. The chips must stay on
    // the board until it ends, or there would be nothing to see flying.
    if (!flying.empty()) co_await Seconds(GameM3Settings::AggregateSlotsTime);
    for (const auto& matched : flying) DestroySlot(matched);
    co_return true;
}

// True means that the chip is still there and the caller must destroy it after the flight. False
// means that it was missing or has been dealt with here. The place of the special chip must be
// filled, as its position is read below; AggregateSlots checks that first.
bool BaseSpawnSlotWork::AggregateSlot(Index2D index, const QuillEngine::SpawnSpecialSlotData& info) {
    ISlotView* slot = SlotAt(index);
    if (!slot) {
        Log().Error(Format("Slot from RemoveIndexes on position {0} = null.", index.ToString()));
        return false;
    }
    // Four matched indexes give combination 2, three give 1.
    auto combination = SlotCombinations(int(info.RemoveIndexes.size()) - 2);
    bool isGoal = IsGoalTarget(*slot, index);
    glm::vec3 position = slot->Transform().Position();
    // The chip already at the target has no way to go, so it only plays its match and goes with
    // the others.
    if (index == info.Slot.Position) {
        slot->Match(combination);
        EffectsManager::PlayEffect(EffectsType::Match4, position);
        return true;
    }
    if (slot->Layer() != 1 || GameFieldExtension::IsIced(*slot)) {
        _gameField.PlaybackTasks().Run(slot->Disappear({}, isGoal));
        return false;
    }
    if (isGoal) {
        DestroySlot(index);
        return false;
    }
    slot->Match(combination);
    slot->SetIsLocked(true);
    EffectsManager::PlayEffect(EffectsType::Match4, position);
    glm::vec3 target = SlotAt(info.Slot.Position)->Transform().Position();
    auto* trail = EffectsManager::PlayEffect(EffectsType::Aggregate, position,
                                             [&](SceneObject& effect) { BoardGeometry::Rotate(effect, target - position); });
    auto& tweens = *GameTweenManager::Instance();
    if (trail) tweens.SpawnSlotEffectTween(trail->Object(), target);
    tweens.SpawnSlotTween(*slot, BoardGeometry::PositionOf(info.Slot.Position) + glm::vec3(0, 0, 0.1f));
    return true;
}

void SpawnSlotWork::Start() {
    _gameField.OnUserAction();
    Run(Spawn());
}

Task<> SpawnSlotWork::Spawn() {
    const auto& info = _command->SpawnInfo;
    // With no matched indexes there is nothing to gather, and the chip is added at once.
    if (!info.RemoveIndexes.empty() && !co_await AggregateSlots(info)) co_return;
    AddSlotViewWithAppear(info.Slot);
}

void SpawnSlotsWork::Start() {
    _gameField.OnUserAction();
    Run(Spawn());
}

Task<> SpawnSlotsWork::Spawn() {
    size_t placed = 0;
    for (const auto& info : _command->SpawnInfos) {
        // A combination that fails isn't counted in placed. Of three with one failure, the loop
        // below waits for two appearances, not for a third that would never come.
        if (!co_await AggregateSlots(info)) continue;
        ++placed;
        AddSlotViewWithAppear(info.Slot, [this, self = shared_from_this()](ISlotView&) { ++_appeared; });
    }
    while (_appeared < placed) co_await NextFrame();
    co_await Seconds(GameM3Settings::SpawnEndingSpecialSlotsTimeout);
}

} // namespace Tallow
