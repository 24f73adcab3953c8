#include "tests/app/PlayTest.h"

using namespace Tallow;

TEST_F(PlayTest, AFingerWinsTheFirstLevelAndMeetsTheSecond) {
    Start(1);
    while (!Board().contexts.game.hasGameResult()) {
        PlayMove();
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 15));
        CompareBoards();
    }
    EXPECT_TRUE(PlayUntil([] { return AppModel::Level == 2; }, 20));
    EXPECT_TRUE(PlayUntil([&] { return IsPlayable(); }, 10));
    EXPECT_EQ(Scenes::Active().Name(), "Match3");
}

TEST_F(PlayTest, AWinOutlivesTheBattery) {
    Start();
    WinLevel();
    Await("the win to count", [] { return Player().playerData.GetLevel() == 2; });
    Kill();

    Start();
    AwaitBoard();
    EXPECT_EQ(AppModel::Level, 2);
}
