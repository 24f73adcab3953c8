#include "match3/works/HelpWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/GameTweenManager.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"HelpWork">;

void HelpWork::Start() {
    _isDone = true;
    if (_gameField.IsLocked()) return;
    auto [from, to] = std::pair(_command->From, _command->To);
    std::vector<Index2D> indexes = _command->Indexes;
    indexes.push_back(to);
    indexes.push_back(from);
    for (Index2D index : indexes)
        if (!SlotAt(index)) return Log().Warn(Format("slotView with index {0} = null", index.ToString()));

    for (Index2D index : indexes) {
        Handle<ISlotView> slot = SlotAt(index);
        auto& shown = _gameField.HelpSlots();
        if (std::ranges::count(shown, slot)) continue;
        if (index != to) slot->SetTrigger(AnimatorTriggerTypes::Help);
        shown.push_back(slot);
    }
    GameTweenManager::Instance()->HelpTween(SlotAt(from)->Transform(), SlotAt(to)->Transform());
}

void HelpSpecialWork::Start() {
    _isDone = true;
    ISlotView* slot = SlotAt(_index);
    if (!slot) return;
    slot->SetTrigger(AnimatorTriggerTypes::Help);
    _gameField.HelpSlots().emplace_back(slot);
}

} // namespace Tallow
