#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "engine/rules/obstacles/Flowerbeds.h"
#include "engine/session/Replay.h"
#include "platform/core/Text.h"
#include "tests/engine/rules/RandomLevels.h"
#include "tests/engine/rules/Screen.h"
#include "tests/engine/rules/Supply.h"
#include "tests/engine/rules/obstacles/Transcript.h"
#include "tests/framework/LogLines.h"

#include <gmock/gmock.h>

/// Levels that mix all mechanics, played at random with all bonuses and advantages. `LEVELS=1 FIRST=n` plays
/// the one that failed.
namespace Tallow::QuillEngine {
namespace {

using namespace testing;

constexpr BonusType Bonuses[] = {BonusType::Basket,  BonusType::Rooster, BonusType::Broom,
                                 BonusType::Tractor, BonusType::Racoon,  BonusType::OvenGlove,
                                 BonusType::Beehive, BonusType::Hammer,  BonusType::Sledgehammer};

/// Each of the five in turn.
AdvantageType GetAdvantageOf(int seed) { return AdvantageType(seed % 5); }

/// A bonus now and then, else a legal move, at times in the frame in which the meter throws a rainbow. False
/// when there is no move.
bool PlayMoveOrBonus(Game& game, Random& random) {
    if (random.Next(3) > 0) {
        if (random.Next(4) == 0) game.engine.SendCommand(Requests::ThrowRainbowCommand{});
        return PlayRandomMove(game, random);
    }
    auto bonus = Bonuses[random.Next(int(std::size(Bonuses)))];
    auto targets = GetBonus(bonus)->Highlight(game.Board());
    if (targets.empty()) return PlayRandomMove(game, random);
    game.Use(bonus, targets[size_t(random.Next(int(targets.size())))]);
    return true;
}

/// All but that of a failed shuffle, which is one of the ways in which a level ends.
std::string TakeErrors() {
    std::string errors;
    for (auto& line : LogLines::Take())
        if (line.starts_with("ERROR") && line.find("Can't mixing with") == std::string::npos)
            errors += line + "\n";
    return errors;
}

/// What an obstacle still owes on a settled board.
std::string FindObstacleFault(const Services& board) {
    if (board.contexts.game.hasGameResult()) return "";
    std::string fault;
    bool hasSnails = false, areSnailsDown = true;
    for (auto* cell : board.cells) {
        auto& top = Surface(*cell);
        auto* chip = board.Slot(cell->position());
        auto blame = [&](const char* what) {
            fault += Format("{0} holds {1}\n", cell->position().ToString(), what);
        };
        // A pig that comes up under a worm takes only one of its layers.
        if (chip && !IsAvailableForSlot(*cell) && chip->slotType() != SlotType::Worm) blame("a buried chip");
        if (top.hasStove() && top.stove().steps == 0) blame("a hot stove");
        if (IsCellType(top, CellType::Flowerbed) && top.additionalData() >= FlowerbedStepCount)
            blame("a rose");
        if (IsCellType(top, CellType::Mole) && top.layer() == 1 && !cell->hasGenerateCell())
            blame("a mole that will never grow");
        hasSnails |= top.isGroupingRemove();
        areSnailsDown &= !top.isGroupingRemove() || top.layer() == 1;
    }
    return hasSnails && areSnailsDown ? fault + "The snails stay\n" : fault;
}

/// An egg leaves the board through a basket only; else its level could not be won.
class EggWatch {
public:
    explicit EggWatch(EventsAggregator& events)
        : _onGone(events.OnSlotCollected.Subscribe(
              [this](SlotType type, Index2D) { _lost += type == SlotType::Egg; })),
          _onCollected(events.OnDropItemCollected.Subscribe([this](DropItem) { --_lost; })) {}

    std::string FindFault() const { return _lost ? "An egg is lost\n" : ""; }

private:
    int _lost = 0;
    Subscription _onGone, _onCollected;
};

std::string Show(const QuillConfig& level, const Game& game) {
    return Format("level {0}\n", int(*level.Seed)) + WriteLevelText(level) + WriteBoard(game.Board()) +
           WriteGoals(game.Board());
}

TEST(MixedLevels, ComeToAnEndAndTheirCommandsShowTheSameBoard) {
    std::map<std::string, int> seen;
    for (int seed : GetSeeds(1000)) {
        auto level = MakeRandomLevel(seed, true);
        LogLines::Take();
        Game game(level);
        EggWatch eggs(game.engine.Events());
        Screen screen(game);
        Random random{std::uint64_t(seed)};
        if (!IsCombinationsExists(game.Board())) continue;
        const bool canBeWon =
            FindLostGoal(game.Board()).empty(); // a random level needn't hold what it asks for
        auto findFault = [&] {
            return screen.CatchUp() + FindFault(game) + FindObstacleFault(game.Board()) + eggs.FindFault() +
                   (canBeWon ? FindLostGoal(game.Board()) : "") + TakeErrors();
        };
        auto counting =
            game.engine.Events().OnBonusUsed.Subscribe([&](BonusType bonus) { ++seen[EnumName(bonus)]; });

        game.Send(Requests::ApplyAdvantageCommand{GetAdvantageOf(seed)});
        seen[EnumName(GetAdvantageOf(seed))] += game.Board().log.WithAdvantage;
        ASSERT_EQ(findFault(), "") << Show(level, game);
        while (screen.Ends.empty() && !screen.HasShuffleFailed) {
            std::string before = WriteBoard(game.Board());
            ASSERT_TRUE(PlayMoveOrBonus(game, random)) << "No move and no shuffle\n" << Show(level, game);
            ASSERT_EQ(findFault(), "") << Show(level, game) << "before\n" << before;
        }
        ++seen[screen.Ends.empty() ? "FailedShuffle" : EnumName(screen.Ends.front())];
    }
    for (auto& [what, count] : seen) RecordProperty(what, count);
    EXPECT_THAT(seen, AllOf(SizeIs(std::size(Bonuses) + 5 + 3), Each(Pair(_, Gt(0)))));
}

TEST(MixedLevels, AReplayedLogGivesTheSameCommandsAndTheSameEnd) {
    auto seeds = GetSeeds(200);
    seeds.insert(seeds.end(), {1013, 1789}); // boosters that set off a fall; a start without a move
    for (int seed : seeds) {
        auto level = MakeRandomLevel(seed, true);
        Game game(level);
        Random random{std::uint64_t(seed)};
        if (seed % 2)
            game.Send(Requests::SetBoostersCommand{{{SlotType::Bomb, {}}, {SlotType::Rainbow, {}}}, {}});
        const Requests::ApplyAdvantageCommand advantage{GetAdvantageOf(seed)};
        game.Send(advantage);
        while (!game.Result() && IsCombinationsExists(game.Board())) PlayMoveOrBonus(game, random);

        auto other = level;
        other.Seed = seed + 1'000'000; // the log alone decides
        auto player = CreateReplay(FromJson<GameSessionLogger>(ToJson(game.engine.SessionLogger())));
        Game replay(other, player, {advantage});
        PlayAgain(replay, *player);

        auto tell = [](Game& played) {
            auto& commands = played.engine.Commands();
            while (commands.GetForced()) {
            } // a replay aims no bonus
            return WriteCommands(commands) + WriteBoard(played.Board()) + WriteGoals(played.Board());
        };
        ASSERT_EQ(tell(replay), tell(game)) << Show(level, game);
    }
    LogLines::Take();
}

} // namespace
} // namespace Tallow::QuillEngine
