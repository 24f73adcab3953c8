/*
 * Gives all works their common tools: running a job as a task, finding and destroying chips,
 * counting goals and entering cells in order. `Run` ties `_isDone` to the end of the job. The goal
 * methods describe a chip as `SlotRemoved` and ask the board, which counts as it answers. Moving
 * works check readiness first and then enter.
 */
#include "match3/works/IFieldWork.h"

#include "match3/board/GameFieldExtension.h"
#include "match3/board/slots/BaseSlotView.h"

namespace Tallow {

std::string IFieldWork::ToString() const { return TypeName(typeid(*this)); }

void BaseFieldWork::Run(Task<> job) {
    if (!job.IsDone()) return _gameField.PlaybackTasks().Run(Await(std::move(job)));
    // Throws the job's error to the caller of `Run`, before the work is marked as done.
    job.Result(); // an error at once is an error of the start
    _isDone = true;
}

Task<> BaseFieldWork::Await(Task<> job) {
    // Locals die in reverse order, and before parameters. So the job, moved into `running`, is
    // gone before `self` lets go of the work that it may use.
    auto self = shared_from_this();
    Task<> running = std::move(job); // ends before the work does
    try {
        co_await running;
    } catch (const std::exception&) {
        // An error is reported and goes no further, so the work still becomes done and does not
        // hold up the queue.
        ReportError(std::current_exception(), ToString());
    }
    _isDone = true;
}

ICellView* BaseFieldWork::TopLayerAt(Index2D index) const {
    return GameFieldExtension::TopLayerAt(_gameField, index);
}

bool BaseFieldWork::IsHeld(Index2D index) const {
    ICellView* top = TopLayerAt(index);
    return top && top->IsMoveBlocking();
}

void BaseFieldWork::DestroySlot(Index2D index) {
    if (ISlotView* slot = SlotAt(index)) DestroySlot(*slot);
}

void BaseFieldWork::DestroySlot(ISlotView& slot) {
    auto& slots = _gameField.SlotViews();
    // The whole board is searched, as a chip may be held in more than one place. Board and hints
    // let go of it before it is destroyed.
    slots.ForEach([&](int x, int y, const Handle<ISlotView>& held) {
        if (held.Get() == &slot) slots[{x, y}] = nullptr;
    });
    std::erase(_gameField.HelpSlots(), Handle(&slot));
    slot.Destroy();
}

void BaseFieldWork::CollectSlot(Index2D index) {
    // Counted first, while the chip can still be asked for its type, colour and layers.
    if (ISlotView* slot = SlotAt(index)) CountForGoals(*slot, index);
    DestroySlot(index);
}

static SlotRemoved RemovalOf(ISlotView& slot, Index2D index, int layer) {
    auto* colored = dynamic_cast<BaseColoredSlotView*>(&slot);
    return {index, slot.Type(), colored ? std::optional(colored->Color()) : std::nullopt, slot.GoalLayer(),
            layer};
}

bool BaseFieldWork::IsGoalTarget(ISlotView& slot, Index2D index) {
    // The board comes last, as asking it counts. With goal layer 2, a hit at layer 3 or 1 does not
    // reach it; a hit at 2 does.
    return !GameFieldExtension::IsIced(slot) && slot.Layer() == slot.GoalLayer() &&
           _gameField.IsGoalTarget(RemovalOf(slot, index, slot.Layer()));
}

void BaseFieldWork::CountForGoals(ISlotView& slot, Index2D index) {
    // Below its goal layer, the chip is past the hit that counts.
    if (slot.Layer() < slot.GoalLayer()) return;
    SlotRemoved removed = RemovalOf(slot, index, slot.GoalLayer());
    _gameField.IsGoalTarget(removed);
    if (slot.Type() != SlotType::Worm) return;
    // With goal layer 3 the call above reports 3, and this loop reports 2 and 1.
    while (--removed.Layer > 0) { // it counts with each of its layers
        removed.GoalLayer = removed.Layer;
        _gameField.IsGoalTarget(removed);
    }
}

bool BaseMoveFieldWork::IsSlotReady(Index2D index, int creationIndex) const {
    if (SlotAt(index)) return false;
    const std::vector<int>& order = _gameField.MoveOrder()[index];
    // With the order 7, 9, chip 9 waits until 7 has entered and left the cell again.
    return !order.empty() && order.front() == creationIndex;
}

void BaseMoveFieldWork::EnterCell(ISlotView& slot, Index2D index) {
    _gameField.SlotViews()[index] = &slot;
    std::vector<int>& order = _gameField.MoveOrder()[index];
    // Needs an order that is not empty, which `IsSlotReady` makes sure of. Dropping the front lets
    // the next chip have its turn.
    order.erase(order.begin());
}

bool BaseMoveFieldWork::IsCellReady(Index2D index) const { return !CellAt(index)->IsLocked(); }

} // namespace Tallow
