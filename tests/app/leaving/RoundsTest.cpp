/*
 * Leaves a level for the town in four ways, over and over, and compares the bytes in use after
 * whole passes, so that whatever a way of leaving keeps allocated shows up as growth. Each entry
 * of the table starts in a running level and must end on the way to the town, where the loop takes
 * over.
 */
#include "data/resources/PlayerProfile.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "tests/BytesInUse.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/LevelDeeds.h"

namespace Tallow {

TEST_F(PlayTest, RoundsFromTheTownAndBackByEveryWayLeaveNothingBehind) {
    using namespace LevelDeeds;
    auto declineAnotherTry = [&] {
        AwaitWindow<StartGameWindowModel>();
        CloseWindow();
    };
    const std::function<void()> ways[] = {
        [&] { TapExit(*this); },
        [&] {
            PlayMove();
            TapExit(*this);
            Tap("ExitWindow/Leave");
            declineAnotherTry();
        },
        [&] {
            LoseLevel();
            Tap("PurchaseMovesWindow/Leave");
            declineAnotherTry();
        },
        [&] { // the win of the level before leads to the same town as the others
            Player().playerData.SetProperty(GamePropertyNames::Level, PlainLevel - 1);
            EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Win, 2});
            TapThroughWin();
        },
    };
    UseLevel(LongLevel, PlainLevel);
    OpenTown(PlainLevel);
    auto goEachWay = [&] {
        // The stock is the same at the start of each pass, whatever the pass before has spent.
        The<PlayerProfile>().SetLives(5);
        for (const auto& leave : ways) {
            StartLevelFromTown();
            leave();
            AwaitScene(SceneType::Map);
            PlayThroughTown();
        }
        return std::int64_t(BytesInUse());
    };
    const auto first = goEachWay(); // fills the caches
    for (int again = 0; again < 3; ++again) goEachWay();
    // Three passes of the loop and this one, by four ways each, make 16 rounds since the first.
    EXPECT_LT((goEachWay() - first) / 16, 50'000); // a round; the driver keeps the log
}

} // namespace Tallow
