/*
 * Takes a chip through a pair of portals in two works with a shared middle part: Pass locks the
 * chip, plays the animations of chip and portal and starts the tween; Land unlocks the chip and
 * ends the work. The way in waits until the exit is ready and enters the chip there before it
 * sinks. The way out starts at once. Both notice the end by asking the tween in Process.
 */
#include "match3/works/moves/PortalWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/BaseCellView.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/slots/BaseSlotView.h"

namespace Tallow {

void BasePortalWork::Pass(ISlotView& slot, Index2D portal, const char* state, int step) {
    _slot = &slot;
    slot.SetIsLocked(true);
    if (auto* view = dynamic_cast<BaseAnimationView*>(&slot)) view->PlayState(state);
    auto* cell = dynamic_cast<NormalCellView*>(CellAt(portal));
    if (auto* view = dynamic_cast<BaseCellView*>(cell ? cell->GetStatusView() : nullptr))
        view->PlayState(AnimatorStatesType::PortalMove, 0);
    _fall = GameTweenManager::Instance()->SlotPortalTween(slot.Transform(),
                                                          float(step) / GameM3Settings::CellsOfFall);
}

void BasePortalWork::Land() {
    if (_slot) _slot->SetIsLocked(false); // a blast may have taken it on its way
    _isDone = true;
}

bool PortalInWork::IsReady() const {
    ICellView* top = TopLayerAt(_command->From);
    // The chip can't sink while a layer on top of its own cell blocks moves, even if the exit is
    // ready.
    return !(top && top->IsMoveBlocking()) && IsAllReady(_command->To, _command->CreationIndex);
}

void PortalInWork::Process() {
    if (!_isFalling) {
        if (IsReady()) Fall();
    } else if (!_fall.IsAlive()) {
        // Only now is the first cell given up; if the chip was taken on its way, the cell is left
        // as it is.
        if (_slot) _gameField.SlotViews()[_command->From] = nullptr;
        Land();
    }
}

void PortalInWork::Fall() {
    _isFalling = true;
    ISlotView* slot = SlotAt(_command->From);
    if (!slot) throw InvalidOperationError("No chip at the portal " + _command->From.ToString());
    PlayFieldSound(AudioClipNames::Teleport);
    EnterCell(*slot, _command->To);
    Pass(*slot, _command->From, AnimatorStatesType::PortalIn, _command->PathIndex);
}

void PortalOutWork::Start() {
    ISlotView* slot = SlotAt(_command->Index);
    if (!slot) throw InvalidOperationError("No chip in the portal " + _command->Index.ToString());
    PlayFieldSound(AudioClipNames::PortalPassed);
    // Placed before Pass, so that the tween starts with the chip half a cell above its resting
    // place.
    slot->Transform().SetLocalPosition(FieldExtentions::RestOf(_command->Index) +
                                       glm::vec3(0, GameM3Settings::CellSize / 2, 0));
    Pass(*slot, _command->Index, AnimatorStatesType::PortalOut, _command->PathIndex);
}

void PortalOutWork::Process() {
    if (!_fall.IsAlive()) Land();
}

} // namespace Tallow
