/*
 * Drives PaymentService through whole purchases, with a ScriptedStore that answers as told and a
 * BrokenStore that throws. Open registers a store and a new service and records each OnPurchase
 * event in results, which the tests compare as one joined string beside the gold and the notes of
 * started purchases. Stores answer as time passes, so a test must call FrameLoop::StepFor before
 * it looks at an outcome. Several tests restart the player's data in the middle of a purchase to
 * see what was saved.
 */
#include "data/economy/PaymentService.h"
#include "data/PlayerEvents.h"
#include "data/economy/ScriptedStore.h"
#include "framework/events/EventsBus.h"
#include "tests/data/PlayerServices.h"

#include <sys/wait.h>
#include <unistd.h>

using namespace Tallow;

namespace {

constexpr const char* Pack = "kvo.tallowmere.pack1";

class PaymentServiceTest : public PlayerServices {
protected:
    PaymentServiceTest() {
        // A delivery of package 5 adds 100 gold, so a player who starts with 500 has 600 after one
        // and 700 if it were wrongly repeated.
        DataHolder::Instance().SetData(
            PaymentConfig{.Packages = {{5, "", Pack, 4.99f, {}, {{ContentType::Gold, 100}}}}});
    }

    IPaymentService& Open(StoreScript script = {}) { return Open(std::make_shared<ScriptedStore>(script)); }
    // The store is registered before the service is resolved, so that the service works with this
    // one. A test may call this again; results is emptied then and holds the outcomes of the
    // newest service.
    IPaymentService& Open(std::shared_ptr<IStore> store) {
        Services->RegisterInstance<IStore>(store);
        Services->RegisterSingleton<IDataSynchronizationService>();
        Services->RegisterSingleton<IPaymentService, PaymentService>();
        auto& service = *Get<IPaymentService>();
        results.clear();
        service.OnPurchase +=
            [this](bool success, const std::string& product, int package, const std::string& reason) {
                results.push_back(Format("{0} {1} {2}", success, package, reason));
            };
        return service;
    }
    // BuyProduct opens the store by itself, and two seconds are enough for opening and answering.
    // Whatever the outcome, no note of a started purchase may remain. A purchase that ended twice
    // would show as a second entry after "; ".
    std::string Buy(StoreScript script, const char* product = Pack) {
        Open(script).BuyProduct(product);
        FrameLoop::StepFor(2);
        EXPECT_FALSE(user->paymentsData.ContainsStartedTransactionId(5));
        return Join(results, "; ");
    }
    int Gold() { return Get<PlayerProfile>()->Gold(); }

    std::vector<std::string> results;
};

TEST_F(PaymentServiceTest, EachPurchaseHasOneEnd) {
    EXPECT_EQ(Buy({.Answer = StoreAnswer::Cancel}), "False 5 UserCancelled");
    EXPECT_EQ(Buy({.Answers = {{Pack, StoreAnswer::Refuse}}}), "False 5 PaymentDeclined");
    EXPECT_EQ(Buy({.Answer = StoreAnswer::Unavailable}),
              "False 5 product not found or not available to purchase");
    EXPECT_EQ(Buy({.IsOpen = false}), "False 5 service is not initialized");
    // An unknown product belongs to no package, which is reported as -1.
    EXPECT_EQ(Buy({}, "kvo.unknown"), "False -1 product not found or not available to purchase");
    // The five failures above have left the gold as it was.
    EXPECT_EQ(Gold(), 500);
    EXPECT_EQ(Buy({}), "True 5 success");
    EXPECT_EQ(Gold(), 600);
    EXPECT_EQ(user->analyticsData.PaymentTir(), 1);
}

/// Fails whenever it is asked, the first time at its start.
struct BrokenStore : IStore, IStoreController {
    // From the second call on it keeps the listener without answering, so the test decides when
    // the store opens.
    void Initialize(IStoreListener& listener, const std::vector<Package>&) override {
        if (Starts++ == 0) throw Exception("No store");
        Listener = &listener;
    }
    std::vector<StoreProduct> Products() const override { return {Product}; }
    const StoreProduct* FindProduct(std::string_view) const override { return &Product; }
    void InitiatePurchase(const StoreProduct&) override { throw Exception("No till"); }
    void ConfirmPendingPurchase(const StoreProduct&) override { ADD_FAILURE() << "nothing was delivered"; }

