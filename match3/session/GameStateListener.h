#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/progress/Match3Progression.h"
#include "match3/session/GameController.h"
#include "match3/session/IOfferTriggers.h"
#include "match3/session/LevelAnalytics.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/LevelStatsProvider.h"
#include "match3/session/bonuses/BonusControls.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

class WinSequence;

/// Hears what the board engine tells, passes it to the panels and the statistics, and runs the end of the
/// level: whatever fails in that, the player gets on.
class GameStateListener : public Trackable, public IDependent {
public:
    GameStateListener();
    void OnGameStarted();
    /// The start is over: the player, or a recorded game, takes the board.
    void OnPlayerLetIn() { _isPlayerIn = true; }
    void Dispose();

    /// From then on until the level is decided or left.
    bool IsBeingPlayed() const;

    /// The level's moves with all that were added.
    int AllMoves() const { return Stats->AllMoves; }
    /// How many moves were made, less those that were bought.
    int CurrentStep() const { return Stats->CurrentStep(); }
    /// How many moves were made.
    int Moves() const { return CurrentStep() + LevelsLogger->PurchasedMoves; }
    /// An int date.
    int StartLevelTime() const { return Stats->StartLevelTime; }
    /// In seconds.
    int TimeSinceSceneLoaded() const;
    /// The level is won: what is removed from now on no longer counts.
    bool IsLevelFinished() const { return Stats->IsLevelFinished; }

private:
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::BonusesControl> BonusesControl{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<LevelStatsProvider> Stats{this};
    Dependency<IGoalsViewDataProvider> GoalsViewDataProvider{this};
    Dependency<WinSequence> Win;
    Dependency<LevelAnalytics> Analytics{this};
    Dependency<Match3LevelsLogger> LevelsLogger{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    Dependency<IOfferTriggers> OfferTriggers{this};
    Dependency<SituationalOfferService> SituationalOffers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void ListenTo(QuillEngine::EventsAggregator& events);
    void OnMove(int movesLeft);
    void OnAddMove(int count);
    void OnSlotCollected(SlotType type, Index2D index);
    void OnBonusUsed(BonusType type);
    void OnLevelFinished(const LevelFinishedEvent& e);
    void OnExit();
    /// The level may yet go on.
    void ShowPurchaseMovesWindow();

    int _sceneStartTime = 0;
    bool _isPlayerIn = false;
    std::vector<Subscription> _events;
    TaskScope _ending;
};

} // namespace Tallow
