/*
 * Shows hints on the chips and enters them in the board's `HelpSlots`, where later code finds
 * them. Both works are done as soon as they start; the hint itself stays on the board.
 */
#include "match3/works/HelpWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/motion/GameTweenManager.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

void HelpWork::Start() {
    // Set first, so that a hint which cannot be shown, on a locked board or with a chip missing,
    // still ends.
    _isDone = true;
    if (_gameField.IsLocked()) return;
    auto isMissing = [this](const char* name, Index2D index) {
        if (!SlotAt(index))
            QLog::LoggerOf<"HelpWork">().Warn(Format("{0} with index {1} = null", name, index.ToString()));
        return !SlotAt(index);
    };
    for (Index2D index : _command->Indexes) {
        if (isMissing("slotView", index)) return;
        // `From` is left for the end, where it gets its tween too. For chips 1, 2 and 3 with
        // `From` 3 and `To` 2, chip 1 shines, 2 is entered without shining, and 3 leans and
        // shines.
        if (index != _command->From) Show(*SlotAt(index), index != _command->To);
    }
    if (isMissing("toSlotView", _command->To) || isMissing("fromSlotView", _command->From)) return;
    ISlotView& from = *SlotAt(_command->From);
    GameTweenManager::Instance()->HelpTween(from.Transform(), SlotAt(_command->To)->Transform());
    Show(from, true);
}

void HelpWork::Show(ISlotView& slot, bool shines) {
    if (shines) slot.SetTrigger(AnimatorTriggerTypes::Help);
    _gameField.HelpSlots().emplace_back(&slot);
}

void HelpSpecialWork::Start() {
    _isDone = true;
    ISlotView* slot = SlotAt(_index);
    if (!slot) return;
    slot->SetTrigger(AnimatorTriggerTypes::Help);
    _gameField.HelpSlots().emplace_back(slot);
}

} // namespace Tallow
