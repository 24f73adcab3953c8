/*
 * Plays a level move by move to its win, comparing the boards after each move, and checks that the
 * level reached survives a kill and a restart.
 */
#include "tests/app/PlayTest.h"

using namespace Tallow;

TEST_F(PlayTest, AFingerWinsTheFirstLevelAndComesHome) {
    Start(1);
    while (!Board().contexts.game.hasGameResult()) {
        PlayMove();
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 15));
        CompareBoards();
    }
    TapThroughWin();
    EXPECT_EQ(Player().playerData.GetLevel(), 2);
}

TEST_F(PlayTest, AWinOutlivesTheBattery) {
    Start();
    WinLevel();
    TapThroughWin();
    Kill();

    Start();
    AwaitBoard();
    EXPECT_EQ(AppModel::Level, 2);
}
