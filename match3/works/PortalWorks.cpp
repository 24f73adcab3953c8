/*
 * Plays a chip's passage through a pair of portals, one work for going in and one for coming out.
 * Both hand the chip to Pass, which locks it, plays its clip and starts a tween kept in _fall.
 * Process then watches that tween, and once it is no longer alive Land unlocks the chip and marks
 * the work done.
 */
#include "match3/works/PortalWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseCellView.h"
#include "match3/board/BaseSlotView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameTweenManager.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {
void BasePortalWork::Pass(ISlotView& slot, Index2D portal, const char* state, int step) {
    _slot = &slot;
    slot.SetIsLocked(true);
    if (auto* view = dynamic_cast<BaseAnimationView*>(&slot)) view->PlayState(state);
    auto* cell = dynamic_cast<NormalCellView*>(CellAt(portal));
    if (auto* view = dynamic_cast<BaseCellView*>(cell ? cell->GetStatusView() : nullptr))
        view->PlayState(AnimatorStatesType::PortalMove, 0);
    // The cast keeps the fraction: step 3 gives 0.33, where whole-number division would give 0 for
    // each step below 9.
    _fall = GameTweenManager::Instance()->SlotPortalTween(slot.Transform(), float(step) / 9);
}

void BasePortalWork::Land(Index2D index) {
    if (_slot && SlotAt(index) == _slot) _slot->SetIsLocked(false); // a blast may have taken it on its way
    _isDone = true;
}

bool PortalInWork::IsReady() const {
    ICellView* top = TopLayerAt(_command->From);
    return !(top && top->IsMoveBlocking()) && IsAllReady(_command->To, _command->CreationIndex);
}

void PortalInWork::Process() {
    // An empty _slot means the chip hasn't set off yet; Pass fills it. So Process asks IsReady
    // again on each call until both cells allow the move, and from then on only watches the tween.
    if (!_slot) {
        if (IsReady()) Fall();
    } else if (!_fall.IsAlive()) {
        _gameField.SlotViews()[_command->From] = nullptr;
        Land(_command->To);
    }
}

void PortalInWork::Fall() {
    ISlotView* slot = SlotAt(_command->From);
    if (!slot) throw InvalidOperationError("No chip at the portal " + _command->From.ToString());
    PlaySound(AudioClipNames::Teleport);
    EnterCell(*slot, _command->To);
    Pass(*slot, _command->From, AnimatorStatesType::PortalIn, _command->PathIndex);
}

void PortalOutWork::Start() {
    ISlotView* slot = SlotAt(_command->Index);
    if (!slot) throw InvalidOperationError("No chip in the portal " + _command->Index.ToString());
    PlaySound(AudioClipNames::PortalPassed);
    slot->Transform().SetLocalPosition(BoardGeometry::RestOf(_command->Index) + glm::vec3(0, BoardGeometry::CellSize / 2, 0));
    Pass(*slot, _command->Index, AnimatorStatesType::PortalOut, _command->PathIndex);
}

void PortalOutWork::Process() {
    if (!_fall.IsAlive()) Land(_command->Index);
}

} // namespace Tallow
