#include "platform/core/Files.h"
#include "tests/engine/rules/RandomLevels.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

TEST(AuthoredLevels, CanBePlayedToTheirEnd) {
    const char* given = getenv("GAMES");
    int games = given ? atoi(given) : 2, levels = 0;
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

} // namespace
} // namespace Tallow::QuillEngine
