/*
 * Picks the moment for the rating question from a configured list of levels, with the saved step
 * as the index into it. Reward and Postpone record how the question ended.
 */
#include "data/resources/RateUsDataProvider.h"

#include "data/config/DataHolder.h"

namespace Tallow {

std::shared_ptr<const RateUsConfig> RateUsDataProvider::Config() {
    auto config = DataHolder::Instance().TryGetData<RateUsConfig>();
    if (!config) throw NotFoundError("RateUs config not found!");
    return config;
}

bool RateUsDataProvider::CanShowRateWindow() const {
    const std::vector<int> levels = Config()->ShowLevels;
    const int step = UserData->generalData.RateStep(), level = UserData->playerData.GetLevel();
    Log().Info(Format("CanShowRateWindow RateStep: {0}, Count: {1}, level: {2}", step, levels.size(), level));
    // A step past the end of the list means no more questions. With levels 5 and 12, step 1 asks
    // from level 13 on, not at 12 itself.
    return size_t(step) < levels.size() && levels[size_t(step)] < level;
}

void RateUsDataProvider::Reward() {
    const int gold = GetRewardValue();
    ContentHelper->CountGiftedGold(gold);
    UserData->generalData.SetIsCompelteRateApp(true); // saved with the gold
    Profile->AddGold(gold);
}

void RateUsDataProvider::Postpone(int step) {
    UserData->generalData.SetRateStep(step);
    UserData->generalData.SetIsCompelteRateApp(false);
    // No gold changes here, so nothing else would save the step.
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
