#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/state/UserDataContainer.h"
#include "data/town/WorkersContainer.h"
#include "town/account/SocialService.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/windows/start/LevelRewardContainers.h"

/// The level events that make the town ready for the next level.
namespace Tallow {

/// "Hard/Mill": tells the town how hard the level is and whose it is, as soon as the queue is built.
/// In its turn it lets the player settle which town is his, if a sign-in or the cloud copy has left that
/// open.
class OnLevelOpenedLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    Task<> SettleConflict(SynchronizationResult conflict);
    Task<> FinishBind(SignInPlatform platform);
    /// Those hired for good, those of the level's building whom the player has met, and of the others those
    /// who still have an order.
    void WakeWorkers(BuildingType building);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<Tallow::SelectProfileCommand> SelectProfileCommand{this};
    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<WorkersContainer> Workers{this};
};

/// "NewDecoration": tells what the level promises.
class LevelDetailsEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;

    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<LevelRewardContainerBuilder> Rewards{this};
    LevelWindowContentType _contentType{};
};

/// Gives the player HUD and town back while the queue goes on.
class UnlockInterfaceLevelEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;
};

/// Lets the level's task pop up, and doesn't wait for it.
class ShowLevelTaskEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;
};

/// "3/start": reports a step of the tutorial.
class SendTutorAnalyticsEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override { co_return Analytics->LogTutorialEvent(_step, _reason); }

    Dependency<AllAnalytics> Analytics{this};
    int _step = 0;
    std::string _reason;
};

} // namespace Tallow
