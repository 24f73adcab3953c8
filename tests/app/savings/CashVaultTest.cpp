/*
 * Plays the box that saves up coins from won levels and sells them: its opening, its filling, its
 * sale and its rest afterwards. A test prepares a player with a level and a sum, enters the town
 * and then wins levels or pays by tapping. The saved count is compared with what the windows and
 * the icon show, as these count up later than the data changes. Purchases are also refused, cut
 * off by a kill and repeated, to see that coins and gold agree in the end.
 */
#include "platform/core/Preferences.h"
#include "platform/interface/RectTransform.h"
#include "tests/app/savings/SavingsTest.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct CashVaultTest : SavingsTest {
    static constexpr const char* Icon = "CashVaultIconView/Body";

    static int Coins() { return Player().cashVaultData.CurrentCoinsCount(); }
    static CashVaultStatus Status() { return Player().cashVaultData.CashVaultStatus(); }
    bool IsGreeted() { return IsGreetedBy<CashVaultIntroWindowModel>(); }
    void PrepareBox(int level, int coins) {
        PreparePlayer(level, [=](UserDataContainer& player) { Savings::FillBox(player, coins); });
    }
    void OpenBox() {
        PlayThroughTown();
        Tap(Icon);
        AwaitWindow<CashVaultIntroWindowModel>();
    }
    // The fill's share of the room it has, which is the bar's width less 16. It follows the
    // animation, so it has to be read at the right moment.
    float BarFill() {
        return RectTransform::Of(Find("Bar/Fill")).Size().x /
               (RectTransform::Of(Find("Content/Bar")).Size().x - 16);
    }
};

TEST_F(CashVaultTest, ItOpensAtItsLevelAndSellsNothingBelowItsMinimum) {
    PreparePlayer(11);
    Arrive();
    EXPECT_FALSE(IsGreeted());
    WinNextLevel();
    EXPECT_EQ(Coins(), 0);
    ASSERT_TRUE(IsGreeted());
    Tap("Frame/Info");
    AwaitWindow<CashVaultInfoWindowModel>();
    CloseWindow();
    AwaitWindow<CashVaultIntroWindowModel>();
    EXPECT_FALSE(Sees("Pay/Button"));
    Tap("Content/Ok");

    OpenBox();
    Tap("Pay/Button");
    PlayFor(0.5);
    EXPECT_TRUE(Reads("won’t budge below 300"));
    EXPECT_FALSE(The<CashVaultProvider>().IsBeingBought());
}

// The box starts 10 below its minimum of 300, so one win passes that mark; later it is set 10
// below its maximum, so the next win passes that one too.
TEST_F(CashVaultTest, WinsTakeItPastEachMark) {
    PrepareBox(12, 290);
    Arrive();
    EXPECT_FALSE(IsGreeted());
    const int most = The<CashVaultProvider>().MaxValue();
    // A win adds twice the coins that WinNextLevel returns.
    const int saved = 290 + 2 * WinNextLevel();
    EXPECT_EQ(Coins(), saved);
    ASSERT_TRUE(IsGreeted());
    // Read before the bar has moved far: 290 lies just under the middle, and the bar needs the
    // next two seconds to reach the new sum.
    EXPECT_LT(BarFill(), 0.52f);
    PlayFor(2);
    // The minimum sits in the middle of the bar: 300 coins give 0.5 and the maximum gives 1, with
    // a straight line between them.
    EXPECT_NEAR(BarFill(), 0.5f + 0.5f * float(saved - 300) / float(most - 300), 0.002f);
    EXPECT_EQ(TextOf("CashVaultTooltip"), std::to_string(saved));
    PlayThroughTown();
    // The icon still shows the old count, though the data already holds the new one. It catches up
    // after the "+" label has appeared.
    EXPECT_EQ(TextOf("CashVaultIconView/Counter"), "290");
    AwaitShown("AddGoldMap/Count");
    EXPECT_EQ(TextOf("AddGoldMap/Count"), Format("+{0}", saved - 290));
    PlayFor(2.5);
    EXPECT_EQ(TextOf("CashVaultIconView/Counter"), std::to_string(saved));

    // The win brings more than the 10 that fit, and the rest is dropped: the count stops at the
    // maximum exactly.
    Player().cashVaultData.SetCurrentCoinsCount(most - 10);
    WinNextLevel();
    EXPECT_EQ(Coins(), most);
    ASSERT_TRUE(IsGreeted());
    EXPECT_TRUE(Reads("Full to the lid"));
    PlayThroughTown();
    EXPECT_EQ(Status(), CashVaultStatus::Complete);

    WinNextLevel();
    EXPECT_FALSE(IsGreeted());
    EXPECT_EQ(Coins(), most);
}

