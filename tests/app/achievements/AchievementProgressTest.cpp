/*
 * Checks how deeds become achievement progress. Records go in through the log, or arise from
 * spending, played levels and passing days; value and stage are then read back from the progress
 * container. Stages count from 0, and -1 means that none is reached. LogWin plays a board with the
 * engine alone and reports the won game, which lets one test run through all boards quickly. The
 * last tests check the room for decorations and that the achievement data is complete.
 */
#include "data/config/DataHolder.h"
#include "data/progress/LevelProvider.h"
#include "data/resources/PlayerProfile.h"
#include "data/story/LevelBuilding.h"
#include "framework/core/ServerTime.h"
#include "framework/localization/LocalizationContainer.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/driver/TestSandbox.h"
#include "tests/engine/rules/Game.h"
#include "town/achievements/awards/DecorationAwardProvider.h"
#include "town/achievements/progress/BuildAchievementsController.h"

namespace Tallow {
namespace {

using QuillEngine::GameMode;
using QuillEngine::SlotCombinations;
using Counts = std::map<int, int>;

// The ids of the game's own achievements.
enum {
    // The others count on from here without a gap, up to Roosters at 15, so one put in between
    // would shift all ids after it.
    Wins = 1,
    Fives,
    Hammers,
    FirstTries,
    Spent,
    Hens,
    Reds,
    Greens,
    Bombs,
    Nuts,
    Grass,
    Days,
    Losses,
    LastMoves,
    Roosters
};

struct AchievementProgressTest : PlayTest {
    static BuildAchievementsController& Log() { return The<BuildAchievementsController>(); }
    static int ThresholdOf(int id, int stage) {
        return The<AchievementsDataContainer>().Get(id).StageValues.at(size_t(stage));
    }
    static AchievementsProgressContainer& Progress() { return The<AchievementsProgressContainer>(); }
    /// By id, all that isn't 0.
    static Counts Counted() {
        // With zeros left out, a case names only what it changes, and an empty map means that
        // nothing counted.
        Counts counts;
        for (const auto& [id, saved] : Player().achievements.Achievements())
            if (saved.Value != 0) counts[id] = saved.Value;
        return counts;
    }

