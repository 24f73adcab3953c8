/*
 * Describes achievements as plain data: what counts towards one, how much each stage asks for and
 * what it gives. An `AchievementsConfig` holds the achievements, and each of them holds its own
 * conditions and rewards. The Boost.Describe lists make the fields and enumerators visible by name
 * to generic code.
 */
#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "data/economy/PackageContent.h"

namespace Tallow {

enum class ConditionType {
    Building = 0,
    WinLevel = 1,
    DestroyItem = 2,
    DestroySpecialItem = 3,
    UseBonus = 4,
    GoalForTheLevel = 5,
    Retention = 6,
    SpendMoney = 7,
    FailLevel = 8,
    LastMove = 9,
    WithoutSpendLives = 10,
    OrderBonus = 11,
    CollectCombination = 12
};
// Boost.Describe knows only the enumerators listed here, so a new one has to be added in both
// places.
BOOST_DESCRIBE_ENUM(ConditionType, Building, WinLevel, DestroyItem, DestroySpecialItem, UseBonus,
                    GoalForTheLevel, Retention, SpendMoney, FailLevel, LastMove, WithoutSpendLives,
                    OrderBonus, CollectCombination)

/// One condition; each type reads only the fields that it needs.
struct ConditionalData {
    // The defaults are mostly real values, such as `Basket` or `Red`, so a field that was left out
    // looks the same as one set to that value.
    ConditionType Type = ConditionType::Building;
    // The type is qualified because the field has the same name and hides it inside the struct.
    Tallow::BonusType BonusType = Tallow::BonusType::Basket;
    QuillEngine::GameMode GameMode = QuillEngine::GameMode::CollectCell;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    Tallow::SlotType SlotType = Tallow::SlotType::Ordinary;
    Tallow::SlotColor SlotColor = Tallow::SlotColor::Red;
    Tallow::CellType CellType = Tallow::CellType::Empty;
    QuillEngine::SlotCombinations Combination = QuillEngine::SlotCombinations::None;
};
BOOST_DESCRIBE_STRUCT(ConditionalData, (),
                      (Type, BonusType, GameMode, BuildingType, SlotType, SlotColor, CellType, Combination))

struct AchievementData {
    int Id = 0;
    std::vector<int> StageValues; // the progress that each stage asks for
    std::string IconTemplate, Title, Description;
    Tallow::ConditionType ConditionType = Tallow::ConditionType::Building; // sorts the list
    std::vector<ConditionalData> Conditionals;
    // Runs parallel to `StageValues`: with values 5 and 20, the first inner list belongs to 5 and
    // the second to 20. Nothing here checks that the lengths agree.
    std::vector<std::vector<PackageContent>> Reward; // of each stage
    bool IsResetableProgress = false;
};
BOOST_DESCRIBE_STRUCT(AchievementData, (),
                      (Id, StageValues, IconTemplate, Title, Description, ConditionType, Conditionals, Reward,
                       IsResetableProgress))

/// All achievements, each with its stages.
struct AchievementsConfig {
    // Its described name is the field's own, so renaming the field changes that name too.
    std::vector<AchievementData> data;
};
BOOST_DESCRIBE_STRUCT(AchievementsConfig, (), (data))

} // namespace Tallow
