/*
 * Moves chips along their paths as the engine orders. MoveOrderWork just records the order of
 * passage. MoveSlotWork goes from Resting to Falling, drops to Waiting when the next cell isn't
 * ready, and normally ends in Land. Process starts falls from rest or from waiting, while the end
 * of a tween can lead straight to the next one through OnFallen. The chip stays locked from
 * TryToBegin to Land.
 */
#include "match3/works/moves/MoveWorks.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/GameTweenManager.h"
#include "platform/core/Clock.h"

namespace Tallow {

void MoveOrderWork::Start() {
    _gameField.OnUserAction();
    for (auto [index, creationIndex] : _command->MoveOrder)
        _gameField.MoveOrder()[index].push_back(creationIndex);
    _isDone = true;
}

void MoveSlotWork::Start() {
    _step = _command->PathIndex;
    _startTime = Clock::Time() + DelayOfStart();
    // A new chip is taken here, so _startTime, which just FindSlot reads, doesn't hold it back.
    if (_command->WithActivate) _slot = &_gameField.SlotGenerators().at(_command->SlotIndex)->GetSlot();
}

float MoveSlotWork::DelayOfStart() const {
    const int order = _command->EntryOrder;
    float delay = float(order + _command->Order) * GameM3Settings::FallSlotsDelay;
    // With EntryOrder 2 and Order 1, the delay is three times FallSlotsDelay plus the curve time
    // for 2 / CellsOfFall; the cast keeps that a fraction.
    if (order > 0)
        delay += GameTweenManager::Instance()->GetMoveCurveTime(float(order) / GameM3Settings::CellsOfFall);
    return delay;
}

void MoveSlotWork::Process() {
    switch (_state) {
    case State::Resting:
        if (!_slot) FindSlot();
        if (_slot) TryToBegin();
        break;
    case State::Falling:
        if (!_fall.IsAlive()) _isDone = true; // something took the chip on its way
        break;
    case State::Waiting:
        if (!_slot)
            _isDone = true;
        else if (IsNextReady())
            FallInto(_command->IntermediateIndexes[_next - 1]);
        break;
    }
}

void MoveSlotWork::FindSlot() {
    if (Clock::Time() < _startTime) return;
    ISlotView* slot = SlotAt(_command->SlotIndex);
    // An earlier fall may still be bringing it here.
    if (slot && slot->CreationIndex() == _command->CreationIndex && !slot->IsLocked()) _slot = slot;
}

void MoveSlotWork::TryToBegin() {
    bool isNew = _command->WithActivate;
    if ((!isNew && IsHeld(_command->SlotIndex)) || !IsNextReady()) return;
    _slot->SetIsLocked(true);
    if (isNew) {
        _slot->Transform().SetActive(true);
        _slot->EnableActivatedState();
        GameTweenManager::Instance()->EnterSlotTween(*_slot);
    }
    FallInto(_command->SlotIndex);
}

void MoveSlotWork::FallInto(Index2D from) {
    // A new chip never stood in the cell it starts from, so another chip found there must be left
    // alone.
    if (SlotAt(from) == _slot) _gameField.SlotViews()[from] = nullptr;
    EnterCell(*_slot, NextCell());
    _state = State::Falling;
    bool isLast = _next + 1 == _command->IntermediateIndexes.size();
    // The callback holds the work through self, so that OnFallen can't run on a destroyed one.
    _fall = GameTweenManager::Instance()->MoveSlotTween(
        *_slot, _step, FieldExtentions::RestOf(NextCell()), [this, self = shared_from_this()] { OnFallen(); },
        isLast);
}

void MoveSlotWork::OnFallen() {
    if (++_next == _command->IntermediateIndexes.size()) return Land();
    ++_step;
    // At once, so that a free fall is one even motion.
    if (IsNextReady()) return FallInto(_command->IntermediateIndexes[_next - 1]);
    _state = State::Waiting;
    // A chip that had to stop gathers speed from the beginning again.
    _step = 0;
}

void MoveSlotWork::Land() {
    _slot->SetIsLocked(false);
    _isDone = true;
    if (!GoalsView->IsSkipped) PlayFieldSound(AudioClipNames::SlotStopMoving);
}

} // namespace Tallow
