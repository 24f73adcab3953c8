/*
 * Keeps the list of running offers in step with the player's saved data, and leads offers from
 * trigger to window, purchase and end. Init restores the list from the save. Triggers then start
 * or expire offers; an offer that doesn't start by itself is stored as ready until StartReadyOffer
 * is called. Payment results come in through the subscription made in OnInjected and go out again
 * as PurchasedOffer. Init has to run before an offer is started, because StartOffer reads the
 * config that it stores.
 */
#include "economy/offers/OfferService.h"

#include "framework/core/ServerTime.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void OfferService::OnInjected() {
    _purchases = Payments->OnPurchase.Subscribe(Bind(this, &OfferService::OnPurchase));
}

void OfferService::Init(std::shared_ptr<const PaymentConfig> paymentConfig) {
    Log().Info("Initialize OfferService");
    _paymentConfig = std::move(paymentConfig);
    // Both lists are emptied first, so a repeated Init neither lists an offer twice nor remembers
    // which windows were forced before.
    _activeOffers.clear();
    _forceOfferIds.clear();
    Restore();
}

void OfferService::Restore() {
    constexpr int NoEndYet = -1;
    const int now = ServerTime::ToUnixTimeSeconds();
    // Walks a copy, so that FinishOffer can change the saved offers during the loop.
    for (const auto& [id, end] : OrderedMap<int, int>(Saved().Offers())) {
        const auto config = std::ranges::find(_paymentConfig->OfferConfigs, id, &OfferConfig::Id);
        const bool isKnown = config != _paymentConfig->OfferConfigs.end();
        if (!isKnown) Log().Error(Format("Offer config from id : {0} not found", id));
        // An end of -1 gives the offer its full duration from now. Otherwise the end second still
        // counts as running: with now at 1000, an end of 1000 is restored and 999 is finished, as
        // is an id without a config. Inserting at the front turns the order round, so 1, 2, 3
        // becomes 3, 2, 1.
        if (isKnown && (end == NoEndYet || end >= now))
            _activeOffers.insert(
                _activeOffers.begin(),
                OfferFactory::Create({*config, end == NoEndYet ? ServerTime::In(config->Duration) : end}));
        else
            Saved().FinishOffer(id);
    }
}

// ---- Questions ----

OfferService::Offer OfferService::GetActiveOfferById(int offerId) const {
    // Null means that the offer isn't active, and many methods here use this call as that test.
    const auto found = std::ranges::find(_activeOffers, offerId, &AbstractOffer::Id);
    return found == _activeOffers.end() ? nullptr : *found;
}

OfferService::Offer OfferService::GetActiveOfferOf(std::string_view bundleId) const {
    for (const Offer& offer : _activeOffers)
        if (GetBundleIdFromOffer(offer->Id()) == bundleId) return offer;
    return nullptr;
}

std::vector<OfferViewData> OfferService::GetActiveOffers() const {
    std::vector<OfferViewData> icons;
    for (const Offer& offer : _activeOffers) {
        const OfferConfig& config = offer->Config();
        icons.push_back(
            {config.Icon, config.Sound, offer->FinishTime(), config.Id, !config.UseOfferViewPanel});
    }
    return icons;
}

bool OfferService::IsExpiredOffer(int offerId) const {
    // An offer that isn't active counts as expired too. The finish second itself doesn't: with a
    // finish of 500 the answer is false at 500 and true at 501.
    const Offer offer = GetActiveOfferById(offerId);
    return !offer || offer->FinishTime() < ServerTime::ToUnixTimeSeconds();
}

bool OfferService::IsBeingBought(int offerId) const {
    // Searches the configs and not the active offers, so it can also answer for an offer that has
    // already ended. An unknown id gives false.
    const auto config = std::ranges::find(_paymentConfig->OfferConfigs, offerId, &OfferConfig::Id);
    return config != _paymentConfig->OfferConfigs.end() &&
           UserData->paymentsData.ContainsStartedTransactionId(config->PackageId);
}

