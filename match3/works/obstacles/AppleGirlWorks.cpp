/*
 * Plays the apple girl's walk, one work for each command. The works look up the views by cell
 * index when they run, so AppleGirlMoveWork has to add her to the new cell before a later work can
 * find her there. Only the move insists on finding her and throws otherwise; the others skip what
 * concerns a missing view and still come to an end.
 */
#include "match3/works/obstacles/AppleGirlWorks.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/AppleCellViews.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/motion/GameTweenManager.h"

namespace Tallow {

void AppleGirlStartMovingWork::Start() {
    if (auto* girl = LayerAt<AppleGirlCellView>(_index))
        Run(girl->StartMoving());
    else
        _isDone = true;
}

Task<> AppleGirlMoveWork::Move() {
    while (GoalsView->AppleTweenCount() > 0) co_await NextFrame();
    // Looked up after the wait, so that the pointer isn't held across those frames.
    auto* girl = LayerAt<AppleGirlCellView>(_from);
    if (!girl) throw NotFoundError("There is no apple girl at " + _from.ToString());

    GoalsView->AppleGirlIndex = _to;
    CellAt(_from)->TryGetChild(girl->CreationIndex(), true);
    // True means a step to a smaller x: from x 4 to 3 gives true, a step straight up or down gives
    // false.
    girl->Face(_to.x < _from.x);
    if (_withSwap) SwapSlot();
    PlayFieldSound(AudioClipNames::RevididiSteps);
    // A difference of two cell positions, as the walk moves her in local coordinates.
    glm::vec3 step = GameFieldHelper::IndexToWorld(_to) - GameFieldHelper::IndexToWorld(_from);
    Tween walk =
        Tween::LocalMove(girl->Transform(), step, GameM3Settings::AppleGirlTime).SetEase(Ease::Linear);
    co_await walk.Over();
    CellAt(_to)->AddChild(*girl, CompositeCellPositionState::Front, true);
}

void AppleGirlMoveWork::SwapSlot() {
    auto& slots = _gameField.SlotViews();
    // The entry at _to is left null and its old value goes to _from, overwriting what was there.
    // If there was no chip, both end up null and no tween starts.
    slots[_from] = std::exchange(slots[_to], nullptr);
    if (ISlotView* slot = SlotAt(_from))
        GameTweenManager::Instance()->TrailAppleTarget(slot->Transform(), FieldExtentions::RestOf(_from), {});
}

void AppleGirlStopMovingWork::Start() {
    PlayFieldSound(AudioClipNames::RevididiReady);
    if (auto* girl = LayerAt<AppleGirlCellView>(_index)) girl->StopMoving();
    _isDone = true;
}

Task<> RemoveAppleCellLayerWork::Strike() {
    while (!GameFieldExtension::IsCellReady(_gameField, _removedIndex)) co_await NextFrame();
    if (auto* girl = LayerAt<AppleGirlCellView>(_appleGirlIndex)) {
        PlayFieldSound(AudioClipNames::RevididiLet);
        girl->Face(_removedIndex.Index.x < _appleGirlIndex.x);
        co_await girl->Hit();
    }
    // Made before the layer goes and processed after it, as in RemoveLayers. The strike is awaited
    // first, so the layer stays until the blow is over; without a girl it goes at once.
    CellsUpdate update(_gameField, {_removedIndex.Index});
    RemoveCell(_removedIndex, RemoveSource::Directly);
    update.Process();
}

Task<> AppleGirlFinishMovingWork::Finish() {
    if (auto* tree = LayerAt<AppleTreeCellView>(_appleTreeIndex)) {
        PlayFieldSound(AudioClipNames::RevididiWin);
        tree->Win(_appleGirlIndex, _appleTreeIndex);
    }
    // The win itself isn't awaited. The work lasts this fixed time, with or without a tree.
    co_await Seconds(GameM3Settings::AppleFinishDelay);
}

} // namespace Tallow
