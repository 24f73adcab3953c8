/*
 * Runs a board tutorial as one coroutine. For each step, Run waits for a quiet board, checks that
 * the step can still be done, shows it, waits for the player's action, clears it and lets the
 * results settle. The highlight and the hold on a chosen bonus run in task scopes of their own, so
 * they can be ended or outlast a step separately. All paths give the locks back through Unlock,
 * which acts only while _holdsLocks is set.
 */
#include "match3/session/tutorial/Lesson.h"

#include "engine/rules/Bonuses.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/TaskUtils.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/HighlightShapeCommand.h"
#include "match3/session/tutorial/TutorialController.h"
#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "ui/tutorial/ShowTutorialCommand.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

static bool IsBoardUncovered() {
    const WindowsController* windows = WindowsController::Current();
    // Without a controller no window can cover the board, so the lesson isn't held up.
    return !windows || windows->IsIdle();
}

Lesson::Lesson(TutorialData data, TutorialController& controller)
    : _data(std::move(data)), _controller(controller) {
    DIContainerShell::BuildUp(*this);
}

bool Lesson::IsActiveIndex(Index2D index) const {
    if (Bonuses->IsActive()) return true; // whatever is lit answers
    // "Tap it twice", and the first of these taps closes the bubble.
    if (_data.TriggerType == TriggerType::CreateCombination)
        return index == _data.Steps.front().ArrowData.front().ArrowCell;
    // The delay is in milliseconds and the clock in seconds: a step shown at 10.0 answers on its
    // active cells from 10.5.
    return _isShown && Clock::RealTime() >= _shownAt + MinStepSwitchDelay / 1000.0 &&
           std::ranges::count(Step().ActiveCells, index) > 0;
}

// ---- The course ----

Task<> Lesson::Run() {
    // After a full run the index equals the number of steps, and Step() must not be called then.
    // BreakOff respects this by clearing only a step that is shown.
    for (_currentStepId = 0; _currentStepId < _data.Steps.size(); ++_currentStepId) {
        Field().IsTutorialActive = true;
        // The condition also acts: each check hands the board back while a bonus is being aimed
        // and takes it again afterwards.
        co_await Until([this] {
            const bool isAiming = Bonuses->IsActive(); // a bonus that he has reached for meanwhile goes first
            Field().IsTutorialActive = !isAiming;
            return !isAiming && IsBoardUncovered() && GameController->IsBoardAtRest() &&
                   !GameController->IsDecided();
        });
        // Leaving the loop still records the lesson as finished below, unlike BreakOff.
        if (!IsStepPossible()) break;
        ApplyStep();
        co_await StepEnd();
        LogStep(TutorialReason::finish);
        ClearStep();
        co_await Aftermath();
    }
    FreeBoard();
    UserDataContainer->finishedTutorialIds.push_back(_data.Id);
    UserDataContainer->SaveData(UserDataContainer::All);
}

bool Lesson::IsStepPossible() const {
    using namespace QuillEngine;
    const Services& board = GameController->Engine().State();
    if (Step().EndType == EndType::Tap) return true;
    if (Step().EndType == EndType::BonusUse) {
        const bool isHammer = Step().BonusCellId == 1 || Step().BonusCellId == 2; // they hit anything
        // The building's own bonus counts as usable only if it finds at least one cell to light on
        // this board.
        const HighlightedBonus* bonus = GetBonus(BonusType(board.config.Metadata.BuildingType));
        return isHammer || (bonus && !bonus->Highlight(board).empty());
    }
    const auto& cells = Step().ActiveCells;
    if (cells.empty()) return false;
    // The comparison serves as an index: with one cell it is 0 and both ends are that cell, with
    // more it is 1.
    const Index2D from = cells[0], to = cells[cells.size() > 1];
    if (!PlaceIsAvailableToMoves(board, from) || !PlaceIsAvailableToMoves(board, to)) return false;
    auto &one = *board.Slot(from), &other = *board.Slot(to);
    // A special chip in either place is enough; no line is looked for.
    if (one.isSpecial() || other.isSpecial()) return true;
    // Tried out on the live board, so the second swap must undo it before any return. Nothing
    // waits in between, so no other code of the game's loop sees the swapped chips.
    SwapPosition(one, other);
    const auto lines =
        FindAllMatches(board, CreateMatchRectangle(std::array{from, to}, board.Cols(), board.Rows()));
    SwapPosition(one, other);
    return !lines.empty();
}

