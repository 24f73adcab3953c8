/*
 * Decides at its start whether the box must be introduced, simply stands there or is left out, and
 * then ties it to the offer's life. A ready offer queues the introduction event; otherwise the box
 * goes straight to its idle, complete state, unless the offer has expired or a purchase is
 * pending. Clicks open the offer's window, and the end of either bundle disposes of the box.
 */
#include "economy/town/StartBundleMapController.h"

#include "data/story/LevelEventData.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void StartBundleMapController::OnStart() {
    if (Offers->ContainsReadyOffer(OfferService::StartBundleOfferId)) {
        if (!ConnectionReachability::InternetConnectionOn()) return; // its day begins when it can be bought
        EventsBus::Publish(InsertIntoQueueEvent{0,
                                                {.Type = LevelEventType::ActivateStartBundle,
                                                 .SortingLayer = SortableQueueLayers::ActivateStartBundle}});
    } else {
        // Returns before the subscriptions too, so no handler is attached for a box that is not
        // shown.
        if (Offers->IsExpiredOffer(OfferService::StartBundleOfferId) || HasUnfinishedTransaction()) return;
        ObjectsMapContainer->Get().SetIdleState();
        ObjectsMapContainer->Get().SetCompleteActivation();
    }
    // Reached from both branches: a box that is still waiting for its introduction has its
    // handlers already.
    _clicks =
        ObjectsMapContainer->Get().OnClickBox.Subscribe(Bind(this, &StartBundleMapController::OnClickBox));
    _expiries =
        Offers->ExpiredOffer.Subscribe([this](int offerId) { OnOfferEnded(offerId, "ExpiredOffer"); });
    // An event with `purchased` false is ignored, and the box stays.
    _purchases = Offers->PurchasedOffer.Subscribe([this](bool purchased, int offerId) {
        if (purchased) OnOfferEnded(offerId, "OnPurchasedOffer");
    });
}

// A pending purchase of either bundle counts. Only the first one found is logged.
bool StartBundleMapController::HasUnfinishedTransaction() const {
    if (Offers->IsBeingBought(OfferService::StartBundleOfferId))
        Log().Warn("Unfinished transaction StartBundleOfferId");
    else if (Offers->IsBeingBought(OfferService::OneTimeStartBundleId))
        Log().Warn("Unfinished transaction OneTimeStartBundleId");
    else
        return false;
    return true;
}

void StartBundleMapController::OnClickBox() {
    Log().Info("OnOnClickBox");
    Tasks().Run(Offers->ShowOfferWindowById(*OpenWindowCommand, OfferService::StartBundleOfferId));
}

// Offers other than the two bundles share these events, so their ids are filtered out here.
void StartBundleMapController::OnOfferEnded(int offerId, const char* how) {
    if (offerId != OfferService::StartBundleOfferId && offerId != OfferService::OneTimeStartBundleId) return;
    Log().Info(Format("{0} offerId: {1}", how, offerId));
    ObjectsMapContainer->Dispose();
}

void StartBundleMapController::OnDispose() {
    // Ended before the box is disposed of, so that no later offer event reaches OnOfferEnded.
    _purchases.End();
    _expiries.End();
    if (ObjectsMapContainer) ObjectsMapContainer->Dispose();
}

} // namespace Tallow
