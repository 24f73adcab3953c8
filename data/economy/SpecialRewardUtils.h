#pragma once
#include "data/config/packs/SpecialRewardConfig.h"

#include <optional>

/// The present boxes along the levels. The box of a level goes to who wins the level before it.
namespace Tallow::SpecialRewardUtils {

/// Whether there is one, for each level; both ends included.
std::vector<bool> GetPresentsOnLevels(int from, int to);
std::optional<SpecialRewardItem> GetRewardFromLevel(int level);

} // namespace Tallow::SpecialRewardUtils
