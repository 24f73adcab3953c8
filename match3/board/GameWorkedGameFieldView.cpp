/*
 * Runs the board through a level. SetCommandProvider wraps the engine's commands in a player,
 * OnUpdate advances it each frame, and its completion is passed on as OnCommandsReleased. Beside
 * that runs a hint countdown, which Lock stops and which Unlock and each user action start afresh.
 * BuildBack draws the ground and centres the board; it reads the cell views, so these must be in
 * place first. StopPlaying ends the running tasks, and Dispose also empties the board.
 */
#include "match3/board/GameWorkedGameFieldView.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardShapes.h"
#include "match3/board/BoardSnapshot.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/ObjectsPool.h"
#include "match3/board/cells/BaseCellView.h"
#include "match3/works/FieldCommandsPlayer.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(GameWorkedGameFieldView);

void GameWorkedGameFieldView::OnCreated() {
    _startPosition = Object().Position();
    DIContainerShell::BuildUp(*this);
}

void GameWorkedGameFieldView::OnUpdate() {
    // The local copy keeps the player alive until Process returns, even if Dispose clears _player
    // meanwhile.
    if (auto player = _player) player->Process(); // what it plays may end the level
}

void GameWorkedGameFieldView::SetCommandProvider(QuillEngine::ReadableCommands& commands) {
    _player = std::make_shared<FieldCommandsPlayer>(*this, commands);
    _player->OnComplete += [this] { OnCommandsReleased.Raise(); };
}

QuillEngine::ReadableCommands* GameWorkedGameFieldView::GetCommandProvider() {
    return _player ? &_player->Commands : nullptr;
}

bool GameWorkedGameFieldView::HasActiveWork() const { return _player && _player->HasActiveWork(); }
void GameWorkedGameFieldView::Pause() {
    if (_player) _player->Pause();
}
void GameWorkedGameFieldView::Resume() {
    if (_player) _player->Resume();
}

void GameWorkedGameFieldView::Lock() {
    // Locks aren't counted: a repeated Lock does nothing, and a single Unlock undoes them all.
    if (std::exchange(_isLocked, true)) return;
    Log().Info("Locked");
    _hint.Clear();
}

void GameWorkedGameFieldView::Unlock() {
    if (!std::exchange(_isLocked, false)) return;
    Log().Info("Unlocked");
    RestartHint();
}

void GameWorkedGameFieldView::Touch(Index2D index) {
    if (auto cell = _cellViews.GetItem(index)) cell->Explosion();
    if (!selection.Value) return;
    selection->SetActive(false); // its clip begins anew
    selection->SetLocalPosition(GameFieldHelper::IndexToWorld(index));
    // The mark shows only where there is a chip; on an empty place it stays off.
    selection->SetActive(bool(_slotViews.GetItem(index)));
}

void GameWorkedGameFieldView::OnUserAction() {
    if (selection.Value) selection->SetActive(false);
    ClearHelp();
    RestartHint();
}

void GameWorkedGameFieldView::RestartHint() {
    // Without this an older countdown would run on beside the new one and ask for a hint too
    // early.
    _hint.Clear();
    _hint.Run(Hint());
}

// If the board is locked after 5 seconds, a further 5 are waited, so the hint comes after 10 at
// the earliest. In the final flow or a tutorial the task ends without one, until something
// restarts it.
Task<> GameWorkedGameFieldView::Hint() {
    do {
        co_await Seconds(GameM3Settings::HelpDelay);
        if (InFinalFlow || IsTutorialActive) co_return;
    } while (IsLocked()); // another while, until the board is at rest
    OnShowHelp.Raise();
}

void GameWorkedGameFieldView::ClearHelp() {
    // The member is emptied first and the loop walks the old list, so the same chips aren't reset
    // twice.
    for (const Handle<ISlotView>& slot : std::exchange(_helpSlots, {})) {
        if (!slot) continue;
        SceneObject& object = slot->Transform();
        // Has to come before the position is set, or the running motion would move the chip away
        // again. As it may stop anywhere in its lean, the chip is put at the rest of the cell it
        // is over.
        Tween::KillAll(object);
        object.SetLocalPosition(
            FieldExtentions::RestOf(GameFieldHelper::WorldToIndex(object.LocalPosition())));
        slot->SetTrigger(AnimatorTriggerTypes::Idle);
    }
}

