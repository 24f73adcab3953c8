/*
 * Plays the claiming of achievement awards through the town's windows. A test prepares a save and
 * notes the gold, pushes an achievement to a stage, and reloads the map so that the news leads to
 * the home list. There it presses claim, opens the box and takes the gift. What came of it is read
 * from the gold, the pending awards, the decoration on the map and the analytics lines, in some
 * tests after a kill and a new start, where only saved state is left.
 */
#include "app/map/ReloadMapCommand.h"
#include "data/resources/PlayerProfile.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "town/achievements/list/AchievementViewsController.h"
#include "town/achievements/progress/BuildAchievementsController.h"
#include "town/awards/screens/ItemsAwardScreenView.h"
#include "town/map/buildings/BuildingSelecter.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {
namespace {

constexpr int Streak = 4, Spending = 5, RedPieces = 7;

struct AchievementClaimTest : PlayTest {
    /// At the second visit of a level, where the home has room for one decoration.
    void EnterWith(const std::function<void(AchievementsData&)>& change = {}) {
        PreparePlayer(4, [&](UserDataContainer& player) {
            player.playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, 4);
            if (change) change(player.achievements);
        });
        EnterTown();
        PlayThroughTown();
        // Read only after the town has played through, so that gold given on the way in isn't
        // taken for an award.
        goldAtFirst = The<PlayerProfile>().Gold();
    }
    /// One who has had his first three awards, the decoration among them.
    static void Veteran(AchievementsData& saved) {
        saved.UpdateAchievement({1, 100, 0, 2});
        // Adds the awards 100, 101 and 102; just the first has the flag set.
        for (int stage = 0; stage < 3; ++stage) saved.AddAchievementAward(1, {100 + stage, stage == 0});
    }
    /// The town is entered anew, and leads to the home window.
    void ComeBackToTheNews() {
        // The handle turns empty when the old town is destroyed. Without that wait, the next steps
        // could find the windows of the visit that is ending.
        const Handle<SceneObject> town = &Find("ScreenSpaceUI");
        ReloadMapCommand().Execute();
        Await("the next visit", [&] { return !town; });
        PlayUpTo<AchievementsDoneWindowModel>();
        Tap("AchievementDoneWindow/Ok");
        AwaitList();
    }
    void AwaitList() {
        AwaitWindow<HomeWindowModel>();
        PlayFor(1.1);
    }
    void OpenList() {
        TapBuilding(BuildingType::Home);
        AwaitList();
    }
    void PressClaim(int id) {
        // The point is taken once, before the first tap, so the second hits the same spot whatever
        // the first has changed. A double tap must still make one claim.
        const glm::vec2 button = PointOf(Format("Achievement {0}/Claim", id));
        TapAt(button);
        TapAt(button);
        AwaitShown("ItemsAwardScreenView");
        EXPECT_FALSE(Sees("ItemsAwardScreenView/Prompt")) << "the box is still falling";
    }
    void OpenBox() {
        // The first tap opens the box, and the prompt shows when the gift can be taken. TakeGift's
        // further tap relies on that wait.
        PlayFor(0.2);
        TapAt({20, 300});
        PlayFor(2.2);
        EXPECT_TRUE(Sees("ItemsAwardScreenView/Prompt"));
    }
    void TakeGift() {
        OpenBox();
        TapAt({20, 300});
    }
    void ExpectPlayableTown() {
        Await("the claim's end", [] { return !The<AchievementViewsController>().IsClaiming(); });
        PlayThroughTown();
        AwaitShown(*Find("PlayM3Button").Find("Body"), 2);
    }
    static int ThresholdOf(int id, int stage) {
        return The<AchievementsDataContainer>().Get(id).StageValues.at(size_t(stage));
    }
    /// From nothing.
    static void Reach(int id, int stage) {
        // Adds the whole threshold, so it lands on the stage only if the progress was 0. Reach(id,
        // 1) passes stages 0 and 1 at once and leaves two awards pending.
        The<AchievementsProgressIncrementer>().Increment(id, ThresholdOf(id, stage));
    }
    static int Pending(int id) { return The<AchievementsProgressContainer>().GetPendingAwardsCount(id); }
    static bool HasLetterbox() {
        return The<DecorationController>().GetView({BuildingType::Home, 0}).Object().IsActiveInHierarchy();
    }
    int GoldGained() const { return The<PlayerProfile>().Gold() - goldAtFirst; }

    int goldAtFirst = 0;
};

TEST_F(AchievementClaimTest, TwoStagesAreClaimedOneByOneAndTheDecorationStays) {
    EnterWith();
    EXPECT_FALSE(HasLetterbox());
    Reach(RedPieces, 1);
    ComeBackToTheNews();
    EXPECT_TRUE(Reads(Format("Gather {0} red pieces", ThresholdOf(RedPieces, 0))));
    PressClaim(RedPieces);
    TakeGift();
    Await("Hazel's comment", [&] { return Reads("postman"); });
    EXPECT_TRUE(HasLetterbox());

    AwaitList();
    EXPECT_EQ(Pending(RedPieces), 1);
    EXPECT_TRUE(Reads(Format("Gather {0} red pieces", ThresholdOf(RedPieces, 1))));
    PressClaim(RedPieces);
    TakeGift();
    ExpectPlayableTown();
    Kill();

    OpenTown();
    EXPECT_TRUE(HasLetterbox());
    // Gold and pending awards are read after the kill, so both claims must have been saved.
    EXPECT_EQ(GoldGained(), 100);
    EXPECT_EQ(Pending(RedPieces), 0);
}

