#include "devtools/match3/DebugView.h"

#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/logging/CrashReportInit.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/Match3Initer.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "platform/core/Clock.h"

namespace Tallow {

REGISTER_COMPONENT(DebugView);

static constexpr float TimeScales[] = {0.5f, 1, 2, 3};
static constexpr int MovesCounts[] = {1, 2, 5, 9};

/// It goes on from level to level.
static float& ChosenTimeScale() {
    static PerRun<float> scale;
    return *scale.Get([] { return new float(1); });
}

void DebugView::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _events.push_back(EventsBus::Listen<OnMoveSpentEvent>([this] { ShowMoves(); }));
    _events.push_back(EventsBus::Listen<LogEvent>([this] { SendLog(); }));
}

void DebugView::OnStarted() {
    OnClick(_win, &DebugView::Win);
    OnClick(_fail, &DebugView::Fail);
    OnClick(_log, &DebugView::SendLog);
    OnClick(_next, &DebugView::PlayNextMove);
    OnClick(_timeScale, &DebugView::ChangeTimeScale);
    OnClick(_previousLevel, &DebugView::PreviousLevel);
    OnClick(_nextLevel, &DebugView::NextLevel);
    OnClick(_selectMoves, &DebugView::SelectMoves);
    OnClick(_setMoves, &DebugView::SetMoves);
    if (!GameController->IsPlayerMode()) Clock::SetTimeScale(ChosenTimeScale()); // a replay has its own
    ShowTimeScale(float(Clock::TimeScale()));
    ShowMoves();
}

void DebugView::OnDestroyed() {
    _events.clear();
    Clock::SetTimeScale(1);
}

void DebugView::OnClick(const Field<Handle<Button>>& button, void (DebugView::*action)()) {
    (*button)->Clicked() += Bind(this, action);
}

// ---- The end of the level ----

void DebugView::Win() {
    if (_isBusy || !GameStateListener->IsBeingPlayed()) return;
    _isBusy = true;
    GameController->GameField().InFinalFlow = true;
    GameController->GameField().OnUserAction();
    GameController->SendCommand(QuillEngine::Requests::WinCommand{});
    EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Win});
}

void DebugView::Fail() {
    if (!_isBusy && GameStateListener->IsBeingPlayed()) Tasks().Run(ShowExitWindow());
}

Task<> DebugView::ShowExitWindow() {
    _isBusy = true;
    co_await OpenWindowCommand->ExecuteAndWaitClosed<ExitWindowModel>({.IsMovesSpent = true});
    _isBusy = false;
}

void DebugView::SendLog() {
    if (_isBusy) return;
    const bool isSent =
        CrashReportInit::SendEvent({.Message = Format("M3 Error {0}", AppModel::Level),
                                    .Tags = {{"location", "m3"}},
                                    .Extra = {{"context", ToJson(GameController->GameSessionLogger())}}});
    _logText->SetValue(isSent ? "Sent" : "No consent");
}

// ---- Its course ----

/// A step among falling chips would be lost.
void DebugView::PlayNextMove() {
    if (GameController->IsBoardAtRest())
        GameController->SendCommand(QuillEngine::Requests::NextMoveCommand{});
}

void DebugView::ChangeTimeScale() {
    ChosenTimeScale() = TimeScales[_nextTimeScale];
    _nextTimeScale = (_nextTimeScale + 1) % std::size(TimeScales);
    Clock::SetTimeScale(ChosenTimeScale());
    ShowTimeScale(ChosenTimeScale());
}

void DebugView::ShowTimeScale(float scale) { _timeScaleText->SetValue(Format("Speed {0}", scale)); }

void DebugView::SelectMoves() {
    _selectedMoves = (_selectedMoves + 1) % std::size(MovesCounts);
    _selectedMovesText->SetValue(std::to_string(MovesCounts[_selectedMoves]));
}

void DebugView::SetMoves() {
    GameController->SendCommand(QuillEngine::Requests::SetMovesCommand{MovesCounts[_selectedMoves]});
}

void DebugView::ShowMoves() { _movesText->SetValue(Format("Moves made: {0}", GameStateListener->Moves())); }

// ---- Other levels ----

void DebugView::PreviousLevel() {
    if (AppModel::Level > 1) LoadLevel(AppModel::Level - 1);
}

void DebugView::NextLevel() { LoadLevel(AppModel::Level + 1); }

void DebugView::LoadLevel(int level) {
    const BuildingType building = AppModel::ObjectsType;
    auto initer =
        std::make_shared<Match3Initer>(LevelStart{.Level = level,
                                                  .Building = building,
                                                  .LevelType = LevelInfo->Info().LevelType,
                                                  .AwardsModificator = AwardsModificators->Build(building),
                                                  .WithAdvantage = FreeAmulets->Contains(building)});
    AppScope().Run(LoadSceneCommands->Get<LoadMatch3SceneCommand>()->ExecuteAsync(std::move(initer)));
}

} // namespace Tallow
