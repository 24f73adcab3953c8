#include "tests/engine/rules/RandomLevels.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

TEST(Turn, RandomLevelsComeToAnEnd) {
    const char* given = getenv("LEVELS");
    int count = given ? atoi(given) : 100, first = getenv("FIRST") ? atoi(getenv("FIRST")) : 0;
    int won = 0, lost = 0, stuck = 0, moves = 0, slowest = 0;
    for (int seed = first; seed < first + count; ++seed) {
        auto level = MakeRandomLevel(seed, false);
        Game game(level);
        Random random(std::uint64_t(seed) + 1);
        auto show = [&] {
            return "level " + std::to_string(seed) + "\n" + WriteLevelText(level) + game.Chips();
        };
        ASSERT_EQ(FindFault(game), "") << show();
        while (!game.engine.State().contexts.game.hasGameResult()) {
            std::string before = game.Chips();
            int updates = game.updates;
            if (!PlayRandomMove(game, random)) {
                ++stuck;
                break;
            }
            ++moves;
            slowest = std::max(slowest, game.updates - updates);
            ASSERT_EQ(FindFault(game), "") << show() << "\nbefore\n" << before;
        }
        auto& state = game.engine.State().contexts.game;
        if (state.hasGameResult()) ++(state.gameResult() == GameResult::Win ? won : lost);
    }
    std::cout << won << " won, " << lost << " lost, " << stuck << " stuck, " << moves << " moves, at most "
              << slowest << " updates\n";
}

} // namespace
} // namespace Tallow::QuillEngine