bool GameWorkedGameFieldView::IsActiveIndex(Index2D index) {
    return TutorialController->IsActiveIndex(index);
}
bool GameWorkedGameFieldView::IsGoalTarget(const SlotRemoved& slot) { return GoalsView->IsGoalTarget(slot); }
bool GameWorkedGameFieldView::IsGoalTarget(CellType cellType, const glm::vec3& position, bool withAnimate) {
    return GoalsView->IsGoalTarget(cellType, position, withAnimate);
}
void GameWorkedGameFieldView::IterateGoal(GameMode mode, int id) { GoalsView->IterateGoal(mode, id); }

void GameWorkedGameFieldView::BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>& cells) {
    using GameM3Settings::CellSize;
    // The bounds start at the opposite extremes, so the first cell replaces both.
    Index2D least{GameM3Settings::Width, GameM3Settings::Height}, most{0, 0};
    for (const auto& [index, cell] : cells) {
        least = {std::min(least.x, index.x), std::min(least.y, index.y)};
        most = {std::max(most.x, index.x), std::max(most.y, index.y)};
    }
    ShapeMask mask = CellExtension::CreateShapeMask(_cellViews, [](ICellView&) { return 1; });
    auto* ground =
        CommandsExecuter::Execute<BuildShapeCommand>(ShapeData{ShapeType::Field_0, mask, &Object()});

    // The cells there are stand in the middle of the frame.
    glm::vec2 free = *fieldDimensions - glm::vec2(most.x - least.x + 1, most.y - least.y + 1);
    // With a frame of 12 by 9 and cells in columns 2 to 9 and rows 0 to 6, 4 columns and 2 rows
    // are free. The shift is 4 / 2 - 2 = 0 across and -(2 / 2 - 0) = -1 down, which is 112 units.
    // The minus is there because rows count downwards while the world's y points up.
    glm::vec3 shift(free.x / 2 - float(least.x), -(free.y / 2 - float(least.y)), 0);
    Object().SetPosition(_startPosition + shift * CellSize);
    // Only now is the position final; the goals would otherwise get the place before centring.
    GoalsView->SetFieldPosition(Object().Position());
    GameFieldCenterPosition->SetShapeBuilder(ground->Renderer());
    GameFieldCenterPosition->UpdateCenterPosition();
}

Task<> GameWorkedGameFieldView::FadeOut() {
    auto cameras = DIContainerShell::Container().Resolve<ICamerasContainer>();
    // A handle, since the picture may be gone by the time the wait is over; it is tested before
    // use.
    Handle<SpriteRenderer> snapshot =
        &TakeSnapshot(Object(), dynamic_cast<Match3CamerasContainer&>(*cameras));
    Tween::Fade(*snapshot, 0, GameM3Settings::HideFieldTime);
    co_await Seconds(GameM3Settings::HideFieldTime);
    if (snapshot) snapshot->Object().Destroy();
    Object().SetActive(false);
}

void GameWorkedGameFieldView::StopPlaying() {
    _hint.Clear();
    _playback.Clear();
    // This also runs when the component is disabled, so it asks whether the pool exists before
    // touching it.
    if (ObjectsPool::Exists()) ObjectsPool::Instance().ReturnAllObjectsToPool();
}

void GameWorkedGameFieldView::Dispose() {
    // Comes first so that pooled objects are handed back before the containers' children are
    // destroyed below.
    StopPlaying();
    _player = nullptr;
    _helpSlots.clear();
    _slotViews = {GameM3Settings::Width, GameM3Settings::Height};
    _cellViews = {GameM3Settings::Width, GameM3Settings::Height};
    // The children are copied into a vector because destroying one may change the list being
    // walked.
    for (SceneObject* container : {slotsContainer.Value.Get(), cellsContainer.Value.Get()})
        if (container)
            for (SceneObject* child : std::vector(container->Children().begin(), container->Children().end()))
                child->Destroy();
}

} // namespace Tallow
