/*
 * Opens windows and award screens with data made up on the spot, so that a tester needn't reach
 * the state that would bring them up. Windows go through Open, which hands a model's data to the
 * window command; award screens build an award and run its ShowAsync. Not everything is invented:
 * the daily bonus and the treasure chest write to the player's own data before their window opens,
 * and the booster offer and the booster event's award read the game's configs.
 */
#include "data/events/BoosterEventProvider.h"
#include "devtools/cheats/Cheats.h"
#include "economy/offers/Offers.h"
#include "events/group/GroupEventEvents.h"
#include "events/group/rating/RatingAward.h"
#include "framework/core/ServerTime.h"
#include "match3/session/offers/SituationalOfferHandlers.h"
#include "town/account/prompt/ForceWindowModelData.h"
#include "town/achievements/AchievementDoneWindow.h"
#include "town/awards/MapAwards.h"
#include "town/awards/screens/RateUsAwardScreenView.h"
#include "town/gifts/daily/DailyBonusWindow.h"
#include "town/gifts/rating/RateUsWindows.h"
#include "town/gifts/treasure/TreasureWindows.h"
#include "town/help/HelpWindowData.h"
#include "town/windows/system/SystemWindowsData.h"
#include "town/workers/windows/WorkerWindowsData.h"

namespace Tallow::Cheats {

template <class Model>
static void Open() {
    The<IOpenWindowCommand>()->Execute<Model>();
}
// The parameter's type depends on Model alone and can't be deduced, which is why callers must name
// Model, and why a braced list is enough for the data.
template <class Model>
static void Open(IOpenWindowCommand::DataOf<Model> data) {
    The<IOpenWindowCommand>()->Execute<Model>(std::move(data));
}

/// Nobody waits for its end.
static void Show(IMapAward& award) { AppScope().Run(award.ShowAsync()); }

// ---- Offers ----

static OfferWindowModelData StartBundle() {
    using enum ContentType;
    // Ten hours from now by the game's clock. In the rows below, the number after the type is the
    // amount and the next one the id: three each of boosters 0, 1 and 2.
    return {.EndTime = ServerTime::ToUnixTimeSeconds() + 36'000,
            .OfferContent = {{Gold, 5000, 0, "ic_shop_money3"},
                             {Booster, 3, 0, "booster0"},
                             {Booster, 3, 1, "booster1"},
                             {Booster, 3, 2, "booster2"},
                             {Bonus, 3, 0, "icon_bonus0"},
                             {Bonus, 3, 1, "icon_bonus1"}},
            .CurrencyCode = "USD"};
}

void ShowStartBundleWindow() {
    OfferWindowModelData offer = StartBundle();
    offer.OfferId = 1;
    offer.Price = 1.99f;
    offer.Sale = 80;
    Open<StartBundleOfferWindowModel>(std::move(offer));
}

void ShowOneTime() {
    OfferWindowModelData offer = StartBundle();
    offer.OfferId = 2;
    offer.Price = 0.99f;
    offer.Sale = 95;
    // The price and the sale of the offer in ShowStartBundleWindow, which this one undercuts with
    // 0.99 and 95.
    offer.DependedData = {1.99f, 80};
    offer.HeaderKey = "start_bundle_offer_window_header_final";
    Open<OneTimeStartBundleWindowModel>(std::move(offer));
}

void ShowBoosterOfferWindow(PackageType booster) {
    const SituationalOffersConfig& offers = The<IPaymentService>()->PaymentConfig().SitutionalOffers;
    Open<BoosterOfferWindowModel>({.OfferId = offers.GetBoosterOfferIdFromContentType(booster)});
}

void ShowBoosterSelectWindow(PackageType booster) { Open<BoosterSelectWindowModel>({booster}); }

void ShowBonusGeneratorWindow(BonusGeneratorOfferState state, int price) {
    const int worker = WorkersDataHelper::GetWorkerIdFromBonusType(BonusType::Basket);
    Open<BonusGeneratorWindowModel>(
        {.WorkerInfo = WorkerInfo::FromId(worker), .OfferState = state, .OfferPrice = price});
}

// ---- Ratings of the game ----

void ShowRateUsRewardWindow() { Open<RateUsWindowRewardModel>({}); }

void ShowRateUsEstimateWindow() { Open<RateUsEstimateWindowModel>({}); }

void ShowRateUsAwardScreen() {
    AppScope().Run(The<AwardScreenViewFactory>()->Build<RateUsAwardScreenView>().ShowAsync());
}

// ---- Gifts ----

static void ShowDailyBonus(int spentDay) {
    DailyBonusData& bonus = The<UserDataContainer>()->dailyBonusData;
    bonus.SetIsAcivated(true);
    bonus.SetIsGettingCurrent(false);
    bonus.SetSpendDay(spentDay);
    Open<DailyBonusWindowModel>({});
}

static constexpr int LastDailyBonus = 5; // counted from 0

void ShowDailyBonusWindow() {
    const int spent = The<UserDataContainer>()->dailyBonusData.SpendDay();
    // Day 5 is the last, so 5 is passed on as it is, and 6 starts over at -1, one below the first
    // day.
    ShowDailyBonus(spent > LastDailyBonus ? -1 : spent);
}

void ShowDailyBonusWindowLastDay() { ShowDailyBonus(LastDailyBonus); }

/// Unless the chest still ticks, the window would close at once.
void ShowTimeWindow() {
    GeneralData& general = The<UserDataContainer>()->generalData;
    const int now = ServerTime::ToUnixTimeSeconds();
    // Only a time that has come is moved: ready at 1000 and asked at 1500, it becomes 5100, while
    // a chest due at 2000 keeps its time.
    if (general.ReadyTreasureTime() <= now) general.SetReadyTreasureTime(now + 3'600);
    Open<TreasureWindowModel>({});
}

void ShowAchievementDoneWindow() { Open<AchievementsDoneWindowModel>({.AchievementId = 1}); }

// ---- The account ----

void ShowNotificationsWindow() { Open<EnableNotificationWindowModel>({}); }

void TestForceFirstWindow() { Open<ForceFbWindowModel>({.Price = 1000}); }

void TestForceSecondWindow() { Open<ForceFbConfirmWindowModel>(); }

void ShowNameWindow() { Open<UserNameWindowModel>(); }

void ShowHelpWindow() { Open<HelpWindowModel>({.SelectedTopic = 1}); }

// ---- Timed events ----

void ShowBoosterEventIntroWindow() { Open<BoosterEventIntroWindowModel>(); }

void ShowBoosterEventRatingWindow() {
    Open<FakeBoosterEventRatingWindowModel>({.NewPlace = 1, .PreviousPlace = 0});
}

void ShowWinnersEventRatingWindow() {
    Open<FakeWinnersEventRatingWindowModel>({.NewPlace = 4, .PreviousPlace = 25});
}

void ShowBoosterEventAwardWindow() {
    const BoosterEvents* event = The<BoosterEventProvider>()->Config();
    // Config may be null, and the rules below take the first key of awards, so both have to be
    // checked before going on.
    if (!event || event->awards.empty()) return Log().Warn("The server has told of no booster event");
    GroupEventRules rules{.awards = event->awards};
    // One row that covers place 1 alone and gives the first award of the config, whatever places
    // the event itself rewards.
    rules.pedestal[0] = {{.placeFrom = 1, .placeTo = 1, .awardId = event->awards.begin()->first}};
    Show(*MapAwardsFactory::Build<RatingAward>(*RatingAwardData::Of(rules, 0, 1)));
}

void ShowEventScreen() {
    using enum ContentType;
    // Here the id comes before the amount, the other way round than in StartBundle: two each of
    // boosters 0, 1 and 2, two of bonus 5, and 100 gold.
    const NewDayAwardData content{
        {{Booster, 0, 2}, {Booster, 1, 2}, {Booster, 2, 2}, {Bonus, 5, 2}, {Gold, 0, 100}}};
    const auto award = MapAwardsFactory::Build<EventAward>(content);
    award->SetSource("cookingEvent_cheat");
    Show(*award);
}

} // namespace Tallow::Cheats
