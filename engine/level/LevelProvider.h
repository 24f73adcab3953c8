#pragma once
#include "engine/QuillConfig.h"

#include <span>

namespace Tallow::QuillEngine {

/// Reads a level file: scrambled JSON. Levels can be downloaded, so everything that the board would trip over
/// is checked: a damaged file is a `FormatError` that names the field and the cell. The bytes stay as they
/// are.
LevelMetadata GetLevelMetadata(std::span<const std::uint8_t> bytes, const QuillSettings& settings);
/// Checks a level and builds its `CellsMap`; `GetLevelMetadata` has done so.
void BuildCellsMap(LevelMetadata& level, const QuillSettings& settings);
/// The bytes of a level file. What was not given is left out.
std::vector<std::uint8_t> WriteLevel(const LevelMetadata& level);

/// The kinds of goals, each with its list in the level.
struct GoalList {
    GameMode kind;
    const char* name;
    std::vector<ItemMetadata> LevelMetadata::* items;
};
inline constexpr GoalList GoalLists[] = {
    {GameMode::CollectColor, "ColorsToCollect", &LevelMetadata::ColorsToCollect},
    {GameMode::CollectCell, "CellsToCollect", &LevelMetadata::CellsToCollect},
    {GameMode::CollectItem, "ItemsToCollect", &LevelMetadata::ItemsToCollect},
    {GameMode::CollectSlot, "SlotsToCollect", &LevelMetadata::SlotsToCollect},
    {GameMode::FillField, "FillField", &LevelMetadata::FillField},
    {GameMode::PickApples, "PickApples", &LevelMetadata::PickApples},
    {GameMode::CollectHoney, "CollectHoney", &LevelMetadata::CollectHoney},
    {GameMode::CollectRoses, "CollectRoses", &LevelMetadata::CollectRoses},
};

/// One of the things to collect in a level.
struct LevelGoal {
    GameMode Kind{};
    ItemMetadata Item;
    /// Whether the item names something that the board has; others make no goal.
    bool IsValid = false;
};
/// The goals of a level, in the order of their kinds.
std::vector<LevelGoal> GetGoals(const LevelMetadata& level);

} // namespace Tallow::QuillEngine
