#include "match3/session/GameStateListener.h"

#include "framework/events/EventsBus.h"
#include "match3/session/LoadMatch3SceneCommand.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"GameStateListener">;

void GameStateListener::OnGameStarted() {
    _isLevelFinished = false;
    auto& events = GameController->EventsAggregator();
    auto listen = [this](auto& event, auto handler) { _events.push_back(event.Subscribe(handler)); };
    listen(events.OnDropItemCollected,
           [this](QuillEngine::DropItem item) { GoalsView->IterateGoal(GameMode::CollectItem, int(item)); });
    listen(events.OnCellCollected, [this](CellType) { ++_stats.RemovedCells; });
    listen(events.OnSlotCollected, Bind(this, &GameStateListener::OnSlotCollected));
    listen(events.OnMove, Bind(this, &GameStateListener::OnMove));
    listen(events.OnAddMove, [this](int count) {
        _allMoves += count;
        GoalsView->OnAddMove(count);
    });
    listen(events.OnGoals, [this](const std::vector<QuillEngine::GoalData>& goals) { GoalsViewDataProvider->Init(goals); });
    listen(events.OnPickApples, [this] { GoalsView->IterateGoal(GameMode::PickApples, 0); });
    _events.push_back(EventsBus::Listen<LevelFinishedEvent>(Bind(this, &GameStateListener::OnLevelFinished)));
}

void GameStateListener::OnSlotCollected(SlotType type, Index2D) {
    if (!_isLevelFinished) ++_stats.RemovedSlots;
    if (type == SlotType::Ice) GoalsView->IterateGoal(GameMode::CollectSlot, int(SlotType::Ice));
}

void GameStateListener::OnMove(int movesLeft) {
    if (_allMoves == 0) _allMoves = movesLeft; // the first report is the level's total
    GoalsView->OnMove(movesLeft);
    _stats.AttemptMoves = movesLeft;
    _stats.MovesSpent = movesLeft != _allMoves;
}

void GameStateListener::OnLevelFinished(const LevelFinishedEvent& e) {
    // The way on outlives this scene and its services.
    AppScope().Run(EndLevel(e));
}

Task<> GameStateListener::EndLevel(LevelFinishedEvent e) {
    Log().Info("OnLevelFinishedEventAsync");
    GoalsView->Moves().OnLevelFinished();
    GoalsView->Moves().ResetTriggers();
    if (e.FinishType == LevelFinishedEvent::Exit) co_return;

    bool isWon = e.FinishType == LevelFinishedEvent::Win;
    BonusesProvider->Lock();
    _isLevelFinished = isWon;
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(isWon ? AudioClipNames::Match3LevelEnd
                                                                     : AudioClipNames::LevelFail);
    if (isWon)
        (*Progression)->OnLevelCompleted();
    else
        (*Progression)->OnLevelFailed();
    int level = (*Progression)->GetLastLevel();
    co_await Seconds(1.5);
    co_await LoadMatch3SceneCommand().Execute(level, AppModel::ObjectsType);
}

void GameStateListener::Dispose() {
    _events.clear();
    _allMoves = 0;
}

} // namespace Tallow
