#pragma once
#include "data/economy/PaymentConfig.h"
#include "engine/model/Index2D.h"

/// What a level gives and unlocks, one record a pack.
namespace Tallow {

/// The coins of a won level. Bounds are included but for `MaxExtra`.
struct LevelAwardData {
    int MinCount = 0, MaxCount = 0;
    int ExplosionToGoldRatio = 0;             // coins for each special chip of the final blast
    int MaxExtra = 0, MinExtra = 0;           // of the present after some levels
    int ExploMinCount = 0, ExploMaxCount = 0; // for a player who skips the blast, and for the moves left then
    int BlastMinCount = 0, BlastMaxCount = 0;
};
BOOST_DESCRIBE_STRUCT(LevelAwardData, (),
                      (MinCount, MaxCount, ExplosionToGoldRatio, MaxExtra, MinExtra, ExploMinCount,
                       ExploMaxCount, BlastMinCount, BlastMaxCount))

/// The moves left of a won level become special chips, of the two types in turn.
struct FinalBlastData {
    int MoveToBoosterRatio = 0;
    SlotType EvenType = SlotType::Ordinary, OddType = SlotType::Ordinary;
};
BOOST_DESCRIBE_STRUCT(FinalBlastData, (), (MoveToBoosterRatio, EvenType, OddType))

enum class AwardsModificatorType { Empty = 0, Summ = 1, Multiply = 2 };
BOOST_DESCRIBE_ENUM(AwardsModificatorType, Empty, Summ, Multiply)

/// How a hired worker of a support building betters the coins of a level; `Data` is the number.
struct AwardsModificatorData {
    AwardsModificatorType Type = AwardsModificatorType::Empty;
    std::string Data;
};
BOOST_DESCRIBE_STRUCT(AwardsModificatorData, (), (Type, Data))

/// By the support building's name, at the place of its level.
using SupportBuildingsModificatorsConfig = OrderedMap<std::string, std::vector<AwardsModificatorData>>;

/// The present at a level: given with the award of the level before.
struct SpecialRewardItem {
    int Level = 0;
    std::string BoxIcon;
    std::vector<PackageContent> Content;
};
BOOST_DESCRIBE_STRUCT(SpecialRewardItem, (), (Level, BoxIcon, Content))

struct SpecialRewardConfig {
    std::vector<SpecialRewardItem> Rewards;
};
BOOST_DESCRIBE_STRUCT(SpecialRewardConfig, (), (Rewards))

/// The level at which a building's bonus can be used.
using UnlockingBonusesConfig = OrderedMap<BuildingType, int>;

/// The first level with a booster package, and the cells on which its chips stand then.
struct UnlockedBoostersPosition {
    int Level = 0;
    std::vector<QuillEngine::Index2D> Indexes;
};
BOOST_DESCRIBE_STRUCT(UnlockedBoostersPosition, (), (Level, Indexes))

struct UnlockedBoostersLevels {
    OrderedMap<PackageType, UnlockedBoostersPosition> Container;

    bool IsLocked(PackageType type, int level) const { return level < Container.at(type).Level; }
};
BOOST_DESCRIBE_STRUCT(UnlockedBoostersLevels, (), (Container))

/// On some levels the rainbow meter fills faster.
struct AutoRainbowData {
    int FromLevel = 0, ToLevel = 0; // both included
    float Bonus = 0;
};
BOOST_DESCRIBE_STRUCT(AutoRainbowData, (), (FromLevel, ToLevel, Bonus))

/// The rainbow meter: what each blast adds, and how much fills it.
struct RainbowData {
    OrderedMap<QuillEngine::RemoveSources, int> BonusesData;
    float Total = 0, FillingTime = 0, Bonus = 0;
    AutoRainbowData Auto;
};
BOOST_DESCRIBE_STRUCT(RainbowData, (), (BonusesData, Total, FillingTime, Bonus, Auto))

} // namespace Tallow
