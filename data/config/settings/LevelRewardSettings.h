#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// What a level seems to give the town.
enum class SpecialContainerType {
    None = 0,
    ExtraCoins = 1,
    Decoration = 2,
    BuildingUpgradeStep = 3,
    BuildingUpgrade = 4,
    BuildingUnlockStep = 5,
    BuildingUnlock = 6,
    AreaUnlockStep = 7,
    AreaUnlock = 8
};
BOOST_DESCRIBE_ENUM(SpecialContainerType, None, ExtraCoins, Decoration, BuildingUpgradeStep, BuildingUpgrade,
                    BuildingUnlockStep, BuildingUnlock, AreaUnlockStep, AreaUnlock)

/// From one level up to, but without, another.
struct RewardDataHelper {
    int MinLevel = 0, MaxLevel = 0;
    SpecialContainerType Type = SpecialContainerType::None;
};
BOOST_DESCRIBE_STRUCT(RewardDataHelper, (), (MinLevel, MaxLevel, Type))

/// What is under construction in the town at which levels: it has to agree with the level events.
struct LevelRewardSettings {
    std::vector<RewardDataHelper> RewardSettings;

    SpecialContainerType GetTypeFromLevel(int level) const {
        for (const RewardDataHelper& reward : RewardSettings)
            if (reward.MinLevel <= level && level < reward.MaxLevel) return reward.Type;
        return SpecialContainerType::None;
    }
};
BOOST_DESCRIBE_STRUCT(LevelRewardSettings, (), (RewardSettings))

} // namespace Tallow
