// tune GAMES LEVEL...: an attentive and a casual player play each level map that often. Prints the share of
// games that they win, the moves left then, and what is missing in the others.
#include "engine/rules/AutoPlayer.h"
#include "platform/core/Files.h"
#include "tests/engine/rules/Game.h"

#include <filesystem>
#include <iostream>

using namespace Tallow;
using namespace Tallow::QuillEngine;

namespace {

/// Plays the games of one player and prints their outcome.
void Measure(QuillConfig level, int games, bool isCasual) {
    int won = 0, movesLeft = 0, stuck = 0;
    std::map<std::string, int> missing;
    for (int seed = 1; seed <= games; ++seed) {
        level.Seed = seed;
        Game game(level);
        auto& board = game.engine.State();
        AutoPlayer player(board, isCasual, seed);
        while (!board.contexts.game.hasGameResult()) {
            auto move = player.Choose();
            if (!move) break;
            game.Play(*move);
            game.engine.Commands().Reset();
        }
        if (!board.contexts.game.hasGameResult()) ++stuck;
        if (board.goals.IsEmpty()) ++won, movesLeft += game.Moves();
        for (auto* goal : board.goals)
            missing[GoalTargetName(goal->goalType(), goal->goalTarget())] +=
                goal->goalCount() - goal->goalCollected();
    }
    std::cout << Format("  {0}: {1} % won", isCasual ? "casual" : "attentive", won * 100 / games);
    if (won)
        std::cout << Format(", {0:F1} of {1} moves left", double(movesLeft) / won, level.Metadata.MoveLimit);
    if (stuck) std::cout << Format("; {0} without a move", stuck);
    for (auto& [goal, count] : missing)
        std::cout << Format("; {0:F1} {1} missing", double(count) / (games - won), goal);
    std::cout << std::endl;
}

} // namespace

int main(int count, char** arguments) {
    int games = count < 3 ? 0 : std::atoi(arguments[1]);
    if (games < 1) return std::cerr << "tune GAMES LEVEL...\n", 2;
    try {
        for (int i = 2; i < count; ++i) {
            std::cout << std::filesystem::path(arguments[i]).stem().string() << std::endl;
            auto text = Files::Read(arguments[i]);
            if (!text) throw NotFoundError("There is no such file");
            for (bool isCasual : {false, true}) Measure(ReadLevelText(*text), games, isCasual);
        }
    } catch (const Exception& error) {
        return std::cerr << error.Message() << '\n', 1;
    }
}
