/*
 * Follows the book of coupons from its first greeting through filling, sale and last chance to its
 * sleep and return. The tests set its state in a prepared save or add coupons through the
 * provider, then move between town and levels. The status runs from InProgress over
 * ReadyToComplete to Complete when the sale opens, then to Expired when its time is up, and to
 * Sleep after a purchase or the last chance. Much depends on when a window finds its moment, so
 * the tests leave, kill or unplug the game at awkward points.
 */
#include "economy/coupons/CumulativeOfferPaymentContainer.h"
#include "tests/app/savings/SavingsTest.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"
#include "town/events/VisitWindows.h"

namespace Tallow {

struct CouponsTest : SavingsTest {
    using enum CumulativeOfferStatus;
    using Window = CumulativeOfferIntroWindowModel;
    static constexpr const char* Icon = "CumulativeOfferIconView/Body";

    static int Coupons() { return Player().cumulativeOfferData.CurrentCouponsCount(); }
    static CumulativeOfferStatus Status() { return Player().cumulativeOfferData.CumulativeOfferStatus(); }
    void PrepareBook(int level, int coupons, CumulativeOfferStatus status = InProgress) {
        PreparePlayer(level, [=](UserDataContainer& player) {
            Savings::FillBook(player, coupons, status);
            Savings::FillBox(player, 0); // nothing else greets him
            player.playerData.SetPlayerName("Robin");
        });
    }
    // The sale opens by itself in a town that is played on. The wait stops at the change of
    // status, so that the window is not closed as one of those on the way.
    void AwaitSale() {
        PlayThroughTown([] { return Status() == Complete; });
        AwaitWindow<Window>();
    }
};

TEST_F(CouponsTest, TheyBeginAtAHardLevelThatIsLateEnough) {
    // Level 18 has to stay the last case: the taps after the loop go on in the town that it leaves
    // open.
    for (const auto& [level, begins] : {std::pair(10, false), {17, false}, {18, true}}) {
        PreparePlayer(level, [](UserDataContainer& player) { Savings::FillBox(player, 0); });
        EnterTown();
        EXPECT_EQ(IsGreetedBy<Window>(), begins) << level;
    }
    Tap("Intro/Go");
    PlayThroughTown();
    AwaitShown("PlayM3Button/OneCoupon");
    Tap(Icon);
    AwaitWindow<Window>();
    Tap("Frame/Info");
    AwaitWindow<CumulativeOfferInfoWindowModel>();
    CloseWindow();
    AwaitWindow<Window>();
    Tap("Intro/Go");
    AwaitWindow<StartLevelWindowModel>();
    EXPECT_TRUE(Sees("Content/Play/OneCoupon"));
    EXPECT_FALSE(Sees("Content/Play/TwoCoupons"));
}

TEST_F(CouponsTest, HardWinsFillTheBookAndItsPackageArrivesAsShown) {
    PrepareBook(18, 3);
    Arrive();
    // From 3 coupons the wins give +1, +0 and +2. The last one overshoots the five that are
    // needed, and the surplus is kept, hence "6/5" below.
    for (int expected : {4, 4, 6}) { // a hard level, a plain one, a very hard one
        PlayThroughTown();
        WinNextLevel();
        EXPECT_EQ(Coupons(), expected);
    }
    PlayThroughTown();
    Await("the icon to count", [&] { return TextOf("CumulativeOfferIconView/Bar") == "6/5"; });
    AwaitSale();
    PlayFor(2);
    std::vector<std::string> shown;
    // Joins the two amounts of each item, the plain and the doubled one, in the order in which the
    // package shows them.
    for (PaymentItem* item : Find("Content/Package").GetAllInChildren<PaymentItem>())
        shown.push_back(TextOf(*item->Object().Find("Half")) + " " + TextOf(*item->Object().Find("Whole")));
    EXPECT_THAT(shown, testing::ElementsAre("x500 x1000", "x1 x2", "x3 x6", "1.5h 3h"));

    const auto brooms = [] { return Player().bonusesData.GetBonusCount(BonusType::Broom); }; // the pasture's
    // Both are counted just before paying, since the player may own some already. The purchase
    // must then add the doubled amounts, 1000 and 6, and not the halves.
    const int gold = Gold(), broomsBefore = brooms();
    Tap("Pay/Button");
    AwaitNoWindow();
    AwaitGone(Icon);
    EXPECT_EQ(Gold(), gold + 1000);
    EXPECT_EQ(brooms(), broomsBefore + 6);
    EXPECT_EQ(Status(), Sleep);
}

TEST_F(CouponsTest, ALookIntoTheFullBookDoesNotHoldUpItsSale) {
    PrepareBook(19, 4);
    Arrive();
    // 4 + 1 = 5 fills the book without a win.
    The<CumulativeOfferProvider>().UpdateCouponsCountWithCheat(1);
    PlayThroughTown();
    Tap(Icon);
    AwaitWindow<Window>();
    // Opening the full book by hand must not count as its sale: the status stays, and the sale
    // still comes by itself after closing.
    EXPECT_EQ(Status(), ReadyToComplete);
    CloseWindow();
    AwaitNoWindow();
    AwaitSale();
}

TEST_F(CouponsTest, ABookThatRunsOutIsShownOnceMoreAndComesBackAfterAWeek) {
    // The time runs out once while he stays in the town and once while the game is closed. Both
    // must lead to one last chance and then to sleep.
    for (const bool isAway : {false, true}) {
        UseDataFolder(isAway ? "away" : "there");
        PrepareBook(18, 5, ReadyToComplete);
        Arrive();
        AwaitSale();
        CloseWindow();
        PlayFor(1);
        // The sale lasts 23 hours and a few seconds of it have passed, so any rest from 22:59:50
        // to 22:59:59 fits.
        EXPECT_THAT(TextOf("CumulativeOfferIconView/Plate"), testing::StartsWith("22:59:5"));
        if (isAway) Quit();
        Pass(std::chrono::hours(23));
        if (isAway) Arrive();
        PlayUpTo<Window>();
        EXPECT_TRUE(Reads("Last chance!"));
        CloseWindow();
        EXPECT_FALSE(PlayUntil([&] { return Sees(Icon); }, 2));
        EXPECT_TRUE(OpenWindows().empty());
        EXPECT_EQ(Status(), Sleep);
    }
    Quit();
    // Eight days are more than the week of sleep, and the book comes back empty.
    Pass(std::chrono::days(8));
    EnterTown();
    EXPECT_TRUE(IsGreetedBy<Window>());
    EXPECT_EQ(TextOf("Intro/Bar"), "0/5");
}

TEST_F(CouponsTest, ALastChanceThatFindsNoMomentComesOnceAtALaterVisit) {
    // Each entry spoils one visit in which the last chance was due. The loop then arrives anew and
    // expects it there, once.
    const std::pair<const char*, std::function<void()>> hindrances[] = {
        {"he plays on as it runs out",
         [&] {
             // The prepared book has already expired, so its time is started again to let it run
             // out during this visit. He leaves for the level as soon as it has.
             The<CumulativeOfferProvider>().StartTimeLimit();
             Travel::Revisit(*this);
             PlayThroughTown();
             Pass(std::chrono::hours(23));
             Await("its end", [] { return Status() == Expired; });
             Travel::ToLevel(18);
             AwaitScene(SceneType::Match3);
         }},
        {"there is no connection",
         [&] {
             // The network is healed before the lambda ends, because the next arrival needs it.
             Sandbox().Unplug();
             PlayThroughTown();
             PlayFor(3);
             Sandbox().Heal();
         }},
        {"the battery dies in sight of it",
         [&] {
             // The window is in sight but not closed when the game dies, so the last chance must
             // not count as used.
             PlayUpTo<Window>();
             Kill();
         }},
    };
    for (const auto& [what, hinder] : hindrances) {
        SCOPED_TRACE(what);
        // Every case gets a folder of its own, or the sleeping book of one would be carried into
        // the next.
        UseDataFolder(what);
        PrepareBook(18, 5, Expired);
        Arrive();
        hinder();
        Arrive();
        The<VisitWindows>().TryInvite(); // an announcement
        ASSERT_TRUE(IsGreetedBy<Window>());
        EXPECT_TRUE(Reads("Last chance!"));
        CloseWindow();
        PlayThroughTown();
        EXPECT_EQ(Status(), Sleep);
        // One more visit shows that the last chance does not come a second time.
        Travel::Revisit(*this);
        EXPECT_FALSE(IsGreetedBy<Window>());
    }
}

TEST_F(CouponsTest, WhoPlaysOnAtOnceDoesNotMissAFullBook) {
    PrepareBook(19, 4);
    Arrive();
    The<CumulativeOfferProvider>().UpdateCouponsCountWithCheat(1);
    PlayThroughTown();
    // He leaves right after the book has filled, before the sale was awaited. The next visit must
    // open it, so the wait also ends in a free town, where the check would then fail instead of
    // hanging.
    Travel::Revisit(*this);
    PlayThroughTown([this] { return IsTownFree() || Status() == Complete; });
    PlayFor(0.1);
    EXPECT_EQ(Status(), Complete);
}

} // namespace Tallow
