/*
 * Looks up the special rewards of levels in the published configuration.
 */
#include "data/economy/SpecialRewardUtils.h"

#include "data/config/DataHolder.h"

namespace Tallow::SpecialRewardUtils {

std::vector<bool> GetPresentsOnLevels(int from, int to) {
    std::vector<bool> presents;
    // Levels 5 to 7 give three entries, the first for level 5; with from above to the list is
    // empty.
    for (int level = from; level <= to; ++level) presents.push_back(GetRewardFromLevel(level).has_value());
    return presents;
}

std::optional<SpecialRewardItem> GetRewardFromLevel(int level) {
    auto config = DataHolder::Instance().TryGetData<SpecialRewardConfig>();
    // A missing configuration throws, while a level without a reward gives an empty result.
    if (!config) throw NotFoundError("Special reward config not found");
    auto found = std::ranges::find(config->Rewards, level, &SpecialRewardItem::Level);
    return found == config->Rewards.end() ? std::nullopt : std::optional(*found);
}

} // namespace Tallow::SpecialRewardUtils
