#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/IOfferTriggers.h"
#include "match3/session/LevelAnalytics.h"
#include "match3/session/M3GameDetails.h"
#include "match3/session/hud/SettingsPanel.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "match3/session/screens/WinnersEventScreens.h"
#include "match3/session/start/LevelReward.h"
#include "match3/session/win/CashVaultScreen.h"
#include "match3/session/win/FinalController.h"
#include "match3/session/win/Match3EndScreen.h"
#include "toolkit/audio/AudioCommands.h"
#include "ui/awards/AwardScreenViewFactory.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/CloseWindowCommand.h"

namespace Tallow {

/// A won level, from its last move to the town. Whatever fails on the way, and also when the game is closed
/// or killed meanwhile, the win is booked exactly once; after a failure the player still gets home.
class WinSequence : public IDependent {
public:
    /// With the last move. What the show can't change is booked now, and the rest promised: if the game ends
    /// before the show does, the next start pays it. Does nothing when called again.
    void Secure(int movesLeft);
    /// The show. It ends when the change of scenes has begun.
    Task<> Run(int movesLeft);
    bool HasBegun() const { return _hasBegun; }
    /// The scene ends: a win is booked now, if it isn't yet.
    void Dispose() { Book(); }

private:
    // What the player sees
    void ClearTheStage();
    Task<> ShowMedal();
    Task<> BlastTheBoard();
    Task<> ShowVault();
    Task<> ShowAward();
    void GoHome();

    // What he keeps
    /// For the achievements, with each coin of the show, so that a kill takes none that he has seen. What the
    /// level itself has removed counts with the last move.
    void CountBlasts();
    /// As much as a skipped show pays.
    void PromiseWinnings(int movesLeft);
    void Book();

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<ICloseWindowCommand> CloseWindowCommand{this};
    Dependency<Tallow::SettingsPanel> SettingsPanel{this};
    Dependency<Match3EndScreen> EndScreen{this};
    Dependency<WinnersEventProvider> WinnersEvent{this};
    Dependency<Match3WinnersEventFinishScreenView> MedalScreen{this};
    Dependency<FinalController> Final{this};
    Dependency<CashVaultScreen> VaultScreen{this};
    Dependency<AwardScreenViewFactory> AwardScreens{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> SceneIniters{this};

    Dependency<Match3AwardsApplyer> Award{this};
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
    Dependency<LevelRewardGetter> LevelRewards{this};
    Dependency<LevelStatsProvider> Stats{this};
    Dependency<GameAchievementsLogger> Achievements{this};
    Dependency<LevelAnalytics> Analytics{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<SituationalOfferService> SituationalOffers{this};
    Dependency<IOfferTriggers> OfferTriggers{this};
    Dependency<LevelWinnings> Winnings{this};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IDataSynchronizationService> Synchronization{this};

    // Its own copies: another level may be announced before this scene ends.
    int _level = 0;
    BuildingType _building = BuildingType::None;
    bool _isOwed = false, _hasBegun = false;
};

} // namespace Tallow
