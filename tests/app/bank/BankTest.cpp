/*
 * Plays the bank window by taps against a store with scripted answers, and checks the outcome both
 * in the player's data and on the screen. A case comes into town either with a server, through
 * Sandbox, PreparePlayer and BootIntoTown in that order, or offline through OpenTown, where a
 * purchase is turned away. The helpers that read tiles search the bank's view, so the bank has to
 * be open before they are called. The store answers some time after the tap, so gold is awaited or
 * given a few seconds before it is compared.
 */
#include "data/economy/ScriptedStore.h"
#include "data/resources/PlayerProfile.h"
#include "economy/bank/BankItemViews.h"
#include "economy/discount/FirstPaymentDiscountController.h"
#include "framework/core/ServerTime.h"
#include "platform/interface/ScrollArea.h"
#include "server/sync/ServerDataProvider.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/Savings.h"

namespace Tallow {

class BankTest : public PlayTest {
protected:
    using Names = std::vector<std::string>;

    /// Nothing is sold offline, so he comes in by the way that has a server.
    void VisitOnline(int level) {
        Sandbox();
        // With the discount marked as complete the bank doesn't open by itself on arrival, and its
        // shelf holds the ordinary packs. A player without this mark meets the discount as soon as
        // he comes into town.
        PreparePlayer(level, [](UserDataContainer& player) { player.offers.SetCompleteDiscount(true); });
        BootIntoTown();
        PlayThroughTown();
    }
    void OpenBank() {
        Tap("GoldPanel/Plus");
        AwaitWindow<BankWindowModel>();
    }
    /// The products on show, without their common beginning.
    static Names Shelf() {
        Names products;
        // Hidden tiles are left out, and the order is that of the view's children, which the cases
        // compare as the order on the shelf.
        for (IBankView* tile : Scenes::FindNamed("BankWindowView")->GetAllInChildren<IBankView>())
            if (tile->Object().IsActive())
                products.push_back(Replace(tile->BundleId(), "kvo.tallowmere.", ""));
        return products;
    }
    SceneObject& Tile(const std::string& product) {
        // Hidden tiles count here, unlike in Shelf, and the first match wins where a product
        // stands on the shelf twice.
        for (IBankView* tile : Scenes::FindNamed("BankWindowView")->GetAllInChildren<IBankView>())
            if (tile->BundleId() == "kvo.tallowmere." + product) return tile->Object();
        Fail("No tile sells " + product);
    }
    void TapPrice(const std::string& product) { Tap(*Tile(product).GetInChildren<CustomButton>()); }
    /// The amounts that a big tile promises besides its gold.
    Names GoodsOn(const std::string& product) {
        Names amounts;
        for (ItemContentView* row : Tile(product).GetAllInChildren<ItemContentView>())
            if (row->Object().IsActive()) amounts.push_back(TextOf(*row));
        return amounts;
    }
    void StartDiscount() {
        Player().offers.SetActiveDiscount(true);
        // Ten minutes from now by the server's clock, so a case that passes eleven is beyond the
        // end.
        Player().offers.SetEndTimeDiscount(ServerTime::ToUnixTimeSeconds() + 600);
    }
};

TEST_F(BankTest, WhatATilePromisesArrivesOnce) {
    VisitOnline(12);
    const int gold = Gold(), roosters = Player().bonusesData.GetBonusCount(BonusType::Rooster);
    OpenBank();
    EXPECT_EQ(Shelf(), (Names{"superpack1", "superpack2", "pack1", "pack2", "pack3", "pack4"}));
    // The second tap must not become a purchase of its own: pack2 brings 650 and pack1 120, so a
    // sum of 770 would mean that both were sold.
    TapPrice("pack2");
    TapPrice("pack1"); // while the store is still asked
    PlayFor(4);
    EXPECT_EQ(Gold(), gold + 650);
    EXPECT_EQ(TextOf("Purse/Money"), std::to_string(gold + 650));

    Tap("More");
    EXPECT_EQ(Shelf().size(), 12u);
    EXPECT_EQ(GoodsOn("superpack3"), (Names{"x3", "x3", "x2", "2h", "x3"}));
    TapPrice("superpack3");
    PlayFor(3);
    EXPECT_EQ(Gold(), gold + 650 + 1900);
    // The purse groups thousands with a space. The player began with 300, so it showed 950 after
    // the first pack and shows 300 + 650 + 1900 = 2850 now.
    EXPECT_EQ(TextOf("Purse/Money"), "2 850");
    EXPECT_EQ(Player().bonusesData.GetBonusCount(BonusType::Rooster),
              roosters + 3 + 3); // the gold came with some, too
    EXPECT_TRUE(The<InfinityLivesHolder>().IsActive());

    CloseWindow();
    AwaitNoWindow();
    OpenBank(); // he is known to spend now, and the short selection begins higher
    EXPECT_NE(Shelf().at(0), "superpack1");
    EXPECT_EQ(Shelf().size(), 6u);
}

TEST_F(BankTest, AStoreThatSaysNoOrAnswersLateLeavesTheGameUsable) {
    Complaints.Expect("OnPurchaseFailed");
    VisitOnline(12);
    const int gold = Gold();
    OpenBank();
    // A running discount tells the two outcomes apart: a refused or cancelled purchase leaves it
    // running, a completed one ends it.
    StartDiscount();
    for (StoreAnswer answer : {StoreAnswer::Refuse, StoreAnswer::Cancel}) {
        Store().Script.Answer = answer;
        TapPrice("pack1");
        // The circle has to be seen before its end is awaited, or the wait could be over before
        // the store was even asked.
        AwaitShown("Pay/Circle");
        AwaitGone("Pay/Circle");
    }
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(Player().offers.ActiveDiscount());

    // The whole script is replaced, so the answer goes back from Cancel to its default, and just
    // the delay is set. Three seconds leave time to close the window before the gold comes.
    Store().Script = {.AnswerMilliseconds = 3000};
    TapPrice("pack1");
    CloseWindow();
    Await("the gold", [&] { return Gold() == gold + 120; });
    EXPECT_FALSE(Player().offers.ActiveDiscount()) << "it ends with any purchase in the bank";
    PlayFor(2);
    OpenBank();
    EXPECT_FALSE(Sees("Pay/Circle"));
}

TEST_F(BankTest, OfflineNothingIsBought) {
    OpenTown(8);
    OpenBank();
    TapPrice("pack1");
    AwaitWindow<NoConnectionWindowModel>();
    CloseWindow();
    AwaitWindow<BankWindowModel>();
    // Two more seconds, so that a purchase made in spite of the warning would have time to be
    // counted.
    PlayFor(2);
    EXPECT_EQ(Player().offers.PurchasesCount(), 0);
}

TEST_F(BankTest, TheShelfMovesToTheScreensEdgeButBothItsEndsKeepClearOfANotch) {
    Device.Screen = Screens::Notched;
    OpenTown(8);
    OpenBank();
    Tap("More");
    PlayFor(1);
    // The scroll area itself may reach under the notch and has to fill the whole width. The first
    // and the last tile are held to the safe area, with one unit of tolerance.
    const Rect safe = Window::SafeArea(), view = *Sight::AreaOf(Find("Scroll"));
    EXPECT_LE(view.x, 0);
    EXPECT_GE(view.Right(), Window::Size().x);
    EXPECT_GE(Sight::AreaOf(Tile("superpack1"))->x, safe.x - 1);
    // Scrolled to the far end, where the last tile is the one that could lie under the notch. The
    // frame after it lets the new position take effect.
    Find("Scroll").Get<ScrollArea>()->SetScrollPosition({1, 0});
    PlayFrame();
    EXPECT_LE(Sight::AreaOf(Tile("pack6"))->Right(), safe.Right() + 1);
}

TEST_F(BankTest, BoostersOfAPackComeIntoTheStartWindowFromWhichHeWentForThem) {
    VisitOnline(13);
    Player().boostersData.SpendBoosters();
    // Without gold the Buy button leads on to the bank. The late answer then lets both the bank
    // and the booster window close before the pack arrives, so the start window has to update
    // while it is already open.
    The<PlayerProfile>().SetGold(0);
    Store().Script.AnswerMilliseconds = 3000;
    OpenStartWindow();
    Tap("Booster0");
    Tap("BuyBoosterWindow/Buy");
    AwaitWindow<BankWindowModel>();
    TapPrice("superpack2");
    CloseWindow();
    AwaitWindow<BuyBoosterWindowModel>();
    CloseWindow();
    AwaitWindow<StartLevelWindowModel>();
    EXPECT_TRUE(Sees("Booster0/Plus"));
    Await("the pack", [] { return Gold() == 950; });
    PlayFrame();
    EXPECT_EQ(TextOf("Booster0/Count"), "2");
    EXPECT_FALSE(Sees("Booster0/Plus"));
    Player().boostersData.AddPackage(int(PackageType::Rainbow), 0, 3600); // what a pack holds may be endless
    PlayFrame();
    EXPECT_TRUE(Sees("Booster1/Endless"));

    // One of the two boosters from the pack goes into the level, which leaves one.
    StartLevelFromTown({PackageType::TwoBombs});
    EXPECT_EQ(Player().boostersData.GetCountPackages(PackageType::TwoBombs), 1);

    // The hammer's stock is emptied during the level and the pack is bought without a window, so
    // the number on the button has to follow the delivery by itself.
    SetBonusStock(BonusType::Hammer, 0);
    The<IPaymentService>().BuyProduct("kvo.tallowmere.superpack1");
    Await("another pack", [] { return Gold() == 950 + 300; });
    EXPECT_EQ(TextOf(ButtonOf(BonusType::Hammer) + "/Number"), "2");
}

TEST_F(BankTest, ALostLevelGoesOnWithGoldFromTheBank) {
    UseLevel(LevelDeeds::LongLevel, LevelDeeds::PlainLevel);
    VisitOnline(LevelDeeds::PlainLevel);
    The<PlayerProfile>().SetGold(0);
    StartLevelFromTown();
    LoseLevel();
    Tap("PurchaseMovesWindow/GoOn");
    AwaitWindow<BankWindowModel>();
    TapPrice("pack1");
    Await("the gold", [] { return Gold() == 120; });
    CloseWindow();
    // The bought gold doesn't continue the level by itself, so the offer is still open and is
    // tapped again. Going on costs 90, which leaves 30 of the 120.
    Tap("PurchaseMovesWindow/GoOn");
    AwaitBoard();
    EXPECT_EQ(Gold(), 30);
}

TEST_F(BankTest, WithTheLastLifeGoneRefillLeadsThroughTheBankAndIsPaidOnce) {
    UseLevel(LevelDeeds::LongLevel, LevelDeeds::PlainLevel);
    VisitOnline(LevelDeeds::PlainLevel);
    The<PlayerProfile>().SetGold(0);
    // Four of five lives are taken, so the loss below costs the last one.
    The<PlayerProfile>().AddLives(-4, LifeTargetTypes::Game);
    StartLevelFromTown();
    LoseLevel();
    AwaitWindow<PurchaseMovesWindowModel>();
    // One tap on Leave may bring up another warning instead of the way out, so it is repeated
    // until the start window is the sole one open.
    Await("another try", [&] { // the competitions warn first
        Tap("PurchaseMovesWindow/Leave");
        return PlayUntil([] { return OpenWindows() == Names{"StartGameWindowModel"}; }, 1);
    });
    Tap("StartGameWindow/Play");
    PlayUpTo<AddLifesWindowModel>();
    Tap("Refill");
    AwaitWindow<BankWindowModel>();
    TapPrice("pack2");
    Await("the gold", [] { return Gold() == 650; });
    CloseWindow();
    AwaitWindow<AddLifesWindowModel>();

    CustomButton& refill = *Find("Refill").Get<CustomButton>();
    Tap(refill);
    // A second click in the same frame as the tap. Refill costs 120, so 530 must remain, where
    // paying twice would leave 410.
    refill.Clicked().Raise();
    AwaitNoWindow();
    EXPECT_EQ(Gold(), 650 - 120);
    EXPECT_EQ(The<PlayerProfile>().Lives(), 5);
    PlayThroughTown();
    StartLevelFromTown();
}

TEST_F(BankTest, TheThirdLossOffersWhatALevelAsksFor) {
    for (const auto& [level, window] :
         {std::pair(10, "BoosterSelectWindowModel"), std::pair(15, "OfferAmuletWindowModel"),
          std::pair(18, "BuyBonusOfferWindowModel")}) {
        // A data folder for each case keeps the losses and offers of one level out of the next.
        UseDataFolder(window);
        LevelDeeds::LoseThreeTimes(*this, level, [this] { SetBonusStock(QuillEngine::BonusType::Broom, 0); });
        AwaitWindow(window);
    }
}

TEST_F(BankTest, TheLivesWindowFollowsEachLife) {
    OpenTown(8);
    The<PlayerProfile>().AddLives(-5, LifeTargetTypes::Game);
    Tap("LivesPanel/Plus");
    AwaitShown("Refill");
    for (const char* count : {"1", "2"}) {
        // Half an hour brings one life. The button to refill is there with no lives and has to be
        // gone from the first one on.
        Pass(std::chrono::minutes(30));
        PlayFor(2.5);
        EXPECT_EQ(TextOf("Heart/Count"), count);
        EXPECT_FALSE(Sees("Refill"));
    }
}

TEST_F(BankTest, TheDiscountComesOnceAndEndsWithAPurchase) {
    Sandbox();
    PreparePlayer(22, [](UserDataContainer& player) { Savings::FillBox(player, 0); }); // no news
    BootIntoTown();
    PlayUpTo<BankWindowModel>();
    EXPECT_TRUE(Sees("DiscountHeader"));
    EXPECT_EQ(Shelf().at(1), "superpack6.first");
    EXPECT_EQ(GoodsOn("superpack2.first"), (Names{"x2", "x2", "1h", "x3"}));

    const auto mayBegin = [] { return The<FirstPaymentDiscountController>().IsCanActivateDiscount(); };
    // A payment that the server knows of rules the discount out even if this device has made none,
    // and the condition is read anew after each update.
    The<ServerDataProvider>().UpdateServerData({.payments = {{.order_id = "of another device"}}});
    EXPECT_FALSE(mayBegin());
    The<ServerDataProvider>().UpdateServerData({});
    EXPECT_TRUE(mayBegin());

    const int gold = Gold(), brooms = Player().bonusesData.GetBonusCount(BonusType::Broom);
    TapPrice("superpack2.first");
    AwaitNoWindow();
    EXPECT_EQ(Gold(), gold + 950);
    EXPECT_EQ(Player().bonusesData.GetBonusCount(BonusType::Broom), brooms + 3);
    PlayThroughTown();
    EXPECT_FALSE(Sees("DiscountTimer"));
    OpenBank();
    EXPECT_FALSE(Sees("DiscountHeader"));
    EXPECT_FALSE(mayBegin());
}

TEST_F(BankTest, TheDiscountShowsItsTwoPacksAtAnyTierAndMakesWayWhenItsTimeIsUp) {
    OpenTown(8);
    StartDiscount();
    // Marks him as one who has paid for a dear package, which moves the ordinary packs higher. The
    // two discounted ones still have to come first, and pack6 fills the last two places.
    Player().analyticsData.UpdatePaymentTir(The<IPaymentService>().PaymentConfig().GetPackageById(14));
    OpenBank();
    EXPECT_EQ(Shelf(), (Names{"superpack2.first", "superpack6.first", "pack4", "pack5", "pack6", "pack6"}));
    Pass(std::chrono::minutes(11));
    AwaitNoWindow();

    // The bank closed by itself when the time ran out. Opened again, it has to be the only window
    // and begin with an ordinary pack of the higher tier.
    OpenBank();
    PlayFor(1);
    EXPECT_EQ(OpenWindows(), Names{"BankWindowModel"});
    EXPECT_EQ(Shelf().at(0), "superpack5");
}

} // namespace Tallow