void Lesson::ApplyStep() {
    Log().Info(Format("applyStep step {0}", CurrentStepId()));
    LogStep(TutorialReason::start);
    _isShown = true;
    _shownAt = Clock::RealTime();
    Highlight();
    ShowOverlay();
    // An Id of 0 counts as no gift, like an absent one.
    if (const auto& gift = Step().TutorialBonus; gift && gift->Id != 0) {
        Content->AddContent({.Type = ContentType::Bonus, .Count = gift->Count, .Id = gift->Id});
        Bonuses->UpdateViewState();
    }
}

Task<> Lesson::StepEnd() {
    switch (Step().EndType) {
    case EndType::Tap: co_await TaskUtils::FromEvent(Gestures->OnPointerDown); break;
    case EndType::Move: co_await TaskUtils::FromEvent<int>(GameController->EventsAggregator().OnMove); break;
    case EndType::BonusUse: co_await BonusUse(); break;
    }
}

Task<> Lesson::BonusUse() {
    bool isUsed = false;
    // The handler writes to a local by reference. The subscription is declared after it and so is
    // destroyed first.
    const Subscription use = _controller.OnUsedBonus.Subscribe([&] { isUsed = true; });
    const Subscription choice =
        _controller.OnBonusHighlight.Subscribe([this] { _heldBonus.Run(HoldBonus()); });
    for (;;) {
        co_await TaskUtils::FromEvent(_controller.OnBonusHighlight);
        // Other lessons are done once a bonus is chosen. HoldBonus goes on in its own scope, and
        // RemoveHighlight leaves the locks to it.
        if (_data.Id != BuildingBonusId) co_return;
        View->Hide();
        // The hold ends by use or by withdrawal, and isUsed tells which. After a withdrawal the
        // step is shown again and the loop waits for a new choice.
        co_await Until([this] { return _heldBonus.IsEmpty(); });
        if (isUsed) co_return;
        Highlight(); // leaving the game has withdrawn the bonus
        ShowOverlay();
    }
}

void Lesson::ClearStep() {
    Log().Info(Format("clear step {0}", CurrentStepId()));
    _isShown = false;
    View->Hide();
    RemoveHighlight();
}

Task<> Lesson::Aftermath() {
    // Gathered first and awaited together, so the longest wait counts, not their sum.
    std::vector<Task<>> waits;
    if (Step().IsWaiting) waits.push_back(AsTask(Until([this] { return GameController->IsBoardAtRest(); })));
    if (Step().IsWaitingFillRainbow) {
        // The player gets the board back for this wait; Run takes it again at the next step.
        FreeBoard();
        waits.push_back(TaskUtils::FromEvent(Rainbow->OnFull));
    }
    if (Step().IsWaitingThrowRainbow) {
        Rainbow->Throw();
        waits.push_back(AsTask(RealMilliseconds(1000)));
    }
    co_await AllOf(std::move(waits));
    // A Delay of 300 gives 800 milliseconds, and a negative one still leaves 500.
    co_await RealMilliseconds(MinStepSwitchDelay + std::max(Step().Delay, 0));
}

void Lesson::FreeBoard() {
    Field().IsTutorialActive = false;
    Field().RestartHint();
}

void Lesson::BreakOff() {
    // The course stops first, so it can't move on while its step is being cleared. The hold must
    // be gone before ClearStep, or RemoveHighlight would keep the locks for it. The Unlock below
    // covers a bonus still held after its step was cleared.
    _course.Clear();
    _heldBonus.Clear();
    if (_isShown) ClearStep();
    Unlock();
    Field().IsTutorialActive = false;
}

void Lesson::LogStep(const char* reason) {
    if (Step().AnalyticsData) Analytics->LogTutorialEvent(Step().AnalyticsData->stepId, reason);
}

// ---- Light and locks ----

void Lesson::Highlight() {
    switch (Step().HighlightType) {
    case HighlightType::Focus:
    case HighlightType::Rainbow:
        // Kept in a scope, so that RemoveHighlight ends the focus by clearing it and nobody has to
        // wait here.
        return _focus.Run(CommandsExecuter::ExecuteAwaitable<ShowTutorialCommand>(
            TutorialCommandData{
                Step().Placeholder, {}, Step().FocusType, {.SortingOrder = TutorialSortingOrder::ForceX2}},
            {}));
    case HighlightType::Cells: {
        ShapeMask mask{};
        for (Index2D cell : Step().Cells) mask.at(size_t(cell.x)).at(size_t(cell.y)) = 1;
        CommandsExecuter::Execute<HighlightShapeCommand>(
            HighlightShapeData{FXObjectType::None, {ShapeType::Shadow, mask, &Field().Transform()}});
        TakeLocks();
        return Bonuses->Lock();
    }
    case HighlightType::Bonus:
        TakeLocks();
        // What the lesson teaches stays usable: the hammer's lesson locks the sledgehammer and the
        // basket, the sledgehammer's locks the hammer and the basket, and any other locks both
        // hammers.
        if (_data.Id != TutorialController::HammerId) Bonuses->Lock(QuillEngine::BonusType::Hammer);
        if (_data.Id != TutorialController::SledgehammerId)
            Bonuses->Lock(QuillEngine::BonusType::Sledgehammer);
        if (_data.Id == TutorialController::HammerId || _data.Id == TutorialController::SledgehammerId)
            Bonuses->Lock(QuillEngine::BonusType::Basket); // stands for any building's
        return;
    default: return;
    }
}

