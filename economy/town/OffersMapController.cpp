/*
 * Carries changes of the offers into the town's icons and queues or opens their windows. `OnStart`
 * subscribes to expiry and purchase and queues the icons; `DetectForcedOffers` later goes through
 * the requests gathered so far and from then on lets `ForceOffer` answer new ones directly. Both
 * keep their subscriptions in one list, which is cleared in `OnDispose`.
 */
#include "economy/town/OffersMapController.h"

#include "data/story/LevelEventData.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

static void QueueOfferEvent(LevelEventType type, int offerId) {
    EventsBus::Publish(InsertIntoQueueEvent{
        1, {.Type = type, .Data = std::to_string(offerId), .SortingLayer = SortableQueueLayers::Empty}});
}

void OffersMapController::OnStart() {
    Log().Info("OnStart paymentsData: " + UserData->paymentsData.ToJson());
    _subscriptions.push_back(Offers->ExpiredOffer.Subscribe([this](int offerId) {
        Log().Info(Format("OnExpiredOffer offerId: {0}", offerId));
        RemoveIconOf(offerId);
    }));
    _subscriptions.push_back(Offers->PurchasedOffer.Subscribe([this](bool purchased, int offerId) {
        Log().Info(Format("OnPurchasedOffer purchased: {0}, offerId: {1}", purchased, offerId));
        if (purchased) RemoveIconOf(offerId);
    }));
    for (const OfferService::Offer& offer : Offers->ActiveOffers()) {
        Log().Info(Format("packageId: {0}, OfferId: {1}", offer->Config().PackageId, offer->Id()));
        if (offer->Config().Type == OfferType::DateTimeOffer)
            QueueOfferEvent(LevelEventType::ActivateDateTimeOffer, offer->Id());
    }
    EventsBus::Publish(InsertIntoQueueEvent{
        1, {.Type = LevelEventType::OffersIcons, .SortingLayer = SortableQueueLayers::OffersIcons}});
}

void OffersMapController::DetectForcedOffers() {
    Log().Info("DetectForcedOffers forceOfferIds: " + ToJson(Offers->ForceOfferIds()));
    // Looks at the level after those played: with 5 played, 6 % 3 is 0 and windows are queued;
    // with 3 played, 4 % 3 is 1 and the opened marks are cleared, so that the next third level can
    // show the window again.
    const bool isThirdLevel = (Progression->LevelsPlayedCount() + 1) % 3 == 0;
    for (const auto& [offerId, triggerType] : Offers->ForceOfferIds()) {
        if (IsTooSoon(offerId, triggerType)) continue;
        if (!isThirdLevel)
            UserData->offers.OpenOfferWindow(offerId, false);
        else if (!UserData->offers.IsOfferWindowOpened(offerId))
            QueueOfferEvent(LevelEventType::ShowOfferWindow, offerId);
    }
    // Each call adds a subscription, so calling again before `OnDispose` would answer one request
    // twice.
    _subscriptions.push_back(Offers->ForcedOffer.Subscribe(Bind(this, &OffersMapController::ForceOffer)));
}

bool OffersMapController::IsTooSoon(int offerId, OfferTriggerType triggerType) const {
    return offerId == OfferService::StartBundleOfferId &&
           triggerType == OfferTriggerType::CloseBankWithotTransaction && !Offers->CanShowForcedStartBundle();
}

void OffersMapController::ForceOffer(int offerId, OfferTriggerType triggerType) {
    Log().Info(Format("ForceOffer offerId: {0}, triggerType: {1}", offerId, EnumName(triggerType)));
    // A request refused here doesn't reach `CompleteForceOffer`, so any entry it has in
    // `ForceOfferIds` stays.
    if (IsTooSoon(offerId, triggerType) || !ConnectionReachability::InternetConnectionOn()) return;
    // Runs on without being waited for; the request is dropped while the window may still be open.
    Tasks().Run(Offers->ShowOfferWindowById(*OpenWindowCommand, offerId));
    Offers->CompleteForceOffer(offerId);
}

void OffersMapController::RemoveIconOf(int offerId) {
    // The last chance lives behind the start bundle's icon.
    Icons->DestroyOfferIcon(offerId == OfferService::OneTimeStartBundleId ? OfferService::StartBundleOfferId
                                                                          : offerId);
}

} // namespace Tallow