    /// What a casual player's first won game of that board tells the achievements.
    static void LogWin(int number) {
        const QuillEngine::QuillSettings settings =
            *DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>();
        RemovedColorsAchievementData colors;
        RemovedSlotsAchievementData chips;
        CreatedCombinationsAchievementData lines;
        // Tries the seeds 1, 2, 3 and so on until a game is won; only a win ends the loop.
        for (int seed = 1, isWon = false; !isWon; ++seed) {
            // Emptied before each attempt, so that pieces collected in lost games don't reach the
            // log.
            colors = {}, chips = {}, lines = {};
            QuillEngine::Game game({.Data = The<ILevelProvider>().GetLevelData({number}),
                                    .Settings = settings,
                                    .Seed = std::uint64_t(seed)});
            auto& events = game.engine.Events();
            const auto onColor =
                events.OnColorCollected.Subscribe([&](SlotColor color) { ++colors.RemovedColors[color]; });
            const auto onChip = events.OnSlotCollected.Subscribe([&](SlotType type, Index2D) {
                if (!game.Result()) ++chips.RemovedSlots[type]; // not in the final blast
            });
            const auto onLine = events.OnCombinationCreated.Subscribe(
                [&](SlotCombinations made) { ++lines.CreatedCombinations[made]; });
            QuillEngine::AutoPlayer player(game.Board(), QuillEngine::AutoPlayer::Skill::Casual, seed);
            while (!game.Result())
                if (auto move = player.Choose())
                    game.Play(*move);
                else
                    break;
            // Judged by the goals rather than the result, since the loop above may also stop
            // because the player finds no move.
            isWon = game.Board().goals.IsEmpty();
        }
        Log().LogRemovedColorsAchievement(colors);
        Log().LogRemovedSlotsAchievement(chips);
        Log().LogCreatedCombinationAchievement(lines);
        Log().LogLevelCompleteGameAchievement({.BuildingType = LevelBuilding::OpeningOf(number).BuildingType,
                                               .LevelIsDone = true,
                                               .GoalsData = The<ILevelProvider>().GoalsOf({number})});
    }
};

TEST_F(AchievementProgressTest, EachRecordCountsForJustTheAchievementsThatItConcerns) {
    OpenTown(3);
    // The two goals carry the same number but differ in mode: one means a cell, the other a slot.
    // Only the cell goal may count for Grass, which the second case shows by having sameNumber
    // alone.
    const QuillEngine::GoalData grass{GameMode::CollectCell, int(CellType::Grass), 9};
    const QuillEngine::GoalData sameNumber{GameMode::CollectSlot, int(CellType::Grass), 9};
    const auto level = [](LevelCompleteAchievementData data) {
        return [data] { Log().LogLevelCompleteGameAchievement(data); };
    };
    // The first case has 0 and 0 where the second has 1 and 4, which costs the second FirstTries
    // and LastMoves. A grass goal of 9 adds 1, for the level and not for its cells, and a level
    // that isn't done adds nothing. Bonus orders count for Roosters only at the poultry yard.
    const std::vector<std::pair<std::function<void()>, Counts>> cases{
        {level({BuildingType::PoultryYard, true, 0, 0, {sameNumber, grass}}),
         {{Wins, 1}, {FirstTries, 1}, {Hens, 1}, {Grass, 1}, {LastMoves, 1}}},
        {level({BuildingType::Gardenbed, true, 1, 4, {sameNumber}}), {{Wins, 1}}},
        {level({BuildingType::PoultryYard, false, 0, 0, {grass}}), {}},
        {[] { Log().LogFailLevelAchievement({}); }, {{Losses, 1}}},
        {[] { Log().LogRemovedColorsAchievement({{{SlotColor::Red, 31}}}); }, {{Reds, 31}}},
        {[] { Log().LogRemovedSlotsAchievement({{{SlotType::Bomb, 2}}}); }, {{Bombs, 2}}},
        {[] { Log().LogRemovedCellsAchievement({{{CellType::Grass, 12}}}); }, {}},
        {[] { Log().LogUsedBonusesAchievement({{{BonusType::Hammer, 2}}}); }, {{Hammers, 2}}},
        {[] { Log().LogOrderBonusAchivement(BuildingType::PoultryYard, 2); }, {{Roosters, 2}}},
        {[] { Log().LogOrderBonusAchivement(BuildingType::Gardenbed, 2); }, {}},
        {[] { The<PlayerProfile>().SpendGold(70, "seeds"); }, {{Spent, 70}}},
    };
    for (int index = 0; const auto& [deed, expected] : cases) {
        // Clears what earlier cases and the opening of the town have counted. Counted returns a
        // map of its own, so the resets don't disturb the loop.
        for (const auto& [id, count] : Counted()) Progress().ResetAchievementProgress(id);
        deed();
        EXPECT_EQ(Counted(), expected) << "case " << index;
        ++index;
    }
}

TEST_F(AchievementProgressTest, ASecondTryEndsTheStreakButKeepsItsStage) {
    OpenTown(3);
    for (int win = 0; win < ThresholdOf(FirstTries, 0); ++win)
        Log().LogLevelCompleteGameAchievement({.LevelIsDone = true});
    // The wins above leave the attempt at its default and reach stage 0. This one was won at a
    // later try: progress falls to 0, but the stage stays.
    Log().LogLevelCompleteGameAchievement({.LevelIsDone = true, .LastLevelAttempt = 1});
    EXPECT_EQ(Progress().GetProgress(FirstTries), 0);
    EXPECT_EQ(Progress().GetAchievementStage(FirstTries), 0);
}

TEST_F(AchievementProgressTest, FivesCountWithinOneLevel) {
    OpenTown(3);
    const int first = ThresholdOf(Fives, 0);
    // Together these are more than the threshold, yet no single record reaches it. With a
    // threshold of 5 they would be 4, 4 and 1, which is 9 in all, and the stage must still be -1.
    for (int fives : {first - 1, first - 1, 1})
        Log().LogCreatedCombinationAchievement({{{SlotCombinations::Match5, fives}}});
    EXPECT_EQ(Progress().GetAchievementStage(Fives), -1);
    Log().LogCreatedCombinationAchievement({{{SlotCombinations::Match5, first}}});
    EXPECT_EQ(Progress().GetAchievementStage(Fives), 0);
}

TEST_F(AchievementProgressTest, AJumpOverTwoStagesTellsOfBoth) {
    PreparePlayer(3);
    OpenTown();
    const int first = ThresholdOf(Spent, 0), second = ThresholdOf(Spent, 1);
    Log().LogSpendMoneyAchievement(first - 1);
    EXPECT_FALSE(Progress().IsUnannounced(Spent));
    // Lands exactly on the second threshold and so crosses both in one record. With thresholds of
    // 100 and 250, it would be 99 first and then 151.
    Log().LogSpendMoneyAchievement(second - first + 1);
    PlayFrame();
    EXPECT_EQ(The<UnwatchedAchievementsContainer>().UnwatchedCurrentSessionAchievements.at(Spent).Steps, 2);
    EXPECT_THAT(AnalyticsLines("attribution"),
                testing::Contains(testing::HasSubstr("af_achievement_unlocked")).Times(2));
}

TEST_F(AchievementProgressTest, DaysInARowAreWholeDaysOfUtcAlsoAcrossNewYear) {
    using namespace std::chrono;
    PreparePlayer(3);
    OpenTown();
    const auto now = floor<seconds>(ServerTime::UtcNow());
    // Next year's December is ahead whatever today's date is, so the time to pass is never
    // negative.
    const year next = year_month_day(floor<days>(now)).year() + years(1);
    Quit();
    Pass(sys_days(next / December / 30) + 23h - now);
    // Waits add up from 23:00 on 30 December. The starts fall on 31 December at 01:00 and 21:00,
    // the same day, which counts once; then on 1 January at 01:00 and 2 January at 23:00. The 26
    // hours lead to 4 January at 01:00, so the 3rd is missed and the streak starts again at 0,
    // although little more than a day has passed.
    const std::vector<std::pair<hours, int>> starts{{0h, 0},  {2h, 1},  {20h, 1}, {4h, 2},
                                                    {46h, 3}, {26h, 0}, {24h, 1}};
    for (const auto& [wait, streak] : starts) {
        Pass(wait);
        OpenTown();
        EXPECT_EQ(Progress().GetProgress(Days), streak) << "after " << wait.count() << " hours";
        Kill();
    }
}

TEST_F(AchievementProgressTest, ADayCountsThatBeganWhileTheGameWasOpen) {
    OpenTown(3);
    Pass(std::chrono::days(1));
    // Lets the open game notice the new day. If it didn't, the next start would come two days
    // after the last counted one, and the streak would be 0 instead of 2.
    PlayFor(2);
    Kill();
    Pass(std::chrono::days(1));
    OpenTown();
    EXPECT_EQ(Progress().GetProgress(Days), 2);
}

TEST_F(AchievementProgressTest, AWrongClockOfTheDeviceCostsNoDay) {
    using namespace std::chrono;
    PreparePlayer(3);
    const auto today = floor<days>(Clock::UtcNow());
    // Moves to 22:00 UTC tomorrow; at 15:00 that is 24 + 22 - 15 = 31 hours.
    Pass(today + days(1) + 22h - floor<seconds>(Clock::UtcNow()));
    Sandbox(); // knows the time
    // From now on the device shows 01:00 of the following day while the true time is 22:00. This
    // has to come after Sandbox(), which is called while the clock is still right.
    Clock::SetDate(Clock::UtcNow() + 3h);
    for (int streak = 0; streak < 3; ++streak) {
        BootIntoTown();
        EXPECT_EQ(Progress().GetProgress(Days), streak);
        Kill();
        Pass(days(1));
    }
}

TEST_F(AchievementProgressTest, AnUnknownConditionCostsOnlyItsOwnAchievement) {
    // Replaced before the town opens, so that the game loads this data. The first achievement also
    // has a condition that is known, but the unknown type 77 beside it keeps it from counting at
    // all; the second still gets its 10.
    UseAsset("Data/DataPacks/config/achievements/achievements.json", R"({"data": [
        {"Id": 1, "StageValues": [5], "Conditionals": [{"Type": "SpendMoney"}, {"Type": 77}]},
        {"Id": 2, "StageValues": [500], "Conditionals": [{"Type": "SpendMoney"}]}]})");
    OpenTown(3);
    EXPECT_TRUE(The<PlayerProfile>().SpendGold(10, "seeds"));
    EXPECT_EQ(Counted(), (Counts{{2, 10}}));
}