void Lesson::RemoveHighlight() {
    _focus.Clear();
    // Reads the type from the current step, so it has to run before _currentStepId moves on.
    if (Step().HighlightType == HighlightType::Cells) CommandsExecuter::Execute<RemoveHighlightingCommand>();
    if (_heldBonus.IsEmpty()) Unlock();
}

void Lesson::TakeLocks() {
    // Locks only the settings; callers lock all bonuses or some of them as they need. Unlock gives
    // back both kinds.
    _holdsLocks = true;
    Settings->Lock();
}

void Lesson::Unlock() {
    // A repeated call does nothing, so a step, a hold and BreakOff may all end here.
    if (!std::exchange(_holdsLocks, false)) return;
    Bonuses->IsTutorial = false;
    Bonuses->Unlock();
    Settings->Unlock();
}

Task<> Lesson::HoldBonus() {
    TakeLocks();
    Bonuses->IsTutorial = true;
    Bonuses->Lock();
    // Withdrawal has to end the wait too, or the locks would stay until some later use.
    co_await FirstOf(TaskUtils::FromEvent(_controller.OnUsedBonus),
                     Until([this] { return !Bonuses->IsActive(); }));
    Unlock();
}

// ---- The overlay ----

void Lesson::ShowOverlay() {
    View->Show();
    View->SetDialogPosition({Step().RelativeDialogPos.x, -Step().RelativeDialogPos.y});
    View->SetBoostersVisible(Step().DialogBoosterImage);
    View->SetCellElementVisible(Step().CellName);
    View->SetDialogMessage(LocalizationExtensions::Localize(Step().DialogTextKey));
    if (Step().HandCell) View->SetHandDirection(PointOf(*Step().HandCell), Step().HandDirection);
    ShowArrows();
}

void Lesson::ShowArrows() {
    using QuillEngine::Direction;
    constexpr glm::vec3 BesideButton(40, 0, 0); // an arrow keeps clear of a chip, and these are wider
    // Rainbow and bonus steps get one arrow beside their button, and their ArrowData is not read.
    if (Step().HighlightType == HighlightType::Rainbow)
        return View->SetArrowDirection(Rainbow->Object().Position() - BesideButton, Direction::Right);
    if (Step().HighlightType == HighlightType::Bonus)
        return View->SetArrowDirection(Bonuses->GetArrowPosition(Step().BonusCellId) - BesideButton,
                                       Direction::Right);
    for (const auto& [cell, direction] : Step().ArrowData)
        _data.TriggerType == TriggerType::CreateCombination
            ? PointAtCombination(cell)
            : View->SetArrowDirection(PointOf(cell), direction);
}

/// Hazel finds a place where she covers neither the chip nor the arrow.
void Lesson::PointAtCombination(Index2D cell) {
    // Shifts the dialog to other rows and to the left of the chip: a chip at (6, 7) puts it at (1,
    // 2), one at (3, 4) at (-2, 6), and one at (2, 1) at (-2, 5).
    const int row = cell.y >= 6 ? cell.y - 5 : cell.y >= 3 ? cell.y + 2 : cell.y + 4;
    View->SetArrowDirection(PointOf(cell),
                            cell.y < 3 ? QuillEngine::Direction::Top : QuillEngine::Direction::Bottom);
    View->SetDialogPosition(View->Object().WorldToLocal(PointOf({cell.x < 4 ? -2 : cell.x - 5, row})));
}

glm::vec3 Lesson::PointOf(Index2D cell) const {
    // Goes from cell to field, to world, to interface. Only x and y are kept, and z comes from the
    // overlay, so the point lies at the overlay's own depth.
    const glm::vec3 point =
        Cameras->WorldToUI(Field().Transform().LocalToWorld(GameFieldHelper::IndexToWorld(cell)));
    return {point.x, point.y, View->Object().Position().z};
}

} // namespace Tallow
