/*
 * Plays the removal of chips and cell layers and asks the board about goals along the way. Each
 * chip hit runs as its own task, counted in `_removing`, and the chip is destroyed after its
 * animation if that hit took the last layer. Cell layers go at once, told whether they fly to a
 * goal. The sub work picks its targets from `Command`, layers before the chip, and `Finish` lets a
 * job wait for the hits.
 */
#include "match3/works/BaseDestroyWork.h"

#include "match3/board/BaseSlotView.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"BaseDestroyWork">;

void BaseDestroyWork::RemoveSlot(ISlotView& slot, Index2D index, std::optional<RemoveSources> source) {
    ++_removing;
    // The shared pointer is a parameter of the task, so the work outlives a hit that is still
    // playing.
    _gameField.PlaybackTasks().Run(PlayHit(&slot, index, source, shared_from_this()));
}

Task<> BaseDestroyWork::PlayHit(Handle<ISlotView> slot, Index2D index, std::optional<RemoveSources> source,
                                std::shared_ptr<BaseFieldWork>) {
    // All that is needed later is read before the wait, as the handle may be empty or the layer
    // lower afterwards. A hit that found layer 2 leaves the chip alone; the one that found layer 1
    // destroys it.
    bool withGoal = IsGoalTarget(*slot, index);
    RemovedIndex removed{index, slot->CreationIndex()};
    int layer = slot->Layer();
    co_await slot->Disappear(source, withGoal);
    --_removing;
    // Of several hits at once the last one ends the chip. Meanwhile it may be another, come from the pool.
    if (slot && slot->CreationIndex() == removed.CreationIndex && layer == 1 && slot->Layer() == 0) DestroySlot(removed);
}

bool BaseDestroyWork::FliesToGoal(ICellView& cell, ICellView* layer, RemoveSource source) {
    if (!layer || !layer->IsReadyToCollect()) return false;
    auto animated = layer->GoalAnimatedSource();
    if (animated && !HasAll(*animated, source)) return false;
    // Asked before `animated` is tested: in one `&&` with `animated` first, the board would never
    // hear of layers without an animated source.
    bool isGoal = _gameField.IsGoalTarget(layer->Type(), cell.Transform().LocalPosition(), animated.has_value());
    return animated && isGoal;
}

void BaseDestroyWork::RemoveCell(Index2D index, RemoveSource source) {
    ICellView& cell = *CellAt(index);
    cell.DestroyChild(source, FliesToGoal(cell, cell.TryGetChild(false), source));
}

void BaseDestroyWork::RemoveCell(const RemovedIndex& layer, RemoveSource source) {
    ICellView& cell = *CellAt(layer.Index);
    // The goal is settled while the layer is still there, since arguments are evaluated before the
    // call. The creation index picks this very layer, whatever lies on top.
    cell.DestroyChild(source, layer.CreationIndex, FliesToGoal(cell, cell.TryGetChild(layer.CreationIndex, false), source));
}

Task<> BaseRemoveSubWork::Finish() {
    while (IsRemoving()) co_await NextFrame();
}

void BaseRemoveSubWork::RemoveSlotIfExists(Index2D index, EffectsType effect, std::optional<RemoveSources> source) {
    ISlotView* slot = SlotAt(index);
    if (!slot) return Log().Warn(Format("Can't find slot on {0} position", index.ToString()));
    glm::vec3 position = slot->Transform().Position() - glm::vec3(0, 0, 1);
    // A coloured chip passes its colour to the effect; `None` falls through both branches and
    // plays nothing.
    if (auto* colored = dynamic_cast<BaseColoredSlotView*>(slot); colored && effect != EffectsType::None)
        EffectsManager::PlayColoredEffect(effect, position, colored->Color());
    else if (effect != EffectsType::None)
        EffectsManager::PlayEffect(effect, position);
    RemoveSlot(*slot, index, source);
}

void BaseRemoveSubWork::RemoveCellsAtIndex(Index2D index) {
    for (const RemovedIndex& layer : Command.CellsToRemove)
        if (layer.Index == index) RemoveCell(index, RemoveSource::Directly);
    for (const RemovedIndex& layer : Command.AroundCellsToRemove)
        if (layer.Index == index) RemoveCell(index, RemoveSource::Around);
}

void BaseRemoveSubWork::RemoveSlotWithCellsIfExists(Index2D index, EffectsType effect, std::optional<RemoveSources> source) {
    RemoveCellsAtIndex(index);
    // The layers above have been hit even if the command does not list a chip here.
    if (Contains(Command.SlotIndexes, index)) RemoveSlotIfExists(index, effect, source);
}

} // namespace Tallow
