/*
 * Follows the treasure chest in the town from its finding, through a countdown of two hours, to
 * the 100 gold inside. FindChest brings the player past the first window and keeps the gold he has
 * by then, against which the tests measure the payment. Kills and passing time between the steps
 * show that the countdown and the unclaimed gold are saved and that the payment comes once.
 */
#include "tests/app/gifts/GiftsTest.h"

namespace Tallow {
namespace {

struct TreasureTest : GiftsTest {
    void PrepareWithChest(int level, const std::string& firstVersion = "1.0.0") {
        PreparePlayer(level, [&](UserDataContainer& player) {
            player.playerData.SetPlayerName("Robin");
            player.generalData.SetIsGettingTreasure(false);
            player.generalData.InitialClientVersion = firstVersion;
        });
    }
    void FindChest() {
        PrepareWithChest(5);
        EnterTown();
        // A failed ASSERT leaves only this helper, and gold then stays 0 while the test goes on.
        ASSERT_TRUE(Meets<TreasureWindowModel>());
        gold = Gold();
    }
    static bool IsChestThere() { return !Sight::Named("TreasureObject").empty(); }
    int gold = 0;
};

TEST_F(TreasureTest, OnlyEarlyPlayersFindItFromTheFourthLevelOn) {
    // Level 4 and version 2.0.0 are the last that still fit; an empty version doesn't. The 10.0.0
    // tells numbers from text, since as text it would come before 2.0.0.
    const std::vector<std::tuple<int, std::string, bool>> players{
        {3, "1.0.0", false}, {5, "2.0.1", false}, {5, "10.0.0", false}, {5, "", false}, {4, "2.0.0", true}};
    for (const auto& [level, version, finds] : players) {
        PrepareWithChest(level, version);
        OpenTown();
        EXPECT_EQ(IsChestThere(), finds) << level << " " << version;
    }
}

TEST_F(TreasureTest, ItsGoldOutlivesAKillAndIsPaidOnce) {
    FindChest();
    Kill();
    EnterTown();
    EXPECT_TRUE(Meets<TreasureWindowModel>());
    Kill();

    Pass(std::chrono::hours(3));
    EnterTown();
    PlayUpTo<TreasureReadyWindowModel>();
    EXPECT_FALSE(IsChestThere());
    // The window was seen but its gold not taken, so it has to come again at the next start.
    Kill();

    EnterTown();
    PlayUpTo<TreasureReadyWindowModel>();
    TapTwice("TreasureReadyWindowView/Get");
    Kill();

    EnterTown();
    EXPECT_FALSE(Meets<TreasureReadyWindowModel>());
    EXPECT_EQ(Gold(), gold + 100);
}

TEST_F(TreasureTest, ItOpensWhileThePlayerIsInTheTown) {
    FindChest();
    Tap("TreasureIconView");
    AwaitWindow<TreasureWindowModel>();
    // The countdown has just begun; the seconds are left open because they run on.
    EXPECT_TRUE(Reads("01:59:"));
    Tap("TreasureWindowView/Ok");
    AwaitNoWindow();

    Pass(std::chrono::hours(2));
    AwaitWindow<TreasureReadyWindowModel>();
    Tap("TreasureReadyWindowView/Get");
    AwaitNoWindow();
    PlayFor(3);
    EXPECT_EQ(Gold(), gold + 100);
    EXPECT_FALSE(Sees("TreasureIconView"));
    EXPECT_TRUE(OpenWindows().empty());
}

TEST_F(TreasureTest, ItsCountdownMakesWayForOneOpenChest) {
    FindChest();
    PlayFor(3);
    LookAt(Find("TreasureObject").Position());
    TapAt(PointOf("TreasureObject/Chest"));
    AwaitWindow<TreasureWindowModel>();
    Pass(std::chrono::hours(2));
    AwaitWindow<TreasureReadyWindowModel>();
    PlayFor(2);
    // The ready window has to take the place of the countdown that was open, not lie on top of it.
    EXPECT_EQ(OpenWindows().size(), 1u);
    EXPECT_FALSE(IsChestThere());
    Tap("TreasureReadyWindowView/Get");
    AwaitNoWindow();
    AwaitTown();
    EXPECT_EQ(Gold(), gold + 100);
}

} // namespace
} // namespace Tallow
