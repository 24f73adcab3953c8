/*
 * Checks that rewards, delivered purchases, the extra bonus of a building and price texts come out
 * as expected. The fixture puts one package and three currency patterns into DataHolder, and the
 * tests then resolve services with Get and compare the player's data. Where saving matters,
 * Restart comes before the checks, so that they read what was stored and not what was still in
 * memory.
 */
#include "data/PlayerEvents.h"
#include "data/economy/MonetizationExtensions.h"
#include "data/story/LevelBuilding.h"
#include "data/story/LevelEventData.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "tests/data/PlayerServices.h"

using namespace Tallow;

namespace {

class ContentTest : public PlayerServices {
protected:
    ContentTest() {
        PaymentConfig shop;
        // Gold appears twice around a BonusObject, so a delivery must go on past an item that it
        // cannot grant.
        shop.Packages = {
            {21,
             "Harvest",
             "kvo.tallowmere.superpack5",
             4.99f,
             {},
             {{ContentType::Gold, 100}, {ContentType::BonusObject, 1}, {ContentType::Gold, 50}}}};
        // {0} is the amount and {1} the currency code. Default serves codes without a pattern of
        // their own, so CHF reads "0.50 CHF".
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
    // Added by itself, a BonusObject throws; inside a purchased package it is skipped instead.
    EXPECT_THROW(content->AddContent({ContentType::BonusObject, 1}), NotFoundError);
    Restart();
    EXPECT_EQ(Get<PlayerProfile>()->Gold(), 530);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Rooster), 2);
    EXPECT_EQ(user->boostersData.GetCountPackages(PackageType::Rainbow), 3);
    EXPECT_TRUE(user->boostersData.IsBoosterInfinite(int(PackageType::Rainbow)));
    // The second 600 seconds are added to the first, giving 1200, and do not restart the period.
    EXPECT_EQ(Get<InfinityLivesHolder>()->EndTime(), ServerTime::ToUnixTimeSeconds() + 1200);
}

TEST_F(ContentTest, APurchaseGrantsItsPackageOnceAndSkipsWhatCannotBeGranted) {
    auto payment = Get<PaymentContentService>();
    int told = 0;
    // A listener that throws must not stop the delivery: the later items still arrive and
    // DeliverContent returns true.
    auto failing = [&](const ContentGrantedEvent&) {
        ++told;
        throw Exception("The statistics fail");
    };
    EventsBus::Subscribe<ContentGrantedEvent>(failing);
    EXPECT_TRUE(payment->DeliverContent("kvo.tallowmere.superpack5", "order 1", 4.99f));
    // The listener refers to the local variable told, so it must be gone before this test returns.
    EventsBus::Clear();
    // Two gold items and the extra baskets make three events; the skipped BonusObject makes none.
    EXPECT_EQ(told, 3);
    EXPECT_EQ(Get<PlayerProfile>()->Gold(), 650);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Basket), 7)
        << "bonuses of the building that the player is at";
    EXPECT_TRUE(user->paymentsData.Contains("order 1"));
    EXPECT_FLOAT_EQ(user->offers.PurchasesSum(), 4.99f);
    EXPECT_FALSE(payment->DeliverContent("kvo.tallowmere.unknown", "order 2", 1));
    EXPECT_FALSE(user->paymentsData.Contains("order 2"));
}

TEST_F(ContentTest, TheExtraBonusIsThatOfTheLevelsBuilding) {
    Services->RegisterSingleton<ICurrentBuilding, LevelBuilding>();
    Services->RegisterSingleton<AdditionalContentProvider>();
    // Level 1 names a building with a bonus. Level 2 names one without, level 3 has a text that
    // names no building, and level 4 has no entry.
    DataHolder::Instance().SetData(LevelEventsConfig{{"1", {{LevelEventType::OnLevelOpened, "Hard/Mill"}}},
                                                     {"2", {{LevelEventType::OnLevelOpened, "Default/Well"}}},
                                                     {"3", {{LevelEventType::OnLevelOpened, "Nonsense"}}}});
    auto extra = [&](int level, std::string product) {
        user->playerData.SetProperty("level", level);
        auto items =
            Get<AdditionalContentProvider>()->GetAdditionalContentFromPackage("kvo.tallowmere." + product);
        return items.empty() ? "" : Format("{0} {1}", items[0].Count, EnumName(BonusType(items[0].Id)));
    };
    EXPECT_EQ(extra(1, "pack1"), "3 Tractor");
    EXPECT_EQ(extra(1, "pack4"), "6 Tractor");
    EXPECT_EQ(extra(1, "superpack6"), "13 Tractor");
    EXPECT_EQ(extra(1, "startbundle"), "");
    for (int level : {2, 3, 4})
        EXPECT_EQ(extra(level, "pack1"), "") << "no bonus, and no failure, at " << level;
}

TEST_F(ContentTest, PricesReadAsTheirCurrencyWritesThem) {
    using namespace MonetizationExtensions;
    CurrencyCodeProvider currencies;
    struct Case {
        float price;
        std::string code, text;
    };
    // 4.99f lies slightly below 4.99, so cutting off digits instead of rounding would show $4.98.
    // Roubles without a fraction lose their decimals.
    for (const Case& c : {Case{4.99f, "USD", "$4.99"}, Case{4.05f, "USD", "$4.05"}, Case{75, "RUB", "75 ₽"},
                          Case{0.5f, "CHF", "0.50 CHF"}, Case{0.999f, "KWD", "1.00 KWD"}})
        EXPECT_EQ(ConvertToPrice(c.price, c.code, currencies), c.text);
    // Half off means that the old price is double: 299 gives 598, while the 9.98 dollars are shown
    // as 9.99.
    EXPECT_EQ(CalculateOldPrice(4.99f, "USD", 50, currencies), "$9.99");
    EXPECT_EQ(CalculateOldPrice(299, "RUB", 50, currencies), "598 ₽");
    EXPECT_EQ(CountToBankView(12500), "12 500");
}

} // namespace
