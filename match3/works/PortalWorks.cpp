#include "match3/works/PortalWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseCellView.h"
#include "match3/board/BaseSlotView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameTweenManager.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {
namespace {

void PlayPortal(ICellView* cell) {
    auto* board = dynamic_cast<NormalCellView*>(cell);
    if (auto* portal = dynamic_cast<BaseCellView*>(board ? board->GetStatusView() : nullptr))
        portal->PlayState(AnimatorStatesType::PortalMove, 0);
}

void PlayState(ISlotView& slot, const char* state) {
    if (auto* view = dynamic_cast<BaseAnimationView*>(&slot)) view->PlayState(state);
}

} // namespace

bool PortalInWork::IsReady() const {
    ICellView* top = TopLayerAt(_command->From);
    return !(top && top->IsMoveBlocking()) && IsAllReady(_command->To, _command->CreationIndex);
}

void PortalInWork::Process() {
    if (!_isFalling && IsReady()) Fall();
}

void PortalInWork::Fall() {
    ISlotView* slot = SlotAt(_command->From);
    if (!slot) throw InvalidOperationError("No chip at the portal " + _command->From.ToString());
    _isFalling = true;
    PlaySound(AudioClipNames::Teleport);
    slot->SetIsLocked(true);
    EnterCell(*slot, _command->To);
    PlayState(*slot, AnimatorStatesType::PortalIn);
    PlayPortal(CellAt(_command->From));
    auto end = [this, self = shared_from_this(), slot = Handle(slot)] {
        _gameField.SlotViews()[_command->From] = nullptr;
        slot->SetIsLocked(false);
        _isDone = true;
    };
    GameTweenManager::Instance()->SlotPortalTween(slot->Transform(), float(_command->PathIndex) / 9, end);
}

void PortalOutWork::Start() {
    ISlotView* slot = SlotAt(_command->Index);
    if (!slot) throw InvalidOperationError("No chip in the portal " + _command->Index.ToString());
    PlaySound(AudioClipNames::PortalPassed);
    slot->SetIsLocked(true);
    slot->Transform().SetLocalPosition(BoardGeometry::RestOf(_command->Index) + glm::vec3(0, BoardGeometry::CellSize / 2, 0));
    PlayState(*slot, AnimatorStatesType::PortalOut);
    PlayPortal(CellAt(_command->Index));
    auto end = [this, self = shared_from_this(), slot = Handle(slot)] {
        slot->SetIsLocked(false);
        _isDone = true;
    };
    GameTweenManager::Instance()->SlotPortalTween(slot->Transform(), float(_command->PathIndex) / 9, end);
}

} // namespace Tallow
