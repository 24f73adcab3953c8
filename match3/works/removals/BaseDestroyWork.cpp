/*
 * Takes hits and layers off the board on behalf of the removal works. RemoveSlot starts PlayHit
 * among the field's playback tasks, where _removing counts the hits in progress;
 * BaseRemoveSubWork::Finish polls that count. Cell layers take another path: FliesToGoal looks at
 * the layer first, and its answer goes to DestroyChild. Finish therefore waits for chips but not
 * for cell layers.
 */
#include "match3/works/removals/BaseDestroyWork.h"

#include "match3/board/cells/CellProcessors.h"
#include "match3/board/slots/BaseSlotView.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

void BaseDestroyWork::RemoveSlot(ISlotView& slot, Index2D index, std::optional<RemoveSources> source) {
    if (slot.Layer() > 0)
        _gameField.PlaybackTasks().Run(PlayHit(&slot, index, source)); // else it is going already
}

Task<> BaseDestroyWork::PlayHit(SlotHandle slot, Index2D index, std::optional<RemoveSources> source) {
    // Keeps the work alive across the wait, since the counter is its member. Declared before the
    // subscription, it is also released after it.
    auto self = shared_from_this();
    Task<> hit = slot->Disappear(source, IsGoalTarget(*slot, index));
    // Read once the hit has begun but before it is awaited: a chip that drops from layer 1 to 0 is
    // on its last, one from 2 to 1 stays.
    bool isLast = slot->Layer() == 0;
    ++_removing;
    // Lowers the count when the task ends, also by an exception; otherwise Finish would wait
    // forever.
    Subscription counted([this] { --_removing; });
    co_await hit;
    // The chip may have been destroyed during the wait, so the handle is tested again.
    if (isLast && slot) DestroySlot(*slot);
}

bool BaseDestroyWork::FliesToGoal(ICellView& cell, ICellView* layer, RemoveSource source) {
    if (!layer || !layer->IsReadyToCollect()) return false;
    auto animated = layer->GoalAnimatedSource();
    // A layer that is animated only for other sources stops here, before the goals are asked.
    if (animated && !HasAll(*animated, source)) return false;
    // Asked even if the layer has no animated source, for the call counts the layer; the result is
    // then false all the same.
    bool isGoal =
        _gameField.IsGoalTarget(layer->Type(), cell.Transform().LocalPosition(), animated.has_value());
    return animated && isGoal;
}

void BaseDestroyWork::RemoveCell(Index2D index, RemoveSource source) {
    ICellView& cell = *CellAt(index);
    // The lookup with false leaves the layer in place, for DestroyChild to take.
    cell.DestroyChild(source, FliesToGoal(cell, cell.TryGetChild(false), source));
}

void BaseDestroyWork::RemoveCell(const RemovedIndex& layer, RemoveSource source) {
    ICellView& cell = *CellAt(layer.Index);
    cell.DestroyChild(source, layer.CreationIndex,
                      FliesToGoal(cell, cell.TryGetChild(layer.CreationIndex, false), source));
}

void BaseDestroyWork::RemoveLayers(Index2D index, int count) {
    CellsUpdate update(_gameField, {index});
    // Each turn finds the top layer anew: a count of 2 takes the top one, then the one below it.
    // The update is processed once, after the last.
    for (int i = 0; i < count; ++i) RemoveCell(index, RemoveSource::Directly);
    update.Process();
}

Task<> BaseRemoveSubWork::Finish() {
    while (IsRemoving()) co_await NextFrame();
}

void BaseRemoveSubWork::RemoveSlotIfExists(Index2D index, EffectsType effect,
                                           std::optional<RemoveSources> source) {
    ISlotView* slot = SlotAt(index);
    if (!slot)
        return Log().Warn(
            Format("BaseRemoveSlotsSubWork: Can't find slot on {0} position", index.ToString()));
    // Moved 1 towards the viewer, so that the effect plays in front of the chip.
    glm::vec3 position = slot->Transform().Position() - glm::vec3(0, 0, 1);
    // A chip without a colour gets the plain effect. With None nothing plays, but the chip is hit
    // all the same.
    if (auto* colored = dynamic_cast<BaseColoredSlotView*>(slot); colored && effect != EffectsType::None)
        EffectsManager::PlayColoredEffect(effect, position, colored->Color());
    else if (effect != EffectsType::None)
        EffectsManager::PlayEffect(effect, position);
    RemoveSlot(*slot, index, source);
}

void BaseRemoveSubWork::RemoveAllCells() {
    for (const RemovedIndex& layer : Command.CellsToRemove) RemoveCell(layer, RemoveSource::Directly);
    for (const RemovedIndex& layer : Command.AroundCellsToRemove) RemoveCell(layer, RemoveSource::Around);
}

// A cell may be listed with several layers, so both lists are read to the end. Call it once per
// index: a second call would ask for the same layers again.
void BaseRemoveSubWork::RemoveCellsAtIndex(Index2D index) {
    for (const RemovedIndex& layer : Command.CellsToRemove)
        if (layer.Index == index) RemoveCell(layer, RemoveSource::Directly);
    for (const RemovedIndex& layer : Command.AroundCellsToRemove)
        if (layer.Index == index) RemoveCell(layer, RemoveSource::Around);
}

} // namespace Tallow
