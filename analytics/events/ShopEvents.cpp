/*
 * Reports the shop side of the game: offers from start to close, the bank, real payments, and the
 * gold and boosters that change hands. The methods keep no state and do not call one another, so
 * the caller is responsible for sending the steps of an offer or a purchase in their real order.
 * Most context arrives as arguments and is passed on unchecked, while purchase counts are read
 * from Counters() at the moment of the call. Events with a level prefix in their name put the
 * level among their values as well.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

namespace Tallow {

// ---- Offers ----

void AmplitudeEventsProvider::OfferPurchase(int showCount, const std::string& offerId, int purchaseTime,
                                            int sessionTime, const std::string& triggerInterface) {
    // The name itself varies with GetLevelPrefix(), so a search for the bare "Offer Purchase" may
    // not find the event. Apart from the level, all values are the caller's.
    Send(GetLevelPrefix() + "Offer Purchase", {{"show_count", showCount},
                                               {"offer_id", offerId},
                                               {"purchase_time", purchaseTime},
                                               {"session_time", sessionTime},
                                               {"interface", triggerInterface},
                                               {"level", GetLevel()}});
}

void AmplitudeEventsProvider::OfferStart(const std::string& startTrigger, const std::string& offerId,
                                         int lifetime, int playtime) {
    // The start trigger goes out under show_trigger, the same key that OfferShow uses, so the
    // event name is what tells the two apart.
    Send("Offer Start", {{"show_trigger", startTrigger},
                         {"offer_id", offerId},
                         {"lifetime", lifetime},
                         {"play_time", playtime}});
}

void AmplitudeEventsProvider::OfferShow(const std::string& showTrigger, const std::string& offerId) {
    Send("Offer Show", {{"show_trigger", showTrigger}, {"offer_id", offerId}});
}

void AmplitudeEventsProvider::OfferClose(const std::string& offerId, const std::string& closeReason) {
    Send("Offer Close", {{"offer_id", offerId}, {"close_reason", closeReason}});
}

void AmplitudeEventsProvider::LogOfferEndEvent(int offerId, int showCount) {
    // The offer id is a number here and a text in OfferStart, OfferShow and OfferClose; joining
    // these events by offer_id has to allow for both types.
    Send("Offer End", {{"offer_id", offerId}, {"show_count", showCount}});
}

void AmplitudeEventsProvider::LogOneTimeShowEvent(int number) {
    SendOfLevel("OneTime Show", {{"one_time_number", number}});
}

void AmplitudeEventsProvider::LogOneTimePurchaseEvent(int oneTimeNumber) {
    SendOfLevel("OneTime Purchase", {{"one_time_number", oneTimeNumber}});
}

void AmplitudeEventsProvider::LogOfferPurchaseEvent(int timeSinceStart, int showCount,
                                                    const std::string& view) {
    // A separate event from the one OfferPurchase sends, with its own name and no offer id.
    // Calling both for one purchase yields two events, so they should not be added together.
    Send("Offer Purchase GA",
         {{"time_since_start", timeSinceStart}, {"show_count", showCount}, {"interface", view}});
}

void AmplitudeEventsProvider::LogSituationalShowEvent(const std::string& type, const std::string& entity) {
    Send(GetLevelPrefix() + "Situational Show", {{"type", type}, {"entity", entity}, {"level", GetLevel()}});
}

void AmplitudeEventsProvider::LogSituationalPurchaseEvent(const std::string& type, const std::string& entity,
                                                          bool discount) {
    SendOfLevel("Situational Purchase", {{"type", type}, {"entity", entity}, {"discount", discount}});
}

// ---- The bank and gold ----

void AmplitudeEventsProvider::BankShow(const std::string& source, int currency) {
    Send("Bank Show", {{"trigger", source}, {"currency", currency}});
}

void AmplitudeEventsProvider::LogOpenBigBangEvent() { Send("Big Bank Show"); }

void AmplitudeEventsProvider::BankPurchase(int packId, const std::string& trigger, int currencyBalance,
                                           int sessionTime, int sessionNumber, int lifeTime) {
    // Balance, session and lifetime are taken from the caller rather than read here, so they
    // describe whichever moment the caller captured. If the gold is credited first, a balance read
    // afterwards already includes it.
    Send("Bank Purchase", {{"pack_id", packId},
                           {"trigger", trigger},
                           {"currency_balance", currencyBalance},
                           {"session_time", sessionTime},
                           {"session_number", sessionNumber},
                           {"lifetime", lifeTime}});
}

void AmplitudeEventsProvider::LogPurchaseRealEvent(bool purchaseValid, int packId,
                                                   const std::string& bundleId, const std::string& currency,
                                                   const std::string& usdPrice) {
    // Sent for valid and invalid purchases alike, with purchase_valid to tell them apart. The
    // payment number is read now: with 2 payments counted earlier, a call before this one is
    // counted sends 2, and a call after it sends 3.
    Send("Purchase Real", {{"purchase_valid", purchaseValid},
                           {"pack_id", packId},
                           {"bundle_id", bundleId},
                           {"currency", currency},
                           {"usd_price", usdPrice},
                           {"payment_number", Counters().RealPurchaseCount()},
                           {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogPurchaseFailEvent(int packId, const std::string& reason, int failTime) {
    // Reads the same counter as LogPurchaseRealEvent and does not advance it, so several failures
    // in a row can carry the same payment_number.
    Send("Purchase Fail", {{"pack_id", packId},
                           {"payment_number", Counters().RealPurchaseCount()},
                           {"reason", reason},
                           {"fail_time", failTime}});
}

void AmplitudeEventsProvider::SpendCurrency(const std::string& purchaseType, const std::string& source,
                                            const std::string& itemId, int count) {
    // The source argument goes out as interface, the key under which the other shop events name
    // the place in the game.
    Send(GetLevelPrefix() + "Spend Currency", {{"purchase_type", purchaseType},
                                               {"interface", source},
                                               {"item_id", itemId},
                                               {"count", count},
                                               {"level", GetLevel()}});
}

void AmplitudeEventsProvider::LogSoftPurchaseEvent(const std::string& item) {
    // The count is read and not raised here, so it includes this purchase only if the caller has
    // counted it beforehand.
    SendOfLevel("Soft Purchase", {{"item", item}, {"purchase_count", Counters().SoftPurchaseCount()}});
}

void AmplitudeEventsProvider::LogBoosterPurchaseEvent(PackageType type, const std::string& place) {
    // The booster goes out by its enumerator's name, not its number: reordering PackageType leaves
    // the reports alone, but renaming an enumerator changes the value sent.
    SendOfLevel("Booster Purchase", {{"booster_id", EnumName(type)},
                                     {"purchase_count", Counters().BoosterPurchaseCounter()},
                                     {"interface", place}});
}

void AmplitudeEventsProvider::LogBoosterReceivedEvent(const std::string& source, const std::string& boosterId,
                                                      const std::string& price, int count) {
    // Here the booster id is a ready text. To match the events of LogBoosterPurchaseEvent, the
    // caller has to pass the same spelling that EnumName gives.
    SendOfLevel("Booster Received",
                {{"source", source}, {"booster_id", boosterId}, {"price", price}, {"count", count}});
}

void AmplitudeEventsProvider::LogGetCurrencyEvent(const EventParameters& values) {
    // The caller owns the whole set of keys; nothing is added or checked, so a misspelt key goes
    // out as it is.
    Send("Get Currency", values);
}

} // namespace Tallow