TEST_F(AchievementClaimTest, LeavingWithOkBetweenTwoStagesEndsTheEventAndKeepsTheSecond) {
    EnterWith(Veteran);
    Reach(RedPieces, 1);
    ComeBackToTheNews();
    PressClaim(RedPieces);
    TakeGift();
    AwaitList();
    Tap("HomeWindow/Ok");
    AwaitTown();
    ExpectPlayableTown();
    // Only the first stage has been paid here; the second is claimed below from a list opened by
    // hand.
    EXPECT_EQ(GoldGained(), 30);

    OpenList();
    PressClaim(RedPieces);
    // Calls the selecter directly, so the click arrives even while the award covers the town. It
    // must not open the home window during a claim.
    The<BuildingSelecter>().OnBuildingClicked(BuildingType::Home, {}); // a tap too many
    PlayFor(0.5);
    EXPECT_EQ(std::ranges::count(OpenWindows(), "HomeWindowModel"), 0);
    TakeGift();
    ExpectPlayableTown();
    EXPECT_EQ(Pending(RedPieces), 0);
}

TEST_F(AchievementClaimTest, TheCrossDropsAllNewsButNoAward) {
    EnterWith(Veteran);
    Reach(RedPieces, 0);
    Reach(Spending, 0);
    ComeBackToTheNews();
    TapAt({2, 2});
    PlayFor(1);
    EXPECT_EQ(OpenWindows().size(), 1u) << "a tap beside an award closes nothing";
    CloseWindow();
    AwaitTown();
    EXPECT_TRUE(OpenWindows().empty());
    EXPECT_EQ(Pending(RedPieces) + Pending(Spending), 2);
    EXPECT_THAT(AnalyticsLines("product"), testing::Contains(testing::HasSubstr("action=\"close\"")));
}

TEST_F(AchievementClaimTest, ABacklogComesInOneClaimWithTimesAsTimes) {
    EnterWith([](AchievementsData& saved) {
        Veteran(saved);
        // The backlog is written into the save, so there is no news to lead to the list, and the
        // test opens it by tapping the home.
        saved.UpdateAchievement({Streak, 28, 0, 1});
        saved.SetAchievementTiming(Streak, 1);
    });
    OpenList();
    PressClaim(Streak);
    OpenBox();
    EXPECT_TRUE(Reads("30m"));
    TapAt({20, 300});
    PlayFor(3.5);
    // The play button must stay hidden, because the same claim goes on with a second box, which
    // TakeGift then opens.
    EXPECT_FALSE(Sees(*Find("PlayM3Button").Find("Body")));
    TakeGift();
    ExpectPlayableTown();
    EXPECT_EQ(GoldGained(), 60);
    EXPECT_EQ(Pending(Streak), 0);
    EXPECT_THAT(AnalyticsLines("product"),
                testing::Not(testing::Contains(testing::HasSubstr("reward_received=false"))));
}

TEST_F(AchievementClaimTest, AGiftThatGoesAwayUntakenEndsTheClaimAndStaysClaimable) {
    EnterWith(Veteran);
    Reach(RedPieces, 0);
    ComeBackToTheNews();
    PressClaim(RedPieces);
    Find("ItemsAwardScreenView").Destroy();
    ExpectPlayableTown();
    // The award stays pending because the gift was never taken, although the claim itself has
    // ended.
    EXPECT_EQ(Pending(RedPieces), 1);
    EXPECT_THAT(AnalyticsLines("product"),
                testing::Contains(testing::HasSubstr("reward_received=false")).Times(1));
}

TEST_F(AchievementClaimTest, ADecorationWhoseShowFailsIsOwnedAllTheSame) {
    EnterWith();
    Reach(RedPieces, 0);
    ComeBackToTheNews();
    // Only the show is made to fail. Ownership is judged after a restart, when the town is built
    // from the save.
    BreakStep("Show decoration");
    PressClaim(RedPieces);
    TakeGift();
    ExpectPlayableTown();
    Kill();

    OpenTown();
    EXPECT_TRUE(HasLetterbox());
}

TEST_F(AchievementClaimTest, LeavingTheTownInTheMiddleOfAClaimLeavesTheNextVisitInPeace) {
    EnterWith();
    Reach(RedPieces, 1);
    ComeBackToTheNews();
    PressClaim(RedPieces);
    TakeGift();
    PlayFor(1.5);
    ReloadMapCommand().Execute();
    PlayFor(3);
    ExpectPlayableTown();
    // Gives anything left over from the old claim ten seconds to open a window in the new visit.
    PlayFor(10);
    EXPECT_TRUE(OpenWindows().empty());
    EXPECT_TRUE(HasLetterbox());
    // Two stages were reached and one gift was taken, so one award remains.
    EXPECT_EQ(Pending(RedPieces), 1);
}

} // namespace
} // namespace Tallow
