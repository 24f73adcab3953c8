#include "data/economy/MonetizationExtensions.h"
#include "framework/core/ServerTime.h"
#include "tests/data/PlayerServices.h"

using namespace Tallow;

namespace {

class ContentTest : public PlayerServices {
protected:
    ContentTest() {
        PaymentConfig shop;
        shop.Packages = {
            {21,
             "Harvest",
             "kvo.tallowmere.superpack5",
             4.99f,
             {},
             {{ContentType::Gold, 100}, {ContentType::BonusObject, 1}, {ContentType::Gold, 50}}}};
        shop.CurrencyCodes = {
            {CurrencyType::Default, "{1} {0}"}, {CurrencyType::USD, "${0}"}, {CurrencyType::RUB, "{0} ₽"}};
        DataHolder::Instance().SetData(shop);
    }
};

TEST_F(ContentTest, EveryKindOfRewardArrivesAndIsSaved) {
    auto content = Get<IGameContentService>();
    content->AddContentWithSource({ContentType::Gold, 30}, "event");
    content->AddContent({ContentType::Bonus, 2, int(BonusType::Rooster)});
    content->AddContent({ContentType::Booster, 1, int(PackageType::Rainbow), "", 60});
    content->AddContent({ContentType::InfinityLives, 600});
    content->AddContent({ContentType::InfinityLives, 600});
    EXPECT_THROW(content->AddContent({ContentType::BonusObject, 1}), NotFoundError);
    Restart();
    EXPECT_EQ(Get<PlayerProfile>()->Gold(), 530);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Rooster), 2);
    EXPECT_EQ(user->boostersData.GetCountPackages(PackageType::Rainbow), 3);
    EXPECT_TRUE(user->boostersData.IsBoosterInfinite(int(PackageType::Rainbow)));
    EXPECT_EQ(Get<InfinityLivesHolder>()->EndTime(), ServerTime::ToUnixTimeSeconds() + 1200);
}

TEST_F(ContentTest, APurchaseGrantsItsPackageOnceAndSkipsWhatCannotBeGranted) {
    auto payment = Get<PaymentContentService>();
    EXPECT_TRUE(payment->DeliverContent("kvo.tallowmere.superpack5", "order 1", 4.99f));
    EXPECT_EQ(Get<PlayerProfile>()->Gold(), 650);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Basket), 7)
        << "bonuses of the building that the player is at";
    EXPECT_TRUE(user->paymentsData.Contains("order 1"));
    EXPECT_FLOAT_EQ(user->offers.PurchasesSum(), 4.99f);
    EXPECT_FALSE(payment->DeliverContent("kvo.tallowmere.unknown", "order 2", 1));
    EXPECT_FALSE(user->paymentsData.Contains("order 2"));
}

TEST_F(ContentTest, PricesReadAsTheirCurrencyWritesThem) {
    using namespace MonetizationExtensions;
    CurrencyCodeProvider currencies;
    struct Case {
        float price;
        std::string code, text;
    };
    for (const Case& c : {Case{4.99f, "USD", "$4.99"}, Case{4.05f, "USD", "$4.05"}, Case{75, "RUB", "75 ₽"},
                          Case{0.5f, "CHF", "0.50 CHF"}})
        EXPECT_EQ(ConvertToPrice(c.price, c.code, currencies), c.text);
    EXPECT_EQ(CalculateOldPrice(4.99f, "USD", 50, currencies), "$9.99");
    EXPECT_EQ(CalculateOldPrice(299, "RUB", 50, currencies), "598 ₽");
    EXPECT_EQ(CountToBankView(12500), "12 500");
}

} // namespace