    int Starts = 0;
    IStoreListener* Listener = nullptr;
    StoreProduct Product{.Id = Pack, .AvailableToPurchase = true};
};

TEST_F(PaymentServiceTest, AStoreThatThrowsStillEndsEachPurchaseOnce) {
    auto broken = std::make_shared<BrokenStore>();
    auto& service = Open(broken);
    // This listener comes after the recording one and throws at each outcome. The service must
    // still finish its own work, such as removing the started note.
    service.OnPurchase +=
        [](bool, const std::string&, int, const std::string&) { throw Exception("A window fails"); };
    // The first purchase fails as the store throws at its start. The second starts the store anew
    // and waits; the Initialize after it joins that wait, so Starts stays at 2.
    service.BuyProduct(Pack);
    service.BuyProduct(Pack);
    service.Initialize({});
    EXPECT_EQ(broken->Starts, 2) << "anew after the failure, and not again while it starts";
    // Now the waiting purchase goes on, and the text of the exception from InitiatePurchase
    // becomes its reason.
    broken->Listener->OnInitialized(*broken);
    EXPECT_EQ(Join(results, "; "), "False 5 service is not initialized; False 5 No till");
    EXPECT_FALSE(user->paymentsData.ContainsStartedTransactionId(5));
}

TEST_F(PaymentServiceTest, AllWhoWaitForTheStoreAreAnswered) {
    auto& service = Open();
    int answers = 0;
    // The three callers come before the store is open, and one opening must answer them all.
    // Adding isOpen counts successful answers alone.
    for (int i = 0; i < 3; ++i) service.Initialize([&](bool isOpen) { answers += isOpen; });
    EXPECT_EQ(service.GetPrice(Pack), "4.99") << "without a store, the configured price";
    EXPECT_EQ(service.GetCurrencyCode(Pack), "USD");
    FrameLoop::StepFor(1);
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(service.GetPrice(Pack), "USD 4.99");
    // Once the store is open the callback runs at once, without a step of the frame loop.
    service.Initialize([&](bool) { ++answers; });
    EXPECT_EQ(answers, 4);
    EXPECT_THROW(service.GetPrice("kvo.unknown"), NotFoundError);
}

TEST_F(PaymentServiceTest, APaidPurchaseSurvivesARestart) {
    // The purchase runs in a child process because SIGKILL cannot be caught: no destructor or late
    // save runs, and what remains is what had been written before the first grant.
    pid_t game = fork();
    if (game == 0) { // dies when it has paid, just before the first item is granted
        EventsBus::Subscribe<ContentGrantedEvent>([](const ContentGrantedEvent&) { raise(SIGKILL); });
        Buy({});
        // Reached only if the signal never came. It keeps the child from running the rest of the
        // test, and the parent then fails at WIFSIGNALED.
        _exit(0);
    }
    int end = 0;
    waitpid(game, &end, 0);
    ASSERT_TRUE(WIFSIGNALED(end));
    Restart();
    EXPECT_EQ(Gold(), 500);

    // Nothing is bought here. Opening the store is enough for it to hand over the paid purchase
    // again.
    Open().Initialize({});
    EXPECT_TRUE(user->paymentsData.ContainsStartedTransactionId(5));
    FrameLoop::StepFor(1);
    EXPECT_EQ(Join(results, "; "), "True 5 success");
    // A purchase left unconfirmed would be delivered again after this second restart and make 700
    // gold.
    Restart();
    Open().Initialize({});
    FrameLoop::StepFor(1);
    EXPECT_EQ(Gold(), 600) << "confirmed, and delivered once";
    EXPECT_EQ(user->offers.PurchasesCount(), 1);
}

/// The player goes on while the store thinks.
struct Road : ICurrentBuilding {
    // Static, so that a test can move the player without holding the instance, and the place
    // outlasts a new registration.
    static inline BuildingType Here{};
    BuildingType GetBuildingType() const override { return Here; }
};

TEST_F(PaymentServiceTest, ThePaidExtrasAreThoseOfTheBuildingWhereHeBought) {
    using enum BuildingType;
    std::shared_ptr<ScriptedStore> store;
    // Keeps the store at hand, so that its script can be changed between purchases. The building
    // is registered before the service is resolved.
    const auto open = [&]() -> IPaymentService& {
        store = std::make_shared<ScriptedStore>(StoreScript{.AnswerMilliseconds = 3000});
        Services->RegisterSingleton<ICurrentBuilding, Road>();
        auto& service = Open(store);
        service.Initialize({});
        FrameLoop::StepFor(1);
        return service;
    };
    // Writes a paid order into the saved payments, which the store hands over when it is next
    // opened.
    const auto pay = [](const char* order) { // while the game is closed
        Preferences::SetString("StorePayments", ToJson(std::map<std::string, std::string>{{order, Pack}}));
    };
    // The short step lets the purchase start; then the player moves on before the store has
    // answered. Extras of the Gardenbed, which are baskets, would show that the building was read
    // too late.
    const auto buyAt = [](IPaymentService& service, BuildingType building) {
        Road::Here = building;
        service.BuyProduct(Pack);
        FrameLoop::StepFor(0.1);
        Road::Here = Gardenbed;
    };
    const auto extras = [&] {
        const BonusData& bonuses = user->bonusesData;
        return Format("{0} {1} {2}", bonuses.GetBonusCount(BonusType::Tractor),
                      bonuses.GetBonusCount(BonusType::Rooster), bonuses.GetBonusCount(BonusType::Basket));
    };

    IPaymentService& service = open();
    // The purchases at the Mill and the PoultryYard are answered after 3 seconds, the third after
    // 0.1. So one second later just the cancellation has arrived, and its end must not remove the
    // note that the other two need.
    buyAt(service, Mill);
    buyAt(service, PoultryYard);
    store->Script = {.AnswerMilliseconds = 100, .Answer = StoreAnswer::Cancel};
    buyAt(service, Gardenbed);
    FrameLoop::StepFor(1);
    EXPECT_EQ(Join(results, "; "), "False 5 UserCancelled");
    EXPECT_TRUE(user->paymentsData.ContainsStartedTransactionId(5)) << "two are under way";
    store->Script = {.AnswerMilliseconds = 3000};
    FrameLoop::StepFor(3);
    // Three tractors for the Mill, three roosters for the PoultryYard, and no baskets, as the
    // purchase at the Gardenbed was cancelled.
    EXPECT_EQ(extras(), "3 3 0");
    EXPECT_FALSE(user->paymentsData.ContainsStartedTransactionId(5));

    buyAt(service, Mill); // pending for days, while the store refuses another one
    Restart();
    IPaymentService& laterService = open();
    store->Script = {.AnswerMilliseconds = 100, .Answer = StoreAnswer::Refuse};
    // The refusal ends this purchase, but the Mill of the pending one must stay remembered: the
    // order paid below brings three more tractors and no roosters.
    buyAt(laterService, PoultryYard);
    FrameLoop::StepFor(1);
    EXPECT_FALSE(user->paymentsData.ContainsStartedTransactionId(5)) << "he may try again";
    pay("order");
    open();
    EXPECT_EQ(extras(), "6 3 0");

    // An older game noted the package alone.
    Preferences::SetString(std::string("StartedPurchase.") + Pack, R"([{"Type": "Gold", "Count": 70}])");
    // The note holds items but no building. So the 70 gold of the note count, not the 100 of the
    // shop, and the extras are baskets, for the Gardenbed where the player is now.
    pay("older order");
    const int gold = Gold();
    open();
    EXPECT_EQ(Gold(), gold + 70);
    EXPECT_EQ(extras(), "6 3 3");
}

TEST_F(PaymentServiceTest, AStoreThatTellsAgainOfADeliveryIsOnlyAnswered) {
    // The cast reaches ProcessPurchase, which the tests call in the store's place.
    auto& service = dynamic_cast<PaymentService&>(Open());
    service.Initialize({});
    FrameLoop::StepFor(1);
    // The second call finds the order already delivered: it grants nothing and raises no second
    // event.
    for (int times = 0; times < 2; ++times) service.ProcessPurchase({.Id = Pack, .TransactionId = "order"});
    EXPECT_EQ(Gold(), 600);
    EXPECT_EQ(Join(results, "; "), "True 5 success");
    for (int times = 0; times < 2; ++times) service.ProcessPurchase({.Id = Pack});
    EXPECT_EQ(Gold(), 800) << "without an order's id, each may be another purchase";
}

TEST_F(PaymentServiceTest, APurchaseWithoutAPackageIsNeitherGrantedNorConfirmed) {
    auto broken = std::make_shared<BrokenStore>();
    auto& service = dynamic_cast<PaymentService&>(Open(broken));
    // Called directly, without Initialize, so the exception of the first start does not occur.
    service.OnInitialized(*broken);
    DataHolder::Instance().SetData(PaymentConfig()); // a download has changed the shop since he paid
    // Pending leaves the purchase with the store, so the payment is not lost. A confirmation would
    // fail the test through BrokenStore.
    EXPECT_EQ(service.ProcessPurchase({.Id = Pack, .TransactionId = "order"}),
              PurchaseProcessingResult::Pending);
    EXPECT_EQ(Join(results, "; "), "False -1 the purchase could not be delivered");
    EXPECT_EQ(Gold(), 500);
}

TEST_F(PaymentServiceTest, AProductThatWasPublishedSinceTheStoreOpenedIsSold) {
    auto& service = Open();
    service.Initialize({});
    FrameLoop::StepFor(1);
    // SetData replaces the configuration that the open store was started with, so package 6 is
    // unknown to it until Initialize is called again.
    DataHolder::Instance().SetData(
        PaymentConfig{.Packages = {{6, "", "kvo.new", 1, {}, {{ContentType::Gold, 70}}}}});
    bool isOpen = false;
    service.Initialize([&](bool is) { isOpen = is; });
    FrameLoop::StepFor(1);
    EXPECT_TRUE(isOpen);
    service.BuyProduct("kvo.new");
    FrameLoop::StepFor(2);
    EXPECT_EQ(Join(results, "; "), "True 6 success");
    EXPECT_EQ(Gold(), 570);
}

} // namespace
