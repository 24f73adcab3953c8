/*
 * Plays the level files under assets/levels with random and with chosen moves, and checks what
 * they hold. FindMaps lists the files, and the tests that play read each into a QuillConfig, set
 * its seed and run a Game until it has a result. Hunt goes round from a gift to the AutoPlayer's
 * choice to the move, and stops as soon as a goal can't be reached. The last two tests look at the
 * start board or the tile map alone. The folder is relative, so the tests have to run from the
 * directory that holds assets.
 */
#include "engine/rules/AutoPlayer.h"
#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "platform/core/Files.h"
#include "tests/engine/rules/RandomLevels.h"
#include "tests/engine/rules/Supply.h"

#include <filesystem>
#include <gtest/gtest.h>

/// The game's own levels. `GAMES=500` plays each as often, and a filter for its number one of them alone.
namespace Tallow::QuillEngine {
namespace {

std::string NameOf(const std::filesystem::path& map) { return map.stem(); }
/// The maps whose names hold this.
std::vector<std::string> FindMaps(std::string_view part) {
    // An empty part is found in every name, so FindMaps("") gives all maps. The iterator promises
    // no order, hence the sort. It compares text, so level_10 comes before level_2 in the same
    // folder.
    std::vector<std::string> maps;
    for (auto& file : std::filesystem::recursive_directory_iterator("assets/levels"))
        if (file.path().extension() == ".level" && NameOf(file.path()).find(part) != std::string::npos)
            maps.push_back(file.path());
    std::ranges::sort(maps);
    return maps;
}
int GetGames(int otherwise) { return getenv("GAMES") ? ParseInt(getenv("GAMES")) : otherwise; }

TEST(AuthoredLevels, CanBePlayedToTheirEnd) {
    const auto maps = FindMaps("");
    for (auto& map : maps) {
        auto level = ReadLevelText(Files::Read(map).value());
        for (int seed = 1; seed <= GetGames(1); ++seed) {
            SCOPED_TRACE(Format("{0}, seed {1}", NameOf(map), seed));
            // The seed has to be set before the Game is built from the level. The same number
            // drives the random moves, so the seed in the trace is enough to play a failed game
            // again.
            level.Seed = seed;
            Game game(level);
            Random random{std::uint64_t(seed)};
            ASSERT_EQ(FindFault(game), "") << game.Chips();
            // The board is checked before the first move and after each one, so a fault shows up
            // at the move that brought it on. A failed ASSERT leaves the whole test, and the maps
            // after it aren't played.
            while (!game.engine.State().contexts.game.hasGameResult()) {
                ASSERT_TRUE(PlayRandomMove(game, random)) << "No move\n" << game.Chips();
                ASSERT_EQ(FindFault(game), "") << game.Chips();
            }
        }
    }
    EXPECT_FALSE(maps.empty());
}

/// Now and then he uses a bonus of the level, or is given a booster or the meter's rainbow.
void TakeGift(Game& game, Random& random) {
    constexpr SlotType Boosters[] = {SlotType::Petard, SlotType::Bomb, SlotType::Dynamite, SlotType::Barrel,
                                     SlotType::Rainbow};
    const auto& board = game.Board();
    const BonusType bonuses[] = {BonusType(board.config.Metadata.BuildingType), BonusType::Hammer,
                                 BonusType::Sledgehammer};
    const BonusType bonus = bonuses[random.Next(3)];
    // Three outcomes of twelve do something, so about one call in four. A bonus that highlights no
    // target is passed over.
    switch (random.Next(12)) {
    case 0:
        if (auto targets = GetBonus(bonus)->Highlight(board); !targets.empty())
            game.Use(bonus, targets[size_t(random.Next(int(targets.size())))]);
        return;
    case 1: return game.Send(Requests::SetBoostersCommand{{{Boosters[random.Next(5)], {}}}, {}});
    case 2: return game.Send(Requests::ThrowRainbowCommand{});
    }
}

/// Plays a level to its end. Tells which goal got out of reach on the way, if any did.
std::string Hunt(QuillConfig level, int seed, AutoPlayer::Skill skill) {
    // The level is a copy, so the seed stays within this game. An empty return says only that no
    // goal was seen to be lost: the game may have been won or not, or have stopped for want of a
    // move.
    level.Seed = seed;
    Game game(level);
    AutoPlayer player(game.Board(), skill, seed);
    Random random{std::uint64_t(seed)};
    // Odd seeds play with the advantage and even ones without, so the default of two games covers
    // both.
    if (seed % 2) // a building's advantage has its number
        game.Send(Requests::ApplyAdvantageCommand{AdvantageType(level.Metadata.BuildingType)});
    while (!game.Result()) {
        if (std::string lost = FindLostGoal(game.Board()); !lost.empty())
            return Format("seed {0}, {1} player, {2} moves left: ", seed,
                          skill == AutoPlayer::Skill::Casual ? "casual" : "attentive", game.Moves()) +
                   lost + game.Chips();
        TakeGift(game, random);
        // The gift may have ended the game, so the result is asked for again before the player
        // chooses.
        auto move = game.Result() ? std::nullopt : player.Choose();
        if (!move) break; // it is decided, or no shuffle has helped
        game.Play(*move);
        game.engine.Commands().Reset();
    }
    return "";
}

/// A level of the story or the kitchen, played as well and as badly as people do.
struct AuthoredLevel : testing::TestWithParam<std::string> {};

TEST_P(AuthoredLevel, CanBeWonToItsLastMove) {
    const auto level = ReadLevelText(Files::Read(GetParam()).value());
    const int games = GetGames(2);
    std::vector<std::string> lost;
    for (int seed = 1; seed <= games; ++seed)
        for (auto skill : {AutoPlayer::Skill::Attentive, AutoPlayer::Skill::Casual})
            if (std::string goal = Hunt(level, seed, skill); !goal.empty()) lost.push_back(goal);
    // Both skills play each seed, so GAMES=500 means 1000 games for a level. The message is put
    // together only when the check fails, and then lost has a first entry.
    EXPECT_EQ(lost.size(), 0u) << "of " << 2 * games << " games; the first:\n" << lost.front();
}
// The file names become test names, so they may hold only letters, digits and underscores, and no
// two may be alike, even in different folders.
INSTANTIATE_TEST_SUITE_P(, AuthoredLevel, testing::ValuesIn(FindMaps("level_")),
                         [](auto& map) { return NameOf(map.param); });

/// The town's maps by their numbers.
std::map<int, std::string> TownMaps() {
    // FindMaps accepts "level_" anywhere in a name, so the start is checked before its six
    // characters are cut off: level_12 gives 12. Keyed by number, level_2 now comes before
    // level_10, and a number found twice keeps the map read last.
    std::map<int, std::string> maps;
    for (auto& map : FindMaps("level_"))
        if (const std::string name = NameOf(map); name.starts_with("level_"))
            maps[ParseInt(name.substr(6))] = Files::Read(map).value();
    return maps;
}

TEST(AuthoredLevels, HoldSomethingForTheirBonusAndTheirAdvantage) {
    // From level BonusFrom on there must be a target for the building's bonus, from AmuletFrom on
    // also a cell with Cleared. A Basket level 6 passes with a target alone, level 7 needs Grass
    // as well.
    struct Building {
        int BonusFrom, AmuletFrom;
        CellType Cleared;
    };
    // Beehive names no type to clear. With this as its limit, the second check passes for each
    // level numbered below 1000.
    constexpr int Never = 1000;
    const std::map<BonusType, Building> buildings = {
        {BonusType::Basket, {5, 7, CellType::Grass}},   {BonusType::Rooster, {11, 15, CellType::Rope}},
        {BonusType::Broom, {18, 25, CellType::Straw}},  {BonusType::Tractor, {30, 42, CellType::Mouse}},
        {BonusType::Racoon, {45, 52, CellType::Liana}}, {BonusType::Beehive, {60, Never}}};
    for (const auto& [number, map] : TownMaps()) {
        const Game game(map);
        const auto bonus = BonusType(game.Board().config.Metadata.BuildingType);
        // A building that has no row in the table makes this throw, so a new one needs its row
        // here first.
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
        // An outline that is already known keeps its number, so first is the lowest level with
        // this shape. If levels 4 and 9 are alike, 9 gets 4 back and fails.
        const int first = outlines.emplace(outline, number).first->second;
        EXPECT_EQ(first, number) << Format("level_{0}.level has the shape of level_{1}", number, first);
    }
}

} // namespace
} // namespace Tallow::QuillEngine
