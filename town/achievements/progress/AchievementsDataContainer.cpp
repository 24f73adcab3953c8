/*
 * Keeps a sorted copy of the achievements config and does the threshold sums. The copy is replaced
 * when DataHolder hands out another pack, so a reference from Achievements or Get must not be kept
 * across that. With thresholds 10, 20 and 50, a progress of 25 gives stage 1 and, for 2 stages
 * done, a local progress of 25 / 50.
 */
#include "town/achievements/progress/AchievementsDataContainer.h"

#include "data/config/DataHolder.h"

namespace Tallow {

const std::vector<AchievementData>& AchievementsDataContainer::Achievements() {
    if (auto pack = DataHolder::Instance().TryGetData<AchievementsConfig>(); pack != _pack) {
        _pack = std::move(pack);
        _achievements = _pack->data;
        // Stable, so that achievements of one kind keep the pack's order.
        std::ranges::stable_sort(_achievements, {}, &AchievementData::ConditionType);
    }
    return _achievements;
}

const AchievementData& AchievementsDataContainer::Get(int achievementId) {
    static const AchievementData none;
    const auto found = std::ranges::find(Achievements(), achievementId, &AchievementData::Id);
    return found != Achievements().end() ? *found : none;
}

int AchievementsUtils::StepsDone(int progress, const std::vector<int>& thresholds) {
    int stage = int(thresholds.size()) - 1;
    while (stage >= 0 && progress < thresholds[size_t(stage)]) --stage;
    return stage;
}

float AchievementsUtils::LocalProgress(int progress, const std::vector<int>& thresholds, int doneSteps) {
    const auto next = size_t(std::max(doneSteps, 0));
    // Full past the last stage, and for a threshold that the division below couldn't use.
    if (next >= thresholds.size() || thresholds[next] <= 0) return 1;
    return float(std::clamp(progress, 0, thresholds[next])) / float(thresholds[next]);
}

} // namespace Tallow
