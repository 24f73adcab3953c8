#pragma once
#include "data/config/packs/AchievementsConfig.h"

namespace Tallow {

/// The designers' achievements, of the newest pack.
class AchievementsDataContainer {
public:
    /// In the order of their kinds.
    const std::vector<AchievementData>& Achievements();
    /// An empty one for an unknown id.
    const AchievementData& Get(int achievementId);

private:
    std::shared_ptr<const AchievementsConfig> _pack;
    std::vector<AchievementData> _achievements;
};

namespace AchievementsUtils {
/// The highest stage whose threshold is reached, or -1.
int StepsDone(int progress, const std::vector<int>& thresholds);
/// From 0 to 1: the way from nothing to the stage after those that are done.
float LocalProgress(int progress, const std::vector<int>& thresholds, int doneSteps);
} // namespace AchievementsUtils

} // namespace Tallow
