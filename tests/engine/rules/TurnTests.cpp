#include "engine/rules/AutoPlayer.h"
#include "engine/session/Replay.h"
#include "platform/core/Text.h"
#include "tests/engine/rules/RandomLevels.h"
#include "tests/engine/rules/Screen.h"

#include <gmock/gmock.h>

/// Whole levels, drawn and played at random. `LEVELS=1 FIRST=n` plays the one that failed.
namespace Tallow::QuillEngine {
namespace {

using namespace testing;

/// Mostly a legal move; now and then a hammer, a thrown rainbow or a swipe at a guess. False when there is no
/// move.
bool PlayAnything(Game& game, Random& random) {
    auto& board = game.Board();
    if (!IsCombinationsExists(board)) return false;
    Index2D place{random.Next(board.Cols()), random.Next(board.Rows())};
    int before = game.Moves();
    // The log doesn't tell in which order bonuses, thrown rainbows and idle swipes came between two moves.
    switch (board.log.Bonuses.contains(before) ? -1 : random.Next(20)) {
    case 0: game.Use(random.Next(2) ? BonusType::Hammer : BonusType::Sledgehammer, place); return true;
    case 1: game.Send(Requests::ThrowRainbowCommand{}); break;
    case 2: game.Swipe(place, Around(place)[size_t(random.Next(4))]); break;
    }
    if (game.Moves() != before || game.Result())
        return true; // the rainbow may take the last that was missing
    bool hasMoved = PlayRandomMove(game, random);
    EXPECT_EQ(game.Moves(), before - hasMoved) << "a legal move costs one";
    return hasMoved;
}

/// The level and the board, for the message of a failed test.
std::string Show(const QuillConfig& level, const Game& game) {
    return Format("level {0}, {1} moves left\n", int(*level.Seed), game.Moves()) + WriteLevelText(level) +
           game.Chips();
}

TEST(Turn, RandomLevelsComeToAnEndAndTheirCommandsShowTheSameBoard) {
    std::map<std::string, int> outcomes;
    auto seeds = GetSeeds(1000);
    seeds.insert(seeds.end(), {8030, 8916}); // iced chips in several cascades of one fall
    seeds.insert(seeds.end(), {14428, 17254, 24229, 26276, 27496}); // cascades in a circle through a portal
    for (int seed : seeds) {
        auto level = MakeRandomLevel(seed, false);
        Game game(level);
        Screen screen(game);
        Random random{std::uint64_t(seed)};
        ASSERT_EQ(screen.CatchUp() + FindFault(game), "") << Show(level, game);
        while (screen.Ends.empty() && !screen.HasShuffleFailed) {
            std::string before = game.Chips();
            ASSERT_TRUE(PlayAnything(game, random)) << "No move and no shuffle\n" << Show(level, game);
            ASSERT_EQ(screen.CatchUp() + FindFault(game), "") << Show(level, game) << "before\n" << before;
        }
        ASSERT_LE(screen.Ends.size(), 1u);
        if (screen.HasShuffleFailed) {
            ASSERT_FALSE(AutoPlayer(game.Board()).Choose()) << "There was a move\n" << Show(level, game);
        } else if (screen.Ends.front() == GameResult::Lose) {
            ASSERT_EQ(game.Moves(), 0);
        } else {
            game.Send(Requests::ActivateFinalBlastCommand{game.Moves(), SlotType::Petard, SlotType::Bomb});
            game.Send(Requests::ActivateCrossBoostersCommand{});
            game.Send(Requests::ActivateRainbowCommand{});
            ASSERT_EQ(screen.CatchUp() + FindFault(game), "") << "in the final blast\n" << Show(level, game);
        }
        ++outcomes[screen.Ends.empty() ? "failed shuffle" : EnumName(screen.Ends.front())];
        outcomes["shuffles"] += screen.Shuffles;
    }
    for (auto& [outcome, count] : outcomes) RecordProperty(outcome, count);
    EXPECT_THAT(outcomes, IsSupersetOf({Key("Win"), Key("Lose")}));
}

TEST(Turn, AReplayedLogGivesTheSameCommandsAndTheSameEnd) {
    for (int seed : GetSeeds(200)) {
        auto level = MakeRandomLevel(seed, false);
        Game game(level);
        Random random{std::uint64_t(seed)};

        while (!game.Result() && PlayAnything(game, random)) {
        }
        auto log = FromJson<GameSessionLogger>(ToJson(game.engine.SessionLogger()));

        auto other = level;
        other.Seed = seed + 1'000'000; // the log alone decides
        auto player = CreateReplay(log);
        Game replay(other, player);
        PlayAgain(replay, *player);

        auto played = TakeTranscript(game.engine.Commands()),
             replayed = TakeTranscript(replay.engine.Commands());
        // A blocked swipe is no move, and a recorded rainbow appears without being thrown.
        std::erase_if(played, [](auto& line) { return line.starts_with("FenceSlotsCommand"); });
        std::ranges::replace(played, "AddRainbowCommand", "ChangeSlotCommand");
        auto [a, b] = std::ranges::mismatch(played, replayed);
        ASSERT_EQ(b == replayed.end() ? "the end" : *b, a == played.end() ? "the end" : *a)
            << Show(level, game);
        ASSERT_EQ(replay.Result(), game.Result());
        ASSERT_EQ(replay.Chips() + replay.Cells(), game.Chips() + game.Cells());
    }
}

} // namespace
} // namespace Tallow::QuillEngine