bool OfferService::CanShowForcedStartBundle() const {
    // The interval has to be exceeded; a gap of exactly ForceWindowInterval still gives false.
    return ServerTime::ToUnixTimeSeconds() - Saved().ShowStartBundleWindowTime() > ForceWindowInterval;
}

// ---- Start and end ----

void OfferService::ApplyTrigger(const OfferTrigger& trigger) {
    using enum OfferTriggerType;
    const int next = trigger.TriggeredOfferId();
    Log().Info(Format("ApplyTrigger type: {0}, offerId: {1}", EnumName(trigger.Type()), next));
    // The cases fall through on purpose. OfferExpired ends the offer named by its first parameter
    // and then starts the triggered one as a successor, where -1 means that there is none. Both it
    // and RemainderStartBundle stop short if the one-time bundle is already active.
    switch (trigger.Type()) {
    case OfferExpired:
        Expire(trigger.Cfg().Parametr.at(0));
        if (next == -1) return;
        [[fallthrough]];
    case RemainderStartBundle:
        if (GetActiveOfferById(OneTimeStartBundleId)) return;
        [[fallthrough]];
    case FinishedLevel:
    case FailLevel:
    case DateTime: return StartOffer(next, trigger.Type(), false);
    default: Log().Error(Format("Not found action from trigger : {0}", EnumName(trigger.Type())));
    }
}

