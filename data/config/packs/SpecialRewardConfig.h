#pragma once
#include "data/economy/PackageContent.h"

namespace Tallow {

/// The present at a level: given with the award of the level before.
struct SpecialRewardItem {
    int Level = 0;
    std::string BoxIcon;
    std::vector<PackageContent> Content;
};
BOOST_DESCRIBE_STRUCT(SpecialRewardItem, (), (Level, BoxIcon, Content))

/// The present boxes along the levels.
struct SpecialRewardConfig {
    std::vector<SpecialRewardItem> Rewards;
};
BOOST_DESCRIBE_STRUCT(SpecialRewardConfig, (), (Rewards))

} // namespace Tallow
