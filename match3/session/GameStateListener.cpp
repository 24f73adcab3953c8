/*
 * Passes what the board engine tells about a running level on to the goal panel, the statistics
 * and the analytics, and runs the end of the level. OnGameStarted subscribes to the engine and to
 * LevelFinishedEvent, and the subscriptions stay in _events until Dispose. OnLevelFinished then
 * takes one of three ways: giving up pauses the board and synchronizes, a win runs the win
 * sequence inside _ending, and a loss opens the window that offers more moves.
 */
#include "match3/session/GameStateListener.h"

#include "data/progress/AppModel.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "match3/session/win/WinSequence.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

// Win is bound here and not in the header, where WinSequence is only declared; its full type is
// included above.
GameStateListener::GameStateListener() : Win(this) {}

void GameStateListener::OnGameStarted() {
    if (GameplaySettings::IsSoundOn()) Audio->Execute<SetFieldSoundVolumeCommand>(1.f);
    _sceneStartTime = ServerTime::ToUnixTimeSeconds();
    Analytics->InitializeRecorders();
    _events.push_back(GoalsView->OnCounted.Subscribe([this] { Analytics->OnGoalCounted(); }));
    ListenTo(GameController->EventsAggregator());
    _events.push_back(EventsBus::Listen<LevelFinishedEvent>(Bind(this, &GameStateListener::OnLevelFinished)));
}

void GameStateListener::ListenTo(QuillEngine::EventsAggregator& events) {
    using namespace QuillEngine;
    // Each subscription is kept, because the handlers hold `this` and must not be called once this
    // object is gone.
    auto on = [this](auto& event, auto handler) { _events.push_back(event.Subscribe(handler)); };
    on(events.OnDropItemCollected,
       [this](DropItem item) { GoalsView->IterateGoal(GameMode::CollectItem, int(item)); });
    on(events.OnCellCollected, [this](CellType type) { Stats->OnCellCollected(type, CurrentStep()); });
    on(events.OnCellCreated, [this](CellType type) { Stats->OnCellCreated(type); });
    on(events.OnSlotCollected, Bind(this, &GameStateListener::OnSlotCollected));
    on(events.OnColorCollected, [this](SlotColor color) { Stats->OnColoredSlotRemoved(color); });
    on(events.OnMove, Bind(this, &GameStateListener::OnMove));
    on(events.OnAddMove, Bind(this, &GameStateListener::OnAddMove));
    // Only a win is acted on here. A loss waits for OnLevelFinished, since the level may still go
    // on.
    on(events.OnGameResult, [this](GameResult result, int movesLeft) {
        if (result == GameResult::Win) Win->Secure(movesLeft);
    });
    on(events.OnGoals, [this](const std::vector<GoalData>& goals) { GoalsViewDataProvider->Init(goals); });
    on(events.OnBonusSet, [this](BonusType type) { BonusesControl->OnBonusSet(type); });
    on(events.OnBonusUsed, Bind(this, &GameStateListener::OnBonusUsed));
    on(events.OnCombinationCreated, [this](SlotCombinations made) { Stats->OnCreateCombination(made); });
    on(events.OnPickApples, [this] { GoalsView->OnApplesPicked(); });
    on(events.OnHoneyCollected, [this] {
        if (!IsLevelFinished()) Stats->OnHoneyCollected();
    });
    on(events.OnRosesCollected, [this] {
        if (!IsLevelFinished()) Stats->OnRosesCollected();
    });
}

// False until OnPlayerLetIn, and again after OnExit, which clears the flag. A result in the engine
// ends it too, even before LevelFinishedEvent arrives.
bool GameStateListener::IsBeingPlayed() const {
    return _isPlayerIn && !Win->HasBegun() && !GameController->IsDecided();
}

// Needs OnGameStarted first: until then the start time is 0, and the result would be the whole
// Unix time.
int GameStateListener::TimeSinceSceneLoaded() const {
    return ServerTime::ToUnixTimeSeconds() - _sceneStartTime;
}

void GameStateListener::OnSlotCollected(SlotType type, Index2D) {
    if (!IsLevelFinished()) {
        Stats->OnSlotRemoved(type, CurrentStep());
        Analytics->OnChipRemoved(type, CurrentStep());
    }
    // Stands outside the check above, so ice still lowers its goal after the level is won, while
    // the statistics no longer count it.
    if (type == SlotType::Ice) GoalsView->IterateGoal(GameMode::CollectSlot, int(SlotType::Ice));
}

void GameStateListener::OnBonusUsed(BonusType type) {
    Stats->OnUsedBonus(type);
    Analytics->OnBonusUsed(type, CurrentStep());
}

void GameStateListener::OnMove(int movesLeft) {
    GoalsView->OnMove(movesLeft);
    // The statistics hear of the move before the event below is published, because CurrentStep()
    // is read from them.
    Stats->OnMove(movesLeft);
    Analytics->OnMove();
    EventsBus::Publish(OnMoveSpentEvent{CurrentStep()});
}

void GameStateListener::OnAddMove(int count) {
    Stats->OnAddMove(count);
    GoalsView->OnAddMove(count);
}

void GameStateListener::OnLevelFinished(const LevelFinishedEvent& e) {
    // Once the win sequence has begun, further endings are ignored, even an exit, so the sequence
    // can't be started twice.
    if (Win->HasBegun()) return;
    Log().Info("OnLevelFinishedEventAsync");
    GoalsView->Moves().ResetTriggers();
    // Giving up returns before the offers and before OnDecided, so the analytics don't take it for
    // a decided level.
    if (e.FinishType == LevelFinishedEvent::Exit) return OnExit();
    bool isWon = e.FinishType == LevelFinishedEvent::Win;
    if (!isWon && AppModel::ObjectsType != BuildingType::Kitchen)
        Guarded("The offers after a loss",
                [this] { OfferTriggers->CheckStartBundleTriggers(false, AppModel::Level); });
    Analytics->OnDecided();
    // The win is a task that goes on after this call, held by _ending until Dispose clears it. The
    // loss only opens a window.
    isWon ? _ending.Run(Win->Run(e.MovesLeft)) : ShowPurchaseMovesWindow();
}

void GameStateListener::OnExit() {
    _isPlayerIn = false;
    GameController->GameField().Pause(); // what is still falling mustn't decide a level that was given up
    Synchronization->StartSynchronization();
}

void GameStateListener::ShowPurchaseMovesWindow() {
    if (SituationalOffers->IsCanRecalculateValues()) SituationalOffers->CalculateValues();
    // Counts showings, not levels: a level that is lost, continued and lost again adds 2.
    ++UserDataContainer->offers.CountShowPurchased;
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::LevelFail);
    OpenWindowCommand->Execute<PurchaseMovesWindowModel>({});
}

void GameStateListener::Dispose() {
    Win->Dispose();
    Analytics->OnLeft(TimeSinceSceneLoaded());
    _ending.Clear();
    _events.clear();
}

} // namespace Tallow
