/*
 * Follows limited offers from the moment they start to their purchase or expiry, mainly the start
 * parcel, which is offer 1, and its last chance, which is offer 2. Time is moved on with Pass,
 * restarts are made with Quit or Kill, and the scripted store decides how a purchase ends. What
 * the service says runs is compared with what the town shows, the parcel on the map and the icon
 * in the HUD. The last case checks the trigger conditions alone, without starting the game.
 */
#include "analytics/notifications/NotificationLaunch.h"
#include "data/economy/ScriptedStore.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/PlayerProfile.h"
#include "economy/offers/OfferService.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Preferences.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Travel.h"
#include "town/hud/OpenM3Button.h"

namespace Tallow {

using namespace std::chrono_literals;

class OffersTest : public PlayTest {
protected:
    static bool Runs(int offerId) { return bool(The<OfferService>().GetActiveOfferById(offerId)); }
    static bool HasParcel() { return Scenes::FindNamed("StartBundleBox") != nullptr; }
    static BaseIconView* IconOf(int offerId) {
        const auto icons = Scenes::FindComponents<BaseIconView>();
        // The icons are searched anew at each call, since they come and go with their offers. The
        // result is null when the offer has no icon, so a caller that taps it must know that it is
        // there.
        const auto icon = std::ranges::find(icons, offerId, &BaseIconView::OfferId);
        return icon == icons.end() ? nullptr : *icon;
    }
    static bool HasIconOf(int offerId) { return IconOf(offerId) != nullptr; }
    /// By the way that has a server: nothing is sold offline.
    void Visit() {
        // Some cases come here with the game already running, and then this is a restart that has
        // to load what was saved.
        Quit();
        Sandbox();
        BootIntoTown();
        PlayThroughTown();
    }
    void ReceiveParcel() {
        // The offer is made ready in the saved data before the game starts, so no level has to be
        // won for it.
        PreparePlayer(12, [](UserDataContainer& player) {
            player.offers.AddReadyOffer(1, OfferTriggerType::FinishedLevel);
        });
        Visit();
    }
    void TapParcel() {
        // The parcel stands on the map, so the camera has to be brought to it before it can be
        // tapped.
        LookAt(glm::vec2(Scenes::FindNamed("StartBundleBox")->Position()));
        Tap("StartBundleBox");
    }
    void AwaitLastChance() {
        // Offer 2 joins the parcel shortly before its end. At 23 h 35 min both run, and half an
        // hour more, 24 h 5 min in all, is past the end of both.
        Pass(23h + 35min);
        Await("the last chance", [] { return Runs(2); });
        PlayFor(2);
        PlayThroughTown(); // whatever else a day has brought
        TapParcel();
        AwaitWindow<OneTimeStartBundleWindowModel>();
    }
    /// The purchase brought its gold, nothing more is asked, and the parcel is gone.
    void ExpectSoldOnce(int goldBefore) {
        AwaitNoWindow();
        // Two seconds in which a leftover question or a second delivery would show itself.
        PlayFor(2);
        EXPECT_TRUE(OpenWindows().empty());
        EXPECT_EQ(Gold(), goldBefore + 500);
        EXPECT_FALSE(HasParcel() || HasIconOf(1));
    }
};

TEST_F(OffersTest, TheParcelComesAfterLevelNineAndGoesWithItsTime) {
    UseLevel(QuickWin::Map, 9);
    Start(9);
    WinLevel();
    // The game dies right after the win, so the offer has to have been saved by then.
    Kill(); // it comes all the same
    OpenTown();
    EXPECT_FALSE(HasParcel()) << "it waits for the store";
    Quit();
    Sandbox();
    BootIntoTown();
    PlayUpTo<StartBundleOfferWindowModel>();
    PlayThroughTown();
    EXPECT_TRUE(HasParcel() && HasIconOf(1));

    AwaitLastChance();
    CloseWindow();
    Tap("GoldPanel/Plus"); // the HUD is back before the question
    AwaitWindow<OneTimeStartBundleWindowModel>();
    CloseWindow();
    Tap("MessageBoxWindow/Yes");
    AwaitWindow<OneTimeStartBundleWindowModel>();
    CloseWindow();
    // The tap is repeated until a window answers it, as the HUD may not take it at once after the
    // last window closes.
    Await("the question", [&] {
        TapAt(PointOf(*IconOf(1)));
        return !OpenWindows().empty();
    });
    // No gives up the last chance alone. Offer 1 still runs, so the parcel opens its ordinary
    // window again.
    Tap("MessageBoxWindow/No");
    AwaitNoWindow();
    PlayFor(1);
    EXPECT_TRUE(OpenWindows().empty());
    EXPECT_FALSE(Runs(2));

    TapParcel();
    AwaitWindow<StartBundleOfferWindowModel>();
    // The time runs out while the window is open, and it has to close by itself.
    Pass(30min);
    AwaitNoWindow();
    EXPECT_FALSE(Runs(1) || Runs(2) || HasParcel() || HasIconOf(1));
}

TEST_F(OffersTest, TheGameMayEndWhileTheParcelIsIntroduced) {
    for (const bool quits : {false, true}) {
        UseDataFolder(quits ? "quits" : "leaves");
        PreparePlayer(12, [](UserDataContainer& player) {
            player.offers.AddReadyOffer(1, OfferTriggerType::FinishedLevel);
        });
        Sandbox();
        BootIntoTown();
        // Stops while the arrow points at the parcel, which is the middle of its introduction.
        PlayThroughTown([this] { return Sees("StartBundleBox/Arrow"); });
        // This round ends here, so the game is taken down in the middle of the introduction. The
        // other round leaves the town and comes back, and the level button must not have stayed
        // hidden.
        if (quits) continue;
        Travel::Revisit(*this);
        PlayThroughTown();
        EXPECT_TRUE(The<OpenM3Button>().Object().IsActiveInHierarchy());
    }
}

TEST_F(OffersTest, AParcelThatGoesWhileThePhoneSleepsLeavesNoLastChance) {
    ReceiveParcel();
    // One step goes over both the start of the last chance and the end of the parcel, so the last
    // chance must not begin from an offer that is already over.
    Pass(25h);
    Await("its end", [] { return !Runs(1); });
    PlayFor(2);
    EXPECT_FALSE(Runs(2));
}

TEST_F(OffersTest, ALastChanceThatIsBoughtAsksNothingMore) {
    ReceiveParcel();
    const int gold = Gold();
    AwaitLastChance();
    Tap("Pay/Button");
    ExpectSoldOnce(gold);
}

TEST_F(OffersTest, TheParcelIsSoldInTheBankToo) {
    ReceiveParcel();
    const int gold = Gold();
    Tap("GoldPanel/Plus");
    AwaitWindow<BankWindowModel>();
    Tap("OfferBankItem/Pay/Button");
    ExpectSoldOnce(gold);
}

TEST_F(OffersTest, TheParcelPutsItselfForward) {
    const std::string shop = "Data/DataPacks/config/common/payments.json", triggers = "\"TriggerConfigs\": [";
    // The trigger is put at the head of the list by replacing text, so the search string has to
    // match the asset's spelling and spaces exactly.
    UseAsset(shop, Replace(Files::ReadAsset(shop), triggers, triggers + R"(
        { "Id": 99, "Type": "MapLoading", "TriggeredOfferId": 1, "IsForceWindowTrigger": true },)"));
    UseLevel(QuickWin::Map, 12);
    ReceiveParcel();
    auto& notifications = The<ActionableHandlerContainer>();
    // A notification about offers is handled while the game runs and has to open the parcel's
    // window without a tap on the parcel.
    notifications.Handle({.ActionableType = ActionableType::Offers});
    AppScope().Run(notifications.ProcessActiveHandler());
    AwaitWindow<StartBundleOfferWindowModel>();
    CloseWindow();

    The<Match3ProgressionWrapper>().SetLevelsPlayedCount(1); // each third visit
    StartLevelFromTown();
    WinLevel();
    TapThroughWin();
    PlayUpTo<StartBundleOfferWindowModel>();
    PlayThroughTown();

    Pass(11min);
    PlayThroughTown();
    Tap("GoldPanel/Plus"); // nothing is bought
    AwaitWindow<BankWindowModel>();
    CloseWindow();
    AwaitWindow<StartBundleOfferWindowModel>();
}

TEST_F(OffersTest, AWindowKeepsToItsOwnPurchase) {
    Complaints.Expect("OnPurchaseFailed");
    ReceiveParcel();
    // The bundle is cancelled and other products get the default answer, both after two seconds.
    // The pack is asked for one second before the bundle, so it is answered about a second
    // earlier, while the window still waits for its own.
    Store().Script = {.AnswerMilliseconds = 2000,
                      .Answers = {{"kvo.tallowmere.startbundle", StoreAnswer::Cancel}}};
    TapParcel();
    AwaitWindow<StartBundleOfferWindowModel>();
    The<IPaymentService>().BuyProduct("kvo.tallowmere.pack1");
    PlayFor(1);
    Tap("Pay/Button");
    Await("the other purchase", [] { return Player().offers.PurchasesCount() == 1; });
    PlayFor(0.2);
    // The answer to the other purchase must not stop this window's circle.
    EXPECT_TRUE(Sees("Pay/Circle"));
    CloseWindow(); // its button is back after the answer
    EXPECT_TRUE(Runs(1));
}

TEST_F(OffersTest, AKillBeforeTheStoresAnswerCostsNoParcel) {
    Complaints.Expect("Unfinished transaction");
    ReceiveParcel();
    TapParcel();
    Tap("Pay/Button");
    Kill();
    Visit();
    // The second visit shows that the first one, which found the unfinished purchase, didn't cost
    // the parcel later on.
    Visit();
    EXPECT_TRUE(HasParcel() && HasIconOf(1));
}

TEST_F(OffersTest, AnOfferThatIsDeliveredAfterARestartCountsAsBought) {
    PreparePlayer(70);
    Visit();
    EXPECT_FALSE(HasIconOf(3));
    Pass(std::chrono::days(275)); // from New Year to the fair in October
    Complaints.Allow("config with event id");
    Visit();
    // The rest makes no sense without the offer, so the case stops here if it is missing.
    ASSERT_TRUE(HasIconOf(3));
    const auto brooms = [] { return Player().bonusesData.GetBonusCount(BonusType::Broom); }; // the pasture's
    const int gold = Gold(), broomsBefore = brooms();
    // Writes into the store's saved payments a product that is paid for but not yet delivered, as
    // if the game had ended between the two. The next start has to deliver it.
    Preferences::SetString("StorePayments", R"({"paid": "kvo.tallowmere.harvestbundle"})");
    Preferences::Save();
    // The first visit delivers the goods and the second must not do so again, so the expected sums
    // are the same in both.
    for (int visit = 0; visit < 2; ++visit) {
        Visit();
        EXPECT_EQ(Gold(), gold + 800);
        EXPECT_EQ(brooms(), broomsBefore + 3);
        EXPECT_FALSE(Runs(3) || HasIconOf(3));
    }
}

TEST_F(OffersTest, ARestartKeepsAnOfferToItsLastHourAndDropsWhatIsOverOrUnknown) {
    Complaints.Expect("Offer config from id : 77 not found");
    int end = 0;
    PreparePlayer(12, [&](UserDataContainer& player) {
        end = ServerTime::In(60 * 60);
        player.offers.AddOffer(1, end);
        // One second past its end, so it is dropped. Offer 77 has the latest end an int can hold,
        // so it can go for no other reason than that its id is unknown.
        player.offers.AddOffer(2, ServerTime::In(-1));
        player.offers.AddOffer(77, std::numeric_limits<int>::max());
    });
    Visit();
    EXPECT_EQ(Player().offers.Offers(), (OrderedMap<int, int>{{1, end}}));
    EXPECT_TRUE(HasParcel() && HasIconOf(1));
}

TEST(OfferTriggerTest, PassesExactlyWithinItsBounds) {
    using enum OfferTriggerType;
    constexpr int Now = 1000;
    // Limits are tested on both sides. FinishedLevel wants the exact level, FailLevelForce that
    // level or a later one, and a missing value fails. An expired offer must have ended before
    // Now, so 999 passes and 1000 doesn't. The remainder has to be less than the configured 60, so
    // an end at 1059 passes and 1060 doesn't. Both ends of a date range are excluded.
    const struct {
        OfferTriggerType Type;
        std::vector<int> Configured, Given;
        bool Passes;
    } cases[] = {
        {FinishedLevel, {9}, {9}, true},
        {FinishedLevel, {9}, {10}, false},
        {FailLevel, {9}, {}, false},
        {FailLevelForce, {9}, {10}, true},
        {FailLevelForce, {9}, {8}, false},
        {CloseBankWithotTransaction, {}, {true}, false},
        {OfferExpired, {1}, {1, Now}, false},
        {OfferExpired, {1}, {1, Now - 1}, true},
        {OfferExpired, {1}, {2, Now - 1}, false},
        {RemainderStartBundle, {1, 60, 1}, {1, Now + 59, 1, 0}, true},
        {RemainderStartBundle, {1, 60, 1}, {1, Now + 60, 1, 0}, false},
        {RemainderStartBundle, {1, 60, 1}, {1, Now + 59, 0, 0}, false},
        {RemainderStartBundle, {1, 60, 1}, {1, Now + 59, 1, 1}, false},
        {DateTime, {20, Now - 1, Now + 1}, {20}, true},
        {DateTime, {20, Now - 1, Now + 1}, {19}, false},
        {DateTime, {20, Now, Now + 1}, {20}, false},
        {DateTime, {20, Now - 1, Now}, {20}, false},
    };
    for (const auto& one : cases)
        EXPECT_EQ(OfferTrigger({.Type = one.Type, .Parametr = one.Configured}).Check(one.Given, Now),
                  one.Passes)
            << EnumName(one.Type) << ToJson(one.Given);
    // A type without a condition is refused when the trigger is made, not when it is first
    // checked.
    EXPECT_THROW(OfferTrigger({.Type = OnePurcased}), NotFoundError);
}

} // namespace Tallow
