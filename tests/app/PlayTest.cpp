#include "tests/app/PlayTest.h"
#include "data/progress/AppModel.h"

using namespace Tallow;
using QuillEngine::TestPlayer;

TEST_F(PlayTest, AFingerWinsTheFirstLevelAndMeetsTheSecond) {
    Start(1);
    TestPlayer player(Board());
    while (!Board().contexts.game.hasGameResult()) {
        auto move = player.Choose();
        ASSERT_TRUE(move);
        Play(*move);
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 15));
        CompareBoards();
    }
    EXPECT_TRUE(PlayUntil([] { return AppModel::Level == 2; }, 20));
    EXPECT_TRUE(PlayUntil([&] { return IsPlayable(); }, 10));
    EXPECT_EQ(Scenes::Active().Name(), "Match3");
}