void OfferService::StartOffer(int offerId, OfferTriggerType triggerType, bool ignoreAutoStart) {
    const bool isSoldOnce = offerId == StartBundleOfferId || offerId == HalloweenBundleId;
    // An active offer isn't started again, so its end isn't pushed back. The two bundles named
    // above are also refused once they have been bought, while other offers may return after a
    // purchase.
    if ((isSoldOnce && Saved().IsPurchasedOffer(offerId)) || GetActiveOfferById(offerId)) return;
    Log().Info(Format("StartOffer offerId: {0}, triggerType: {1}", offerId, EnumName(triggerType)));

    const OfferConfig& config = _paymentConfig->GetOfferConfigById(offerId);
    // Offers with AutoStart go on sale at once. The others are stored as ready and announced, and
    // StartReadyOffer later comes back here with ignoreAutoStart set.
    if (config.AutoStart || ignoreAutoStart) {
        const int end = ServerTime::In(config.Duration);
        _activeOffers.push_back(OfferFactory::Create({config, end}));
        Saved().AddOffer(offerId, end);
        const GeneralData& general = UserData->generalData;
        Analytics->OfferStart(EnumName(triggerType), GetBundleIdFromOffer(offerId),
                              general.GetLifeTimeMinutes(), general.GetSessionTime());
    } else {
        if (ContainsReadyOffer(offerId)) Saved().StartReadyOffer(offerId); // the latest trigger counts
        Saved().AddReadyOffer(offerId, triggerType);
        OfferIsReady.Raise(offerId);
    }
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void OfferService::StartReadyOffer(int offerId) {
    Log().Info(Format("StartReadyOffer offerId: {0}", offerId));
    if (!ContainsReadyOffer(offerId)) return;
    // The type is copied out first, since the next call changes the saved entry that it is read
    // from.
    const OfferTriggerType triggerType = *Saved().ReadyToStartOffers().TryGet(offerId);
    Saved().StartReadyOffer(offerId);
    // StartOffer may still refuse, for instance if the offer has become active meanwhile; the
    // ready entry has been given up by then all the same.
    StartOffer(offerId, triggerType, true);
}

void OfferService::Expire(int offerId) {
    // Raised before FinishOffer, so that listeners can still find the offer among the active ones.
    Guarded("Telling the end of an offer", [&] { ExpiredOffer.Raise(offerId); });
    Analytics->LogOfferEndEvent(offerId, offerId == OneTimeStartBundleId
                                             ? UserData->analyticsData.OneTimeShow()
                                             : Saved().CountShowStartBundle());
    FinishOffer(offerId);
    CompleteForceOffer(offerId);
}

void OfferService::FinishOffer(int offerId) {
    // erase_if returns how many it removed, so zero means that the offer wasn't active. A second
    // call for the same id therefore logs a warning and saves nothing.
    if (!std::erase_if(_activeOffers, [&](const Offer& offer) { return offer->Id() == offerId; }))
        return Log().Warn(Format("Offer : {0} is not active", offerId));
    Log().Info(Format("FinishOffer offerId: {0}", offerId));
    Saved().FinishOffer(offerId);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void OfferService::CheckFinishedOffers() {
    // Walks a copy, because FinishOffer erases from _activeOffers and would invalidate the loop.
    // Here the finish second counts as over: a finish of 500 is ended at 500.
    for (const Offer& offer : std::vector(_activeOffers))
        if (offer->FinishTime() <= ServerTime::ToUnixTimeSeconds()) FinishOffer(offer->Id());
}

// ---- Buying ----

Task<bool> OfferService::BuyOffer(int offerId, std::string paymentPlace) {
    Log().Info(Format("BuyOffer offerId: {0}, paymentPlace: {1}", offerId, paymentPlace));
    // Stays empty until the answer for this very offer comes, which tells a refusal from no answer
    // yet.
    std::optional<bool> isBought;
    // Subscribed before the payment starts, so an answer that arrives during BuyProduct isn't
    // missed.
    const Subscription answers = PurchasedOffer.Subscribe([&](bool success, int id) {
        if (id == offerId) isBought = success;
    });
    // TryAdd fails while a purchase of this offer is still waiting. The second caller then starts
    // no payment and shares the answer to the first. OnPurchase erases the entry, after which the
    // offer can be bought again.
    if (_paymentPlaces.TryAdd(offerId, std::move(paymentPlace)))
        Payments->BuyProduct(GetBundleIdFromOffer(offerId));
    while (!isBought) co_await NextFrame();
    co_return *isBought;
}

void OfferService::OnPurchase(bool success, const std::string& productId, int packageId,
                              const std::string& reason) {
    const auto& configs = Payments->PaymentConfig().OfferConfigs;
    const auto config = std::ranges::find(configs, packageId, &OfferConfig::PackageId);
    // The package belongs to no offer, so nothing is recorded or raised here.
    if (config == configs.end()) return;

    const int id = config->Id;
    Log().Info(Format("OnPurchase success: {0}, offerId: {1}", success, id));
    // Null if the offer ended before the answer came. The time is then reported as -1, but a
    // success is still saved as a purchase.
    const Offer offer = GetActiveOfferById(id);
    // An entry means that BuyOffer asked for this payment. Without one the result is only logged
    // and not sent to analytics, yet the steps below still apply to it.
    if (const std::string* place = _paymentPlaces.TryGet(id)) {
        const int time = offer ? ServerTime::ToUnixTimeSeconds() - offer->StartTime() : -1;
        if (success)
            Analytics->OfferPurchase(Saved().CountShowStartBundle(), productId, time,
                                     UserData->generalData.GetSessionTime(), *place);
        else
            Analytics->LogPurchaseFailEvent(packageId, reason, time);
        // Erased only now, because place points into this map.
        _paymentPlaces.erase(id);
    } else {
        Log().Info(Format("OnPurchasedWithoutFinish result: {0}, productId: {1}, packId: {2}, reason: {3}",
                          success, productId, packageId, reason));
    }
    if (success) {
        Saved().PurchaseOffer(id);
        if (offer) FinishOffer(id);
        UserData->SaveData(UserDataContainer::OnlyChanged);
    }
    // Raised last, so that listeners, BuyOffer among them, find a successful purchase saved and
    // the offer gone from the list.
    PurchasedOffer.Raise(success, id);
}

// ---- Windows ----

void OfferService::ApplyForceTrigger(const OfferTrigger& trigger) {
    using enum OfferTriggerType;
    const OfferTriggerType type = trigger.Type();
    Log().Info(
        Format("ApplyForceTrigger type: {0}, offerId: {1}", EnumName(type), trigger.TriggeredOfferId()));
    // Only these four types can force a window; the others end with the log entry above.
    if (type == MapLoading || type == CloseBankWithotTransaction || type == OfferExpired ||
        type == FailLevelForce)
        ForceShowOfferById(trigger.TriggeredOfferId(), type);
}

void OfferService::ForceShowOfferById(int offerId, OfferTriggerType triggerType) {
    if (!GetActiveOfferById(offerId)) return Log().Info("Offer is not active"); // as at most visits
    if (IsBeingBought(offerId)) return Log().Warn("Offer is started");
    // The id stays in _forceOfferIds, so the offer isn't forced again until its entry is removed
    // or Init clears the map.
    if (IsExpiredOffer(offerId) || !_forceOfferIds.TryAdd(offerId, triggerType)) return;
    ForcedOffer.Raise(offerId, triggerType);
    Analytics->OfferShow(EnumName(triggerType), GetBundleIdFromOffer(offerId));
}

Task<> OfferService::ShowOfferWindowById(IOpenWindowCommand& open, int offerId) {
    Log().Info(Format("ShowOfferWindowById offerId: {0}", offerId));
    const bool isFinal = offerId == OneTimeStartBundleId;
    // While the one-time bundle is active it takes the place of the start bundle, so asking for
    // either leads into the same loop. Only the header differs.
    if (isFinal || (offerId == StartBundleOfferId && GetActiveOfferById(OneTimeStartBundleId))) {
        Analytics->LogOneTimeShowEvent(offerId);
        co_await ShowOneTimeLoop(open, isFinal ? "start_bundle_offer_window_header_final"
                                               : "start_bundle_offer_window_header");
    } else if (const Offer offer = GetActiveOfferById(offerId)) {
        co_await offer->ShowWindowAwaitableClose(open);
    }
}

Task<> OfferService::ShowOneTimeLoop(IOpenWindowCommand& open, std::string headerKey) {
    if (std::exchange(_isShowingLastChance, true)) co_return; // between its windows the town is free
    // Resets the flag however this task ends, or the loop could never run again. The handle is
    // checked because the service itself may be gone by then.
    const Subscription untilClosed([self = Handle(this)] {
        if (self) self->_isShowingLastChance = false;
    });
    // Asked anew after the waits, since the offer can be bought or run out while a window is open,
    // and that has to end the loop.
    const auto lastChance = [this] { return GetActiveOfferById(OneTimeStartBundleId); };
    // The no button finishes the offer through HideOneTimeWindow, which ends the loop. The yes
    // button has no listener here, so the loop goes round and shows the offer again.
    const MessageBoxWindowModelData question{.TitleKey = "one_time_start_bundle_title_message_box",
                                             .MessageKey = "one_time_start_bundle_message",
                                             .YesButtonKey = "one_time_start_bundle_ok_button",
                                             .NoButtonKey = "one_time_start_bundle_no_button",
                                             .NoButtonListener = Bind(this, &OfferService::HideOneTimeWindow),
                                             .NeedOkButton = true,
                                             .NeedNoButton = true};
    while (lastChance()) {
        co_await RealMilliseconds(200);
        if (const Offer offer = lastChance()) co_await offer->ShowWindowAwaitableClose(open, headerKey);
        co_await RealMilliseconds(200);
        while (WindowsController::IsOpened<OneTimeStartBundleWindowModel>())
            co_await NextFrame(); // by the purse
        if (!lastChance()) break;
        co_await open.ExecuteAndWaitClosed<MessageBoxWindowModel>(question);
        if (lastChance()) co_await RealMilliseconds(300);
    }
}

void OfferService::HideOneTimeWindow() {
    Log().Info("HideOneTimeWindow");
    // The offer may have ended while the question was open, and FinishOffer would then only log a
    // warning.
    if (GetActiveOfferById(OneTimeStartBundleId)) FinishOffer(OneTimeStartBundleId);
}

} // namespace Tallow