TEST_F(CashVaultTest, ItMayBeReopenedWhileItsCoinsAreCounted) {
    PrepareBox(13, 290);
    EnterTown();
    PlayThroughTown();
    // 290 + 400 = 690 leaves a long way to count, so closing after half a second interrupts it.
    // Whatever is left of the interrupted counts must not spoil the final number.
    The<CashVaultProvider>().AddCoins(400);
    for (int time = 0; time < 3; ++time) {
        The<IOpenWindowCommand>().Execute<CashVaultIntroWindowModel>();
        PlayFor(0.5);
        The<ICloseWindowCommand>().Execute();
        PlayFor(0.1);
    }
    OpenBox();
    EXPECT_EQ(TextOf("CashVaultTooltip"), std::to_string(Coins()));
}

TEST_F(CashVaultTest, ATapEndsTheScreenOfAWinAndTheCoinsAreSavedOnce) {
    // Once the screen is ended by a tap, once the game is quit in the middle of it. Both must end
    // with 100 plus one gain, neither none nor two.
    for (const bool quits : {false, true}) {
        UseDataFolder(quits ? "quits" : "taps");
        PrepareBox(13, 100);
        UseLevel(QuickWin::Map, 13);
        Start(13);
        WinLevel();
        AwaitStep("CashVault", 60);
        const int saved = 2 * The<Match3AwardsApplyer>().Get();
        PlayFor(0.6);
        EXPECT_EQ(TextOf("Sum/Gain"), Format("+{0}", saved));
        if (!quits) {
            TapTheSky();
            AwaitStep("AwardScreen", 0.6);
            // The tap has ended the step, so its tooltip must not turn up late over the award
            // screen.
            EXPECT_FALSE(PlayUntil([&] { return Sees("CashVaultTooltip/Sheet"); }, 3));
            TapThroughWin();
        }
        Quit();
        OpenTown();
        EXPECT_EQ(Coins(), 100 + saved);
    }
}

TEST_F(CashVaultTest, BoughtDuringTheDiscountItPaysExactlyItsCoinsAndSleepsAWeek) {
    PrepareBox(22, 640);
    Arrive();
    OpenBox();
    ASSERT_TRUE(Player().offers.ActiveDiscount());
    const int gold = Gold();
    // Remembered now, because the button may be gone when this place is tapped again below.
    const glm::vec2 button = PointOf("Pay/Button");
    Tap("Pay/Button");
    EXPECT_FALSE(Sees("Frame/Close") || Sees("Frame/Info"));
    // A tap in the corner, beside the window, must not close it while the payment runs.
    TapAt({20, 20});
    EXPECT_EQ(OpenWindows().size(), 1u);
    Await("the gold", [&] { return Gold() != gold; });
    TapAt(button); // while the coins fly
    EXPECT_FALSE(The<CashVaultProvider>().IsBeingBought());
    AwaitNoWindow();
    AwaitGone(Icon);
    // The discount touches the price alone: the 640 coins in the box become 640 gold.
    EXPECT_EQ(Gold(), gold + 640);
    EXPECT_EQ(Coins(), 0);
    Tap("GoldPanel/Plus");
    AwaitWindow<BankWindowModel>();

    Quit();
    // Six days are short of the week, and two more make eight, which is past it.
    Pass(std::chrono::days(6));
    EnterTown();
    EXPECT_FALSE(IsGreeted());
    Quit();
    Pass(std::chrono::days(2));
    EnterTown();
    EXPECT_TRUE(IsGreeted());
}

TEST_F(CashVaultTest, ARefusalOrNoNetworkLeavesItAsItWas) {
    Complaints.Expect("OnPurchaseFailed");
    PrepareBox(13, 400);
    EnterTown();
    OpenBox();
    Tap("Pay/Button");
    // After EnterTown the payment finds no connection; the store's answer below needs Arrive.
    AwaitWindow<NoConnectionWindowModel>();

    Arrive();
    OpenBox();
    Store().Script.Answer = StoreAnswer::Refuse;
    Tap("Pay/Button");
    AwaitShown("Pay/Circle");
    CloseWindow();
    AwaitNoWindow();
    AwaitShown(Icon);
    EXPECT_EQ(Coins(), 400);
}

TEST_F(CashVaultTest, AKillDuringThePurchaseLosesNothing) {
    PrepareBox(13, 400);
    Arrive();
    OpenBox();
    // Taken before both purchases, so the final sum also shows that the first one, cut off before
    // its answer, brought nothing.
    const int gold = Gold();
    Tap("Pay/Button");
    Kill(); // before the store has answered

    Arrive();
    OpenBox();
    Tap("Pay/Button");
    // Writes by hand what a paid but undelivered purchase leaves behind. It has to be saved at
    // once, as the kill would lose it.
    Preferences::SetString("StorePayments", R"({"paid": "kvo.tallowmere.goldensafe"})");
    Preferences::Save();
    Kill(); // paid, and not delivered

    // The first visit delivers the 400 gold, the second shows that they are not delivered again.
    for (int visit = 0; visit < 2; ++visit) {
        Arrive();
        EXPECT_FALSE(IsGreeted());
        PlayFor(1);
        EXPECT_EQ(Gold(), gold + 400);
        EXPECT_EQ(Coins(), 0);
        EXPECT_FALSE(Sees(Icon));
    }
}

} // namespace Tallow
