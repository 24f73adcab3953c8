#include "data/resources/PlayerProfile.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/events/EventsBus.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "tests/app/PlayTest.h"

namespace Tallow {

namespace {

/// A new player's first evening, with nothing prepared and nothing hushed.
struct RoadTest : PlayTest {
    RoadTest() { TakesLessons = true; }

    /// From the town, whose story may be running, through the level and back.
    void PlayLevel(int level) {
        SCOPED_TRACE(Format("level {0}", level));
        PlayThroughTown();
        level == 1 ? AwaitBoard() : StartLevelFromTown(); // the first begins by itself
        ASSERT_EQ(AppModel::Level, level);
        WinLevel();
        const int due = Gold() + The<Match3AwardsApplyer>().BaseGoldAward();
        TapThroughWin();
        EXPECT_GE(Gold(), due);
        ASSERT_EQ(Player().playerData.GetProperty(GamePropertyNames::Level), level + 1);
    }
};

} // namespace

TEST_F(RoadTest, LeadsFromTheBootThroughTwentyLevelsAndTheirTowns) {
    Sandbox();
    BootIntoTown();
    std::set<LevelEventType> met;
    Subscription meetings = EventsBus::Listen<LevelEventExecutingEvent>(
        [&](const LevelEventExecutingEvent& event) { met.insert(event.Data.Type); });
    for (int level = 1; level <= 20; ++level) ASSERT_NO_FATAL_FAILURE(PlayLevel(level));
    PlayThroughTown();
    using enum LevelEventType;
    EXPECT_THAT(met, testing::IsSupersetOf({TreasureLevelEvent, AddWorker, UnlockedBooster, OpenAmulet,
                                            ActivateDailyBonus, AchievementDone, RateUsLevelEvent}));
    meetings.End();

    const int gold = Gold();
    Kill();
    BootIntoTown();
    PlayThroughTown();
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Player().playerData.GetProperty(GamePropertyNames::Level), 21);
}

} // namespace Tallow
