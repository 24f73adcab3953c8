/*
 * Reports a player's milestones to the attribution and social networks: purchases, the tutorial's
 * end, key levels, registration and achievements. The shared checks decide what counts as a
 * milestone, and each network then words the event in its own names and keys. A call that does not
 * pass its check sends nothing.
 */
#include "analytics/events/MilestoneEventsProviders.h"

#include "analytics/UserPropertiesProvider.h"
#include "analytics/events/AllAnalytics.h"

namespace Tallow {

void MilestoneEventsProvider::LogPurchaseEvent(const StoreProduct& product, const Package& package) {
    // The purchase must already be counted when this is called: a count of 1 means this one is the
    // first, while 0 or 2 does not.
    bool isFirst = UserDataContainer->offers.PurchasesCount() == 1;
    AnalyticsService->LogPaymentEventFromNetwork(Network, product, package, isFirst);
}

bool MilestoneEventsProvider::IsTutorialEnd(int step, const std::string& reason) {
    // Both parts are needed, since the last step also reports its start.
    return step == UserPropertiesProvider::LastTutorialStep && reason == TutorialReason::finish;
}

bool MilestoneEventsProvider::IsKeyLevel(int level) const {
    // The kitchen numbers its levels separately, so its level 10 must not pass for level 10 of the
    // main game.
    return !IsCooking() && std::ranges::count(UserPropertiesProvider::KeyLevels, level) > 0;
}

// ---- Attribution ----

void AppsFlyerEventsProvider::SendWithTime(const std::string& name) {
    Send(name, {{"client_time", ClientTime()}});
}

void AppsFlyerEventsProvider::LogTutorialStepEvent(int step, const std::string& reason) {
    if (IsTutorialEnd(step, reason)) SendWithTime("af_tutorial_completion");
}

void AppsFlyerEventsProvider::LogAchievedLevelEvent(int level) {
    // The level is in the name here, as in "AchievedLevel10" for a key level 10; the social
    // network gets it as a value.
    if (IsKeyLevel(level)) SendWithTime(Format("AchievedLevel{0}", level));
}

// The method of registration is ignored by this network.
void AppsFlyerEventsProvider::CompleteRegistrationEvent(const std::string&) { SendWithTime("af_login"); }

void AppsFlyerEventsProvider::LogUnlockAchievementEvent(int id, int quantity) {
    // The time is added by hand, as SendWithTime takes no further values.
    Send("af_achievement_unlocked",
         {{"client_time", ClientTime()}, {"af_description", id}, {"af_quantity", quantity}});
}

void AppsFlyerEventsProvider::LogNewDevice() { SendWithTime("NewDevice"); }
void AppsFlyerEventsProvider::LogTestEvent() { SendWithTime("TestEvent"); }

// ---- The social network ----

void FacebookAnalyticsEventsProvider::LogTutorialStepEvent(int step, const std::string& reason) {
    // The success mark is the text "1", not a number or a bool.
    if (IsTutorialEnd(step, reason)) Send("fb_mobile_tutorial_completion", {{"fb_success", "1"}});
}

void FacebookAnalyticsEventsProvider::LogAppActivate() {
    Send("fb_mobile_activate_app", {{"count", General().RunCounter}});
}

void FacebookAnalyticsEventsProvider::LogAchievedLevelEvent(int level) {
    if (IsKeyLevel(level)) Send("fb_mobile_level_achieved", {{"fb_level", level}});
}

void FacebookAnalyticsEventsProvider::CompleteRegistrationEvent(const std::string& method) {
    Send("fb_mobile_complete_registration", {{"fb_registration_method", method}, {"fb_currency", "USD"}});
}

void FacebookAnalyticsEventsProvider::LogUnlockAchievementEvent(int id, int) {
    // The quantity is dropped, and id 5 is sent as "achievement_id_5".
    Send("fb_mobile_achievement_unlocked",
         {{"fb_content_id", Format("achievement_id_{0}", id)}, {"fb_success", "1"}});
}

} // namespace Tallow
