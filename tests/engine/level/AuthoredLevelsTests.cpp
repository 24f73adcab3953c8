#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "platform/core/Files.h"
#include "tests/engine/rules/RandomLevels.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

TEST(AuthoredLevels, CanBePlayedToTheirEnd) {
    const char* given = getenv("GAMES");
    int games = given ? atoi(given) : 1, levels = 0;
    for (auto& file : std::filesystem::recursive_directory_iterator("assets/levels")) {
        if (file.path().extension() != ".level") continue;
        ++levels;
        auto level = ReadLevelText(Files::Read(file.path()).value());
        for (int seed = 1; seed <= games; ++seed) {
            SCOPED_TRACE(Format("{0}, seed {1}", file.path().stem().string(), seed));
            level.Seed = seed;
            Game game(level);
            Random random{std::uint64_t(seed)};
            ASSERT_EQ(FindFault(game), "") << game.Chips();
            while (!game.engine.State().contexts.game.hasGameResult()) {
                ASSERT_TRUE(PlayRandomMove(game, random)) << "No move\n" << game.Chips();
                ASSERT_EQ(FindFault(game), "") << game.Chips();
            }
        }
    }
    EXPECT_GT(levels, 0);
}

/// The town's maps by their numbers.
std::map<int, std::string> TownMaps() {
    std::map<int, std::string> maps;
    for (auto& file : std::filesystem::recursive_directory_iterator("assets/levels"))
        if (const std::string name = file.path().stem(); name.starts_with("level_"))
            maps[ParseInt(name.substr(6))] = Files::Read(file.path()).value();
    return maps;
}

TEST(AuthoredLevels, HoldSomethingForTheirBonusAndTheirAdvantage) {
    struct Building {
        int BonusFrom, AmuletFrom;
        CellType Cleared;
    };
    constexpr int Never = 1000;
    const std::map<BonusType, Building> buildings = {
        {BonusType::Basket, {5, 7, CellType::Grass}},   {BonusType::Rooster, {11, 15, CellType::Rope}},
        {BonusType::Broom, {18, 25, CellType::Straw}},  {BonusType::Tractor, {30, 42, CellType::Mouse}},
        {BonusType::Racoon, {45, 52, CellType::Liana}}, {BonusType::Beehive, {60, Never}}};
    for (const auto& [number, map] : TownMaps()) {
        const Game game(map);
        const auto bonus = BonusType(game.Board().config.Metadata.BuildingType);
        const Building& building = buildings.at(bonus);
        const bool hasCleared = std::ranges::any_of(
            game.Board().cells, [&](auto* cell) { return HasChildWithType(*cell, building.Cleared); });
        EXPECT_TRUE(number < building.BonusFrom || !GetBonus(bonus)->Highlight(game.Board()).empty())
            << Format("level_{0}.level offers the {1}, but has nothing for it to take", number,
                      EnumName(bonus));
        EXPECT_TRUE(number < building.AmuletFrom || hasCleared)
            << Format("level_{0}.level needs {1} on some cells: the helper of its building clears that",
                      number, EnumName(building.Cleared));
    }
}

TEST(AuthoredLevels, EachHasAnOutlineOfItsOwn) {
    std::map<std::string, int> outlines;
    for (const auto& [number, map] : TownMaps()) {
        std::string outline;
        for (auto tile : ReadLevelText(map).Metadata.TileMap) outline += tile ? '.' : '_';
        const int first = outlines.emplace(outline, number).first->second;
        EXPECT_EQ(first, number) << Format("level_{0}.level has the shape of level_{1}", number, first);
    }
}

} // namespace
} // namespace Tallow::QuillEngine
