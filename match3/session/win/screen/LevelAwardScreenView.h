#pragma once
#include "match3/session/hud/Match3HudController.h"
#include "match3/session/win/screen/WellDoneScreenContainer.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/awards/RewardLabelContainer.h"

namespace Tallow {

/// The screen that ends a won level. It conducts its parts, and says what a tap does meanwhile; its showing
/// is the whole presentation, after which only the shade is left for the change of scenes to take away.
class LevelAwardScreenView : public BaseAwardScreenView {
public:
    /// The level's coins, before a worker has bettered them.
    void SetData(int goldAdded);

private:
    Task<> ShowingAwaitable() override;

    Task<> Praise();
    Task<> CountCoins();
    Task<> OfferWorker();
    Task<> CollectCoins();
    Task<> GivePresent();
    Task<> AdvanceBuilding();
    Task<> HideRewardUi();

    Dependency<Match3HudController> HudController{this};
    Field<Handle<WellDoneScreenContainer>> _wellDone{this, "WellDoneContainer"};
    Field<Handle<SpecialRewardContainer>> _special{this, "SpecialRewardContainer"};
    Field<Handle<WellDoneWritingContainer>> _writing{this, "WritingContainer"};
    Field<Handle<RewardLabelContainer>> _rewardLabel{this, "RewardLabelContainer"};
};

} // namespace Tallow
