#include "match3/works/IFieldWork.h"

#include "match3/board/BaseSlotView.h"
#include "match3/board/GameFieldExtension.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

std::string IFieldWork::ToString() const { return TypeName(typeid(*this)); }

void BaseFieldWork::Run(Task<> job) {
    _job = std::move(job);
    if (_job.IsDone()) _job.Result(); // an error at once is an error of the start
}

ICellView* BaseFieldWork::TopLayerAt(Index2D index) const {
    ICellView* cell = CellAt(index);
    return cell ? cell->TryGetChild(false) : nullptr;
}

void BaseFieldWork::DestroySlot(Index2D index) {
    if (ISlotView* slot = SlotAt(index)) slot->Destroy();
    _gameField.SlotViews()[index] = nullptr;
}

void BaseFieldWork::DestroySlot(const QuillEngine::RemovedIndex& slot) {
    ISlotView* view = SlotAt(slot.Index);
    if (view && view->CreationIndex() == slot.CreationIndex) DestroySlot(slot.Index);
}

static SlotRemoved RemovalOf(ISlotView& slot, Index2D index, int layer) {
    auto* colored = dynamic_cast<BaseColoredSlotView*>(&slot);
    return {index, slot.Type(), colored ? std::optional(colored->Color()) : std::nullopt, slot.GoalLayer(), layer};
}

bool BaseFieldWork::IsGoalTarget(ISlotView& slot, Index2D index) {
    return !GameFieldExtension::IsIced(slot) && slot.Layer() == slot.GoalLayer() &&
           _gameField.IsGoalTarget(RemovalOf(slot, index, slot.Layer()));
}

void BaseFieldWork::CountForGoals(ISlotView& slot, Index2D index) {
    if (slot.Layer() >= slot.GoalLayer()) _gameField.IsGoalTarget(RemovalOf(slot, index, slot.GoalLayer()));
}

void BaseFieldWork::PlaySound(const char* clip) {
    EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(clip);
}

bool BaseMoveFieldWork::IsSlotReady(Index2D index, int creationIndex) const {
    if (SlotAt(index)) return false;
    const std::vector<int>& order = _gameField.MoveOrder()[index];
    return !order.empty() && order.front() == creationIndex;
}

void BaseMoveFieldWork::EnterCell(ISlotView& slot, Index2D index) {
    _gameField.SlotViews()[index] = &slot;
    std::vector<int>& order = _gameField.MoveOrder()[index];
    order.erase(order.begin());
}

bool BaseMoveFieldWork::IsCellReady(Index2D index) const { return !CellAt(index)->IsLocked(); }

} // namespace Tallow