/// Each board can be won once, so what they give on the way is all there is.
TEST_F(AchievementProgressTest, TheHundredBoardsLeadToTheLastStageOfAllThatTheyCount) {
    OpenTown(3);
    // Stops at the first number without goals, so the boards have to be numbered without gaps.
    for (int level = 1; The<ILevelProvider>().GoalsData.contains(ILevelProvider::KeyOf(level)); ++level)
        LogWin(level);
    // Hammers, Spent, Days, Losses and Roosters aren't here, because LogWin makes no records for
    // them.
    for (int id : {Wins, Fives, Hens, Reds, Greens, Bombs, Nuts, Grass}) {
        const int stages = int(The<AchievementsDataContainer>().Get(id).StageValues.size());
        EXPECT_EQ(Progress().GetAchievementStage(id) + 1, stages)
            << "achievement " << id << " gets to " << Progress().GetProgress(id);
    }
}

TEST_F(AchievementProgressTest, AWonLevelCountsAndSoDoesWhatItsFinalShowHasBlastedSoFar) {
    // Red and green are added up, so it doesn't matter which of the two the final show blasts.
    const auto colours = [] { return Progress().GetProgress(Reds) + Progress().GetProgress(Greens); };
    Start(3);
    WinLevel();
    const int ofTheLevel = colours();
    EXPECT_GT(ofTheLevel, 0);
    AwaitStep("BlastNewSpecials", 60);
    PlayFor(1);
    const int all = colours();
    EXPECT_GT(all, ofTheLevel);
    // Ends the game in the middle of the show. What was counted until then must already be saved,
    // and the win must count just once.
    Kill();
    OpenTown();
    EXPECT_EQ(colours(), all);
    EXPECT_EQ(Progress().GetProgress(Wins), 1);
}

