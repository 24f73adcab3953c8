/*
 * Matches events and the passing seconds against the configured triggers and hands those that pass
 * to the offer service. `Init` fills the list; game events enter through `CheckTrigger`, while the
 * second tick, which runs between activation and deactivation, goes straight to `ApplyPassing`.
 * The server time is read anew for each check, and the counts come from the saved offers.
 */
#include "economy/offers/OffersTriggerService.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

void OffersTriggerService::Init(const PaymentConfig& paymentConfig) {
    Log().Info("Initialize OffersTriggerService");
    _triggers.clear();
    for (const OfferTriggerConfig& config : paymentConfig.TriggerConfigs) _triggers.emplace_back(config);
}

void OffersTriggerService::CheckTrigger(OfferTriggerType type, const std::vector<int>& triggerParams) {
    Log().Info(Format("CheckTrigger type: {0}, triggerParams: {1}", EnumName(type), ToJson(triggerParams)));
    ApplyPassing(type, triggerParams);
}

void OffersTriggerService::ApplyPassing(OfferTriggerType type, const std::vector<int>& triggerParams) {
    for (const OfferTrigger& trigger : _triggers) {
        if (trigger.Type() != type || !trigger.Check(triggerParams, ServerTime::ToUnixTimeSeconds()))
            continue;
        trigger.Cfg().IsForceWindowTrigger ? Offers->ApplyForceTrigger(trigger)
                                           : Offers->ApplyTrigger(trigger);
    }
}

void OffersTriggerService::CheckStartBundleTriggers(bool success, int level) {
    CheckTrigger(success ? OfferTriggerType::FinishedLevel : OfferTriggerType::FailLevel, {level});
}

void OffersTriggerService::ActivationTimeTriggers() {
    Log().Info("ActivationTimeTriggers");
    // Offers that ran out while no ticks came are ended here first, silently, before a tick can
    // hold `OfferExpired` against them.
    Offers->CheckFinishedOffers();
    // Ending the old subscription keeps a second activation in a row from ticking twice.
    _ticks.End();
    _ticks = Timers->OnSecondTick.Subscribe(Bind(this, &OffersTriggerService::OnSecondTick));
}

void OffersTriggerService::DeactivationTimeTriggers() {
    Log().Info("DeactivationTimeTriggers");
    _ticks.End();
}

void OffersTriggerService::OnSecondTick() {
    const OffersData& saved = UserData->offers;
    for (size_t i = 0; i < Offers->ActiveOffers().size(); ++i) { // offers come and go on the way
        // The copied pointer keeps the offer alive if a trigger takes it off the list.
        const OfferService::Offer offer = Offers->ActiveOffers()[i];
        if (!offer->Config().TimeDependence) continue;
        ApplyPassing(OfferTriggerType::OfferExpired, {offer->Id(), offer->FinishTime()});
        if (!Offers->GetActiveOfferById(offer->Id())) continue; // it is over, and so is its last half hour
        ApplyPassing(
            OfferTriggerType::RemainderStartBundle,
            {offer->Id(), offer->FinishTime(), saved.CountShowStartBundle(), saved.CountShowOneTime()});
    }
}

} // namespace Tallow
