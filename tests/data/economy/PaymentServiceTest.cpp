#include "data/economy/PaymentService.h"
#include "data/economy/ScriptedStore.h"
#include "tests/data/PlayerServices.h"

using namespace Tallow;

namespace {

constexpr const char* Pack = "kvo.tallowmere.pack1";

class PaymentServiceTest : public PlayerServices {
protected:
    PaymentServiceTest() {
        DataHolder::Instance().SetData(
            PaymentConfig{.Packages = {{5, "", Pack, 4.99f, {}, {{ContentType::Gold, 100}}}}});
    }

    IPaymentService& Open(StoreScript script = {}) {
        store = std::make_shared<ScriptedStore>(script);
        Services->RegisterInstance<IStore>(store);
        Services->RegisterSingleton<IPaymentService, PaymentService>();
        auto& service = *Get<IPaymentService>();
        results.clear();
        service.OnPurchase +=
            [this](bool success, const std::string& product, int package, const std::string& reason) {
                results.push_back(Format("{0} {1} {2}", success, package, reason));
            };
        return service;
    }
    std::string Buy(StoreScript script, const char* product = Pack) {
        Open(script).BuyProduct(product);
        FrameLoop::StepFor(2);
        EXPECT_FALSE(user->paymentsData.ContainsStartedTransactionId(5));
        return Join(results, "; ");
    }
    int Gold() { return Get<PlayerProfile>()->Gold(); }

    std::shared_ptr<ScriptedStore> store;
    std::vector<std::string> results;
};

TEST_F(PaymentServiceTest, EachPurchaseHasOneEnd) {
    EXPECT_EQ(Buy({.Answer = StoreAnswer::Cancel}), "False 5 UserCancelled");
    EXPECT_EQ(Buy({.Answers = {{Pack, StoreAnswer::Refuse}}}), "False 5 PaymentDeclined");
    EXPECT_EQ(Buy({.IsOpen = false}), "False 5 service is not initialized");
    EXPECT_EQ(Buy({}, "kvo.unknown"), "False -1 product not found or not available to purchase");
    EXPECT_EQ(Gold(), 500);
    EXPECT_EQ(Buy({}), "True 5 success");
    EXPECT_GT(Gold(), 500);
    EXPECT_EQ(user->analyticsData.PaymentTir(), 1);
}

TEST_F(PaymentServiceTest, TheStoreStartsOnceAndAnswersAll) {
    auto& service = Open();
    int answers = 0;
    for (int i = 0; i < 3; ++i) service.Initialize([&](bool isOpen) { answers += isOpen; });
    EXPECT_EQ(service.GetPrice(Pack), "4.99") << "without a store, the configured price";
    EXPECT_EQ(service.GetCurrencyCode(Pack), "USD");
    FrameLoop::StepFor(1);
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(service.GetPrice(Pack), "USD 4.99");
    service.Initialize([&](bool) { ++answers; });
    EXPECT_EQ(answers, 4);
    EXPECT_THROW(service.GetPrice("kvo.unknown"), NotFoundError);
}

TEST_F(PaymentServiceTest, APaidPurchaseSurvivesARestart) {
    Open();
    Preferences::SetString("StorePayments", ToJson(OrderedMap<std::string, std::string>{{"order 1", Pack}}));
    user->paymentsData.AddStartedTransaction(5);
    user->SaveData(UserDataContainer::OnlyChanged);
    Restart(); // paid, and then the process ended

    Open().Initialize({});
    EXPECT_TRUE(user->paymentsData.ContainsStartedTransactionId(5));
    FrameLoop::StepFor(1);
    EXPECT_EQ(Join(results, "; "), "True 5 success");
    int gold = Gold();
    EXPECT_GE(gold, 600);
    Restart();
    Open().Initialize({});
    FrameLoop::StepFor(1);
    EXPECT_EQ(Gold(), gold) << "confirmed, and delivered once";
    EXPECT_TRUE(user->paymentsData.Contains("order 1"));
}

TEST_F(PaymentServiceTest, APurchaseWithoutAPackageWaitsInTheStore) {
    Preferences::SetString("StorePayments", ToJson(OrderedMap<std::string, std::string>{{"order 1", Pack}}));
    auto& service = dynamic_cast<PaymentService&>(Open());
    service.Initialize({});
    FrameLoop::StepFor(1);
    results.clear();
    DataHolder::Instance().SetData(PaymentConfig()); // the product was taken out of the shop
    EXPECT_EQ(service.ProcessPurchase({.Id = Pack, .TransactionId = "order 2"}),
              PurchaseProcessingResult::Pending);
    EXPECT_EQ(Join(results, "; "), "False 5 the purchase could not be delivered");
    EXPECT_FALSE(user->paymentsData.Contains("order 2"));
}

} // namespace