TEST_F(AchievementProgressTest, TheHomeHasRoomForDecorationsByItsLevel) {
    OpenTown(3);
    // Level, whether an award is pending, and how many decorations fit. A pending one lowers the
    // room: at level 2 from 5 to 3, at level 0 from 1 to none. At level 9 the indices 0 to 7 are
    // available, 8 and 9 aren't.
    const std::vector<std::tuple<int, bool, int>> rooms{
        {0, false, 1}, {0, true, 0}, {2, true, 3}, {2, false, 5}, {9, false, 8}};
    for (const auto& [level, isPending, room] : rooms)
        for (int index = 0; index < 10; ++index)
            EXPECT_EQ(DecorationAwardProvider::AwardIsAvailable(level, isPending, index), index < room)
                << "level " << level << ", decoration " << index;
}

TEST_F(AchievementProgressTest, EveryStageHasItsRewardAndEveryDecorationItsWords) {
    OpenTown(3);
    for (const AchievementData& achievement : The<AchievementsDataContainer>().Achievements()) {
        EXPECT_EQ(achievement.Reward.size(), achievement.StageValues.size()) << achievement.Id;
        EXPECT_TRUE(std::ranges::is_sorted(achievement.StageValues)) << achievement.Id;
    }
    const int decorations = int(DataHolder::Instance().TryGetData<DecorationsAwardInfo>()->data.size());
    // The index is one past the last decoration, so even a very high level must refuse it.
    EXPECT_FALSE(DecorationAwardProvider::AwardIsAvailable(99, false, decorations));
    for (int index = 0; index < decorations; ++index) {
        const std::string key = Format("achievement_decoration_end_comment_home_{0}_key", index);
        // A text that still contains its key is taken as missing.
        EXPECT_THAT(LocalizationExtensions::Localize(key), testing::Not(testing::HasSubstr(key)));
    }
}

} // namespace
} // namespace Tallow
