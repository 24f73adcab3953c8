#include "match3/board/GameWorkedGameFieldView.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseCellView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameM3Settings.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/session/tutorial/TutorialController.h"
#include "match3/works/FieldCommandsPlayer.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(GameWorkedGameFieldView);
static constexpr auto& Log = QLog::LoggerOf<"GameWorkedGameFieldView">;

GameWorkedGameFieldView::GameWorkedGameFieldView() = default;
GameWorkedGameFieldView::~GameWorkedGameFieldView() = default;

void GameWorkedGameFieldView::OnCreated() {
    _startPosition = Object().Position();
    DIContainerShell::BuildUp(*this);
}

void GameWorkedGameFieldView::OnUpdate() {
    if (_player) _player->Process();
}

void GameWorkedGameFieldView::SetCommandProvider(QuillEngine::ReadableCommands& commands) {
    _commands = &commands;
    _player = std::make_unique<FieldCommandsPlayer>(*this, commands);
    _player->OnComplete += [this] { OnCommandsReleased.Raise(); };
}

bool GameWorkedGameFieldView::HasActiveWork() const { return _player && _player->HasActiveWork(); }
void GameWorkedGameFieldView::Pause() {
    if (_player) _player->Pause();
}
void GameWorkedGameFieldView::Resume() {
    if (_player) _player->Resume();
}

void GameWorkedGameFieldView::Lock() {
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
}

void GameWorkedGameFieldView::OnUserAction() {
    ClearHelp();
    RestartHint();
}

void GameWorkedGameFieldView::RestartHint() {
    _hint.Clear();
    _hint.Run(Hint());
}

Task<> GameWorkedGameFieldView::Hint() {
    do {
        co_await Seconds(GameM3Settings::HelpDelay);
        if (InFinalFlow || IsTutorialActive) co_return;
    } while (IsLocked()); // another while, until the board is at rest
    OnShowHelp.Raise();
}

void GameWorkedGameFieldView::ClearHelp() {
    for (const Handle<ISlotView>& slot : std::exchange(_helpSlots, {})) {
        if (!slot) continue;
        SceneObject& object = slot->Transform();
        Tween::KillAll(object);
        Index2D index = BoardGeometry::IndexAt(object.LocalPosition());
        object.SetLocalPosition(BoardGeometry::PositionOf(index));
        BoardGeometry::SetDepth(object, index);
        slot->SetTrigger(AnimatorTriggerTypes::Idle);
    }
}

bool GameWorkedGameFieldView::IsActiveIndex(Index2D index) { return TutorialController->IsActiveIndex(index); }
bool GameWorkedGameFieldView::IsGoalTarget(const SlotRemoved& slot) { return GoalsView->IsGoalTarget(slot); }
bool GameWorkedGameFieldView::IsGoalTarget(CellType cellType, const glm::vec3& position, bool withAnimate) {
    return GoalsView->IsGoalTarget(cellType, position, withAnimate);
}
void GameWorkedGameFieldView::IterateGoal(GameMode mode, int id) { GoalsView->IterateGoal(mode, id); }

void GameWorkedGameFieldView::BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>& cells) {
    using BoardGeometry::CellSize;
    ShapeMask mask{};
    Index2D least{12, 9}, most{0, 0};
    for (const auto& [index, cell] : cells) {
        least = {std::min(least.x, index.x), std::min(least.y, index.y)};
        most = {std::max(most.x, index.x), std::max(most.y, index.y)};
        mask[size_t(index.x)][size_t(index.y)] = bool(_cellViews.GetItem(index));
    }
    ShapesContainer->Build(ShapeType::Field_0, mask, Object());

    // The cells there are stand in the middle of the frame.
    glm::vec2 free = *fieldDimensions - glm::vec2(most.x - least.x + 1, most.y - least.y + 1);
    glm::vec3 shift(free.x / 2 - float(least.x), -(free.y / 2 - float(least.y)), 0);
    Object().SetPosition(_startPosition + shift * CellSize);
    GoalsView->SetFieldPosition(Object().Position());
}

void GameWorkedGameFieldView::Dispose() {
    _hint.Clear();
    _playback.Clear();
    _player = nullptr;
    _commands = nullptr;
    _slotViews = {12, 9};
    _cellViews = {12, 9};
    for (SceneObject* container : {slotsContainer.Value.Get(), cellsContainer.Value.Get()})
        if (container)
            for (SceneObject* child : std::vector(container->Children().begin(), container->Children().end())) child->Destroy();
}

} // namespace Tallow
