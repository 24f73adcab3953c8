/*
 * Shows award screens over an opened town, taps them or leaves them alone, and checks that the
 * gift is given once, the screen goes away and the counters agree. Present shows an award with its
 * items, Open shows a bare screen, and both keep the running task in the fixture. The hide event
 * and the award's callback are counted separately, as a screen may vanish without giving anything.
 * Gold is measured against the amount noted once the town is open.
 */
#include "data/config/DataHolder.h"
#include "framework/events/EventsBus.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "town/awards/MapAwards.h"
#include "town/awards/screens/BonusAwardScreenView.h"
#include "town/awards/screens/CookingEventScreenView.h"
#include "town/awards/screens/RateUsAwardScreenView.h"
#include "town/awards/screens/WinnersEventInfoScreenView.h"
#include "ui/awards/AwardsRenderer.h"
#include "ui/hud/HudEvents.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {
namespace {

using enum ContentType;

using testing::Contains;
using testing::HasSubstr;

struct AwardScreensTest : PlayTest {
    void SetUp() override {
        PreparePlayer(6);
        OpenTown();
        goldBefore = The<PlayerProfile>().Gold();
        hidings = EventsBus::Listen<AwardScreenHideEvent>([this] { ++hidden; });
    }
    // The task is dropped while the town still stands, before the base class takes the app down.
    void TearDown() override {
        shown = {};
        PlayTest::TearDown();
    }
    template <class Award>
    void Present(std::vector<AwardItemData> items) {
        // The callback counts how often the gift is given; a count of 2 would betray a double tap
        // that paid twice.
        auto award = MapAwardsFactory::Build<Award>(NewDayAwardData{std::move(items), [this] { ++given; }});
        award->SetSource("newday_1");
        shown = award->ShowAsync();
    }
    template <class Screen>
    Screen& Open() {
        auto& screen = The<AwardScreenViewFactory>().Build<Screen>();
        shown = screen.ShowAsync();
        return screen;
    }
    // Taps until the hide event arrives and gives up after 201 taps, so a stuck screen fails the
    // test and does not hang it. The two seconds after it let what follows the hiding finish.
    void TapWildlyUntilHidden() {
        for (int taps = 0; hidden == 0; ++taps) {
            if (taps > 200) Fail("The screen stays");
            TapTheSky();
        }
        PlayFor(2);
    }
    int GoldGained() const { return The<PlayerProfile>().Gold() - goldBefore; }
    // This is the number on the panel, which may differ from the profile's gold while coins are
    // counted in.
    static int GoldShown() { return The<PlayerResourcesUI>().GoldPanel().GetCurrentValue(); }

