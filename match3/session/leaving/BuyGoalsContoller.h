#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/GameController.h"
#include "match3/session/LevelStatsProvider.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/session/tutorial/TutorialController.h"

namespace Tallow {

/// Sells what lets a lost level go on. Each loss in one attempt offers the next step of a ladder; after the
/// last comes the first again.
class BuyGoalsContoller : public IDependent {
public:
    BuyGoalsContoller();

    /// From 1.
    int StepNumber();
    const MovedStep& Step() { return _config->PurchasedMoves.GetContent(StepNumber()); }
    /// The caller has seen to it that the player can pay.
    void Buy();

private:
    void PutChips(const MovedStep& step);
    void AddMoves(int count);
    void Pay(int price);

    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<LevelStatsProvider> Stats{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Match3LevelsLogger> Levels{this};
    Dependency<IDataSynchronizationService> Synchronization{this};

    std::shared_ptr<const PaymentConfig> _config;
};

} // namespace Tallow
