/*
 * Listens to the event bus and passes what it hears to the analytics providers. `Init` subscribes
 * the handlers and keeps the subscriptions in `_events`. A session's start resets the figures in
 * `Levels` and `Decorations`, and its end reads them back, so an end must be handled before the
 * next start. Purchases go to three providers, the other bus events to `Product` alone.
 */
#include "analytics/PlayerEventsReporter.h"

#include "analytics/SharedAnalyticsData.h"
#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/GameRun.h"

namespace Tallow {

void PlayerEventsReporter::Init() {
    using Self = PlayerEventsReporter;
    // Earlier subscriptions go first, so that a repeated `Init` doesn't keep two of each.
    _events.clear();
    _events.push_back(EventsBus::Listen<GoldSpentEvent>(Bind(this, &Self::OnGoldSpent)));
    _events.push_back(EventsBus::Listen<LivesReceivedEvent>(Bind(this, &Self::OnLivesReceived)));
    _events.push_back(EventsBus::Listen<ContentGrantedEvent>(Bind(this, &Self::OnContentGranted)));
    _events.push_back(EventsBus::Listen<ProductPurchasedEvent>(Bind(this, &Self::OnProductPurchased)));
    _events.push_back(EventsBus::Listen<SessionStartedEvent>(Bind(this, &Self::OnSessionStarted)));
    _events.push_back(EventsBus::Listen<SessionEndedEvent>(Bind(this, &Self::OnSessionEnded)));
    _events.push_back(FrameLoop::On(FramePhase::Updates, [this] { AnalyticsService->Update(); }));
    // These values are static, and would otherwise carry over into another run within the same
    // process.
    GameRun::AtEnd(SharedAnalyticsData::Clear);
    Levels->UpdateValues(); // the first session has begun before anybody listened
}

void PlayerEventsReporter::OnGoldSpent(const GoldSpentEvent& e) {
    Product->LogSoftPurchaseEvent(e.Item);
    // Gold spent outside the match-3 scene is logged as well, but doesn't count towards a level.
    if (SceneLoader::Instance()->CurrentSceneType == SceneType::Match3)
        Levels->TotalGoldSpendOnMatch3 += e.Value;
}

void PlayerEventsReporter::OnLivesReceived(const LivesReceivedEvent& e) {
    Product->LogGetLifeEvent(e.Source, e.Count, "", "");
}

void PlayerEventsReporter::OnContentGranted(const ContentGrantedEvent& e) {
    // Content of other types sends nothing. A booster's `Content.Id` is the number of a
    // `PackageType`, whose name goes into the event.
    if (e.Content.Type == ContentType::Gold) OnGoldGranted(e);
    if (e.Content.Type == ContentType::Booster)
        Product->LogBoosterReceivedEvent(e.Source, EnumName(PackageType(e.Content.Id)), e.Price,
                                         e.Content.Count);
}

void PlayerEventsReporter::OnGoldGranted(const ContentGrantedEvent& e) {
    EventParameters values{{"source", e.Source},
                           {"count", e.Content.Count},
                           {"level", UserDataContainer->playerData.GetLevel()},
                           {"pack_id", e.PackId}};
    int day = UserDataContainer->dailyBonusData.GetCurrentDay();
    // The step is added only when the source names the current day: on day 3, "dailybonus_3" adds
    // 3, while "dailybonus_2" leaves the key out.
    if (e.Source == Format("dailybonus_{0}", day)) values["daily_mission_step"] = day;
    if (e.Source == "achievement award") values["achievement_id"] = e.AchievementId;
    Product->LogGetCurrencyEvent(values);
}

void PlayerEventsReporter::OnProductPurchased(const ProductPurchasedEvent& e) {
    // Only this provider is given the currency and the price from the event; the other two get the
    // product and the package.
    Product->LogPurchaseRealEvent(true, e.Package.Id, e.Product.Id, e.Currency, e.Price);
    Social->LogPurchaseEvent(e.Product, e.Package);
    Attribution->LogPurchaseEvent(e.Product, e.Package);
}

void PlayerEventsReporter::OnSessionStarted() {
    Decorations->ClearData();
    Levels->UpdateValues();
    Product->LogStartSessionBoostersEvent();
    Product->LogSessionStartBonusesEvent();
    Product->LogSessionStartCurrencyEvent();
}

void PlayerEventsReporter::OnSessionEnded() {
    // The type needs its namespace here, because the member of the same name hides it.
    const Tallow::UserDataContainer& user = *UserDataContainer;
    const AnalyticsData& counters = user.analyticsData;
    Product->LogSessionLevelsEvent(Levels->GetLevels());
    // `CurrencyStart`, like `LivesStart` below, still holds the balance from the session's start;
    // the next `UpdateValues` overwrites both.
    Product->LogSessionCurrencyGetEvent(Levels->CurrencyStart);
    Product->LogSessionGamesEvent();
    Product->LogSessionContentEvent(Decorations->SessionDecorations(), user.bonusesData.SessionBonuses(),
                                    user.boostersData.SessionBoosters());
    Product->LogSessionLivesEvent(Levels->LivesStart);
    Product->LogSessionCurrencySpentEvent(user.generalData.RunCounter, counters.CurrencySpendExtraMoves(),
                                          counters.CurrencySpentBoosters(), counters.CurrencySpentOthers());
    Product->LogSessionEndBoostersEvent();
    Product->LogSessionEndBonusesEvent();
    Product->LogSessionEndCurrencyEvent();
}

} // namespace Tallow