    int goldBefore = 0, hidden = 0, given = 0;
    Task<> shown;
    Subscription hidings;
};

TEST_F(AwardScreensTest, ADaysGiftArrivesOnceUnderWildTappingAndOutlivesTheBattery) {
    const int counted = Player().analyticsData.CurrencyOtherGet();
    // The gold items make 100 + 50 = 150, and the analytics counter must grow by the same sum. The
    // bonus adds no gold.
    Present<NewDayMapAward>({{ContentType::Gold, 0, 100}, {Bonus, 100, 1}, {ContentType::Gold, 0, 50}});
    TapWildlyUntilHidden();
    EXPECT_EQ(given, 1);
    EXPECT_EQ(hidden, 1);
    EXPECT_EQ(Player().analyticsData.CurrencyOtherGet() - counted, 150);
    EXPECT_FALSE(BaseAwardScreenView::IsAwardScreenActive());
    EXPECT_FALSE(Scenes::FindComponent<BaseAwardScreenView>());
    // The game is killed rather than quit, so the gold must have been saved by then to be found in
    // the next run.
    Kill();

    OpenTown();
    EXPECT_EQ(GoldGained(), 150);
}

TEST_F(AwardScreensTest, ATapWhileTheLidComesOffTakesNothing) {
    Present<NewDayMapAward>({{ContentType::Gold, 0, 50}});
    Await("the box", BaseAwardScreenView::IsAwardScreenActive);
    // Neither this tap nor the one a second later may take the award: six seconds on it is
    // ungiven, and its 50 can still be read.
    TapTheSky();
    PlayFor(1);
    TapTheSky();
    PlayFor(6);
    EXPECT_EQ(given, 0);
    EXPECT_TRUE(Reads("50"));
}

TEST_F(AwardScreensTest, ABadItemCostsNeitherTheOthersNorTheMorning) {
    Complaints.Expect("missing content processor");
    // No processor exists for type 50. That item is complained of and skipped, while the gold
    // behind it still arrives.
    Present<NewDayMapAward>({{ContentType(50), 0, 1}, {ContentType::Gold, 0, 50}});
    TapWildlyUntilHidden();
    EXPECT_EQ(GoldGained(), 50);
    EXPECT_EQ(given, 1);
}

TEST_F(AwardScreensTest, AHidingThatFailsStillGivesAndEnds) {
    Present<NewDayMapAward>({{Booster, 0, 1}, {ContentType::Gold, 0, 50}});
    Await("the box", BaseAwardScreenView::IsAwardScreenActive);
    // Without its target the booster's flight fails in the middle of hiding. Both the screen and
    // the award complain, yet the gold, the callback and the removal must still happen.
    Find("PlayM3Button").Destroy(); // where the booster should fly
    Complaints.Expect("Hiding an award screen");
    Complaints.Expect("Hiding new day award screen");
    TapWildlyUntilHidden();
    EXPECT_EQ(GoldGained(), 50);
    EXPECT_EQ(given, 1);
    EXPECT_FALSE(Scenes::FindComponent<BaseAwardScreenView>());
}

TEST_F(AwardScreensTest, ADaysGiftThatIsLeftUnopenedIsReportedAsLost) {
    Present<NewDayMapAward>({{ContentType::Gold, 0, 50}});
    PlayFor(1);
    // The screen is destroyed from outside, before anyone took the gift. The callback must stay
    // silent, and the day's event carries false.
    Find("NewDayAwardScreenView").Destroy();
    PlayFor(0.1);
    EXPECT_EQ(given, 0);
    EXPECT_THAT(AnalyticsLines("product"),
                Contains(testing::AllOf(HasSubstr("Day Complete"), HasSubstr("=false"))));
}

TEST_F(AwardScreensTest, TheCounterStepsBackAndCountsAnEventsCoinsIn) {
    int lost = 0;
    const Subscription losses = EventsBus::Listen<AchievementRewardNotReceivedEvent>([&] { ++lost; });
    Present<EventAward>({{ContentType::Gold, 0, 55}, {InfinityLives, 0, 1800}, {Booster, 1, 1, 7200, true}});
    // The showing is done once the box stands there, not when the screen is gone; that end comes
    // with the hide event. The 1800 and 7200 seconds read as 30m and 2h.
    Await("the box", [&] { return shown.IsDone(); });
    TapTheSky();
    PlayFor(2.5);
    EXPECT_TRUE(Reads("30m"));
    EXPECT_TRUE(Reads("2h"));

    TapTheSky();
    std::vector<int> counted;
    Await("the screen's end", [&] {
        const int gain = GoldShown() - goldBefore;
        // Only changes are noted, so a value that stays for many frames counts once. The panel
        // starts with all 55 coins, steps back to 27 and returns to 55, with no other value seen
        // between.
        if (counted.empty() || counted.back() != gain) counted.push_back(gain);
        return hidden > 0;
    });
    EXPECT_THAT(counted, testing::ElementsAre(55, 27, 55));
    PlayFor(1);
    EXPECT_EQ(lost, 0);
    EXPECT_TRUE(Sees(*Find("PlayM3Button").Find("Body")));
}

TEST_F(AwardScreensTest, TheThanksThatWerePaidAreCountedIntoThePurse) {
    const int reward = DataHolder::Instance().TryGetData<RateUsConfig>()->RateUsReward;
    auto& purse = *Open<RateUsAwardScreenView>().Object().GetInChildren<RewardGoldPanel>();
    PlayFor(0.5);
    // The reward is in the profile already. The purse therefore starts that much lower and counts
    // up to the amount noted before, and the profile gains nothing more.
    EXPECT_EQ(purse.GetCurrentValue(), goldBefore - reward);
    TapWildlyUntilHidden();
    EXPECT_EQ(purse.GetCurrentValue(), goldBefore);
    EXPECT_EQ(GoldGained(), 0);
    EXPECT_EQ(hidden, 1);
}

TEST_F(AwardScreensTest, TheBonusScreenGivesBackJustItsOwnRequestToHideTheHud) {
    // The test makes its own request to hide the HUD before the screen makes another. The screen's
    // end takes back just one, so the HUD stays hidden until the test takes back the first.
    EventsBus::Publish(ShowHudEvent{false});
    const Task<> hiding = Open<BonusAwardScreenView>().WaitHideCall();
    PlayFor(0.6);
    EXPECT_FALSE(hiding.IsDone());
    TapWildlyUntilHidden();
    EXPECT_TRUE(hiding.IsDone());
    EXPECT_FALSE(Sees(*Find("PlayM3Button").Find("Body")));
    EventsBus::Publish(ShowHudEvent{true});
    AwaitShown(*Find("PlayM3Button").Find("Body"), 1);
}

TEST_F(AwardScreensTest, NoTappingTakesTheWishAwayBeforeItIsRead) {
    Open<CookingEventScreenView>().SetText("Beware of geese");
    bool wasRead = false;
    // The text is looked for before each tap, and once it has been read the flag stays set.
    Await("the screen's end", [&] {
        wasRead |= Reads("Beware of geese");
        TapTheSky();
        return hidden > 0;
    });
    EXPECT_TRUE(wasRead);
    PlayFor(1);
    EXPECT_FALSE(Scenes::FindComponent<BaseAwardScreenView>());
}

TEST_F(AwardScreensTest, TheWinnersScreenLeavesByItselfWithoutARunningEvent) {
    Open<WinnersEventInfoScreenView>().SetCallback([this] { ++given; });
    // Nobody taps here: with no event running the screen must end by itself, call back once and
    // bring the HUD back.
    PlayFor(1);
    EXPECT_TRUE(shown.IsDone());
    EXPECT_EQ(given, 1);
    EXPECT_FALSE(Scenes::FindComponent<BaseAwardScreenView>());
    EXPECT_TRUE(Sees(*Find("PlayM3Button").Find("Body")));
}

TEST_F(AwardScreensTest, ARowOfAwardsShrinksToWhatItIsGiven) {
    auto& row = *Instantiate("Map/UI/Items/AwardsRenderer", &Find("ScreenSpaceUI")).Get<AwardsRenderer>();
    row.Render({{ContentType::Gold, 771}, {Booster, 772}});
    PlayFrame();
    EXPECT_TRUE(Reads("772"));
    // The second rendering has one award less than the first, so the slot that read 772 must
    // vanish while the remaining one changes to 773.
    row.Render({{ContentType::Gold, 773}});
    PlayFrame();
    EXPECT_TRUE(Reads("773"));
    EXPECT_FALSE(Reads("772"));
}

} // namespace
} // namespace Tallow
