#include "data/config/packs/TutorialsData.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/WayToBoard.h"

#include <numeric>

namespace Tallow {
namespace {

/// How long the game keeps a player from the board.
struct PaceTest : PlayTest {
    PaceTest() {
        Device.FramesPerSecond = 20;
        Sandbox();
    }

    /// Answers whatever comes until he may move; gives the seconds that have passed by then.
    double ReachBoardSince(double start) {
        ReachBoard(*this);
        return Clock::Time() - start - BoardHasToStay;
    }
};

TEST_F(PaceTest, TheFirstSwipeComesWithinFortySeconds) {
    constexpr double Limit = 40;
    Reaction = 2; // he reads
    TakesLessons = true;
    Boot();
    AwaitWelcome();
    Tap("WelcomeMenu/Play");
    const double seconds = ReachBoardSince(Clock::Time()) + Reaction;
    RecordProperty("seconds", std::to_string(seconds));
    EXPECT_LT(seconds, Limit);
    EXPECT_EQ(AwaitLessonStep().DialogTextKey, "tutorial_swap");
}

/// The first of some levels, and how long a round may take there on average. Over levels 1 to 40 that is 20 s
/// without the new days; here are a quick stretch and a slow one.
struct RoundTest : PaceTest, testing::WithParamInterface<std::pair<int, double>> {};

TEST_P(RoundTest, WhoTapsEverythingAwayIsSoonOnTheNextBoard) {
    constexpr int Rounds = 5;
    constexpr double Longest = 35;
    const auto [first, average] = GetParam();
    PreparePlayer(first - 1, [&, level = first - 1](UserDataContainer& player) {
        player.playerData.SetPlayerName("Robin");
        player.decorationSkinsData.Migrate(level - 1);
        for (int step : {1, 2}) player.decorationSkinsData.FinishTutorial(step);
    });
    BootIntoTown();
    ReachBoard(*this);
    WinLevel(); // which brings him what others have met long before
    TapThroughWin();
    ReachBoard(*this);

    std::vector<double> rounds;
    for (int level = first; level < first + Rounds; ++level) {
        bool isNewDay = false;
        const auto events =
            EventsBus::Listen<LevelEventExecutingEvent>([&](const LevelEventExecutingEvent& event) {
                isNewDay |= event.Data.Type == LevelEventType::NewDay;
            });
        Reaction = 0;
        WinLevel();
        Reaction = 0.25; // with his glance and his touch, 0.4 after he could
        const double won = Clock::Time();
        TapThroughWin();
        const double seconds = ReachBoardSince(won);
        RecordProperty("after_level_" + std::to_string(level), std::to_string(seconds));
        if (isNewDay) continue; // it has a show of its own
        EXPECT_LT(seconds, Longest) << "after level " << level;
        rounds.push_back(seconds);
    }
    EXPECT_LT(std::reduce(rounds.begin(), rounds.end()) / double(rounds.size()), average);
}
INSTANTIATE_TEST_SUITE_P(From, RoundTest, testing::Values(std::pair(2, 18.5), std::pair(24, 23.5)),
                         [](const auto& levels) { return std::to_string(levels.param.first); });

} // namespace
} // namespace Tallow
