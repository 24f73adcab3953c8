#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "match3/session/GameAchievementsLogger.h"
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
/// meanwhile, the win is booked exactly once; after a failure the player still gets home.
class WinSequence : public IDependent {
public:
    /// Ends when the change of scenes has begun.
    Task<> Run(int movesLeft);
    bool HasBegun() const { return _level > 0; }
    /// The scene ends: a win that has begun is booked now, if it isn't yet.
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
    void Book();
    void PayCoins();
    /// The extra coins and the present, unless the award screen has come so far.
    void GrantGifts();
    /// The savings box and the coupon book.
    void FillOffers();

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
    Dependency<CashVaultProvider> Vault{this};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IDataSynchronizationService> Synchronization{this};

    // Its own copies: another level may be announced before this scene ends.
    int _level = 0;
    BuildingType _building = BuildingType::None;
    bool _isOwed = false;
};

} // namespace Tallow
