/*
 * Turns an offer into the texts and counts of a bundle window, then runs the sale from that
 * window. Each model's Init passes its modelData through DescribeBundle and keeps the result as
 * viewData, which the shared OnShow writes to the controls. A tap on the buy button goes through
 * BuyOfferListener to Buy, which stores the outcome in _paymentOffer. OnHide reads that flag to
 * tell analytics whether the window closed on a purchase, so it is cleared at every showing.
 */
#include "economy/windows/BundleWindows.h"

#include "framework/core/ServerTime.h"
#include "framework/localization/LocalizationContainer.h"
#include "server/api/ConnectionReachability.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(StartBundleOfferWindow);
REGISTER_COMPONENT(OneTimeStartBundleWindow);
REGISTER_COMPONENT(HalloweenBundleOfferWindow);

using LocalizationExtensions::Localize;

// ---- Models ----

BundleWindowData DescribeBundle(const OfferWindowModelData& offer, std::string_view headerKey,
                                const CurrencyCodeProvider& currencies) {
    BundleWindowData data{
        .OfferId = offer.OfferId,
        .Header = Localize(headerKey),
        .Price = MonetizationExtensions::ConvertToPrice(offer.Price, offer.CurrencyCode, currencies),
        .OldPrice = MonetizationExtensions::CalculateOldPrice(offer.Price, offer.CurrencyCode, offer.Sale,
                                                              currencies),
        .Sale = Format(Localize("offer_sale_label"), offer.Sale),
        .Content = GoodsOf(offer.OfferContent)};
    // The count is assigned, not summed: without a gold entry it stays 0, and with several the
    // last one stands.
    for (const PackageContent& item : offer.OfferContent)
        if (item.Type == ContentType::Gold) data.GoldCount = item.Count;
    return data;
}

void StartBundleOfferWindowModel::Init() {
    BaseWindowModelWithData::Init();
    UserData->offers.SetShowStartBundleWindowTime(ServerTime::ToUnixTimeSeconds());
    viewData = DescribeBundle(modelData, "start_bundle_offer_window_header", *Currencies);
}

void OneTimeStartBundleWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // Raised before the window can sell anything, so the number that
    // OneTimeStartBundleWindow::LogPurchase reports includes this showing.
    UserData->analyticsData.SetOneTimeShow(UserData->analyticsData.OneTimeShow() + 1);
    UserData->offers.SetCountShowOneTime(UserData->offers.CountShowOneTime() + 1);
    viewData = DescribeBundle(modelData, modelData.HeaderKey, *Currencies);
}

void HalloweenBundleOfferWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = DescribeBundle(modelData, "halloween_bundle_offer_window_header", *Currencies);
    // Wraps the plain price in the button's text. It must follow DescribeBundle, which supplies
    // the price and replaces the whole of viewData.
    viewData.Price = Format(Localize("buy_cash_vault_button"), viewData.Price);
}

// ---- Views ----

void BaseBundleWindow::OnShow() {
    SetBusy(false);
    // Left set, the flag would make OnHide report a purchase from an earlier showing.
    _paymentOffer = false;
    _header->SetValue(viewData.Header);
    _saleText->SetValue(viewData.Sale);
    _goldCount->SetValue(std::to_string(viewData.GoldCount));
    _price->SetValue(viewData.Price);
    if (_oldPrice) _oldPrice->SetValue(viewData.OldPrice);
    FillSlots(*_contentItems, viewData.Content);
    _expiries = Offers->ExpiredOffer.Subscribe([this](int) { HideClick_Handler(); });
    BaseWindowView::OnShow();
}

void BaseBundleWindow::OnHide() {
    _expiries.End();
    // After a purchase the request to hide comes from inside Buy, which _purchase is still
    // running, so the task is left to finish. In other cases a waiting purchase is dropped with
    // the window.
    if (!_paymentOffer) _purchase.Clear();
    // An expiry is reported as a discard too, since the flag tells apart nothing but bought and
    // not bought.
    Analytics->OfferClose(Offers->GetBundleIdFromOffer(OfferNamedOnClosing()),
                          _paymentOffer ? "purchase" : "discard");
    BaseWindowView::OnHide();
}

void BaseBundleWindow::SetBusy(bool isBusy) {
    closeButton->Object().SetActive(!isBusy);
    isBusy ? _buttonComponent->EnableCircle() : _buttonComponent->DisableCircle();
}

void BaseBundleWindow::BuyOfferListener() {
    Log().Info(Format("BuyOfferListener _isShown: {0}", _isShown));
    if (!_isShown) return;
    if (!ConnectionReachability::InternetConnectionOn())
        return OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    // Looked up again by id, because the offer can have ended since the window was filled.
    if (const auto offer = Offers->GetActiveOfferById(viewData.OfferId)) return _purchase.Run(Buy(offer));
    Log().Error("not found active offer");
    HideClick_Handler();
}

// The offer is taken by value, so the coroutine's frame holds it across the wait for the store.
Task<> BaseBundleWindow::Buy(OfferService::Offer offer) {
    SetBusy(true);
    _paymentOffer = co_await Offers->BuyOffer(offer->Id(), _paymentPlace);
    Log().Info(Format("PurchasedOffer purchased: {0}, offerId: {1}", _paymentOffer, offer->Id()));
    SetBusy(false);
    // A failed purchase leaves the window open with its button working again, ready for another
    // try.
    if (!_paymentOffer) co_return;

    LogPurchase(*offer);
    // Started before hiding, as the flight begins at the gold label's position, and not awaited,
    // so the window needn't stay open for it.
    _coins.Run(CollectCoinsCommand->Execute<BoughtResourceCollector, CubicCoinsToIterations>(
        viewData.GoldCount, _goldCount->Object().Position(), Counters->GoldIconTransform(), {}));
    HideClick_Handler();
}

void BaseBundleWindow::LogPurchase(const AbstractOffer& offer) {
    // The first value is the offer's age at the purchase: bought at 1600 after a start at 1000, it
    // is 600.
    Analytics->LogOfferPurchaseEvent(ServerTime::ToUnixTimeSeconds() - offer.StartTime(),
                                     UserData->offers.CountShowStartBundle(), "window");
}

void StartBundleOfferWindow::OnShow() {
    CountShow();
    BaseBundleWindow::OnShow();
}

void OneTimeStartBundleWindow::OnShow() {
    // Adds to the same counter as StartBundleOfferWindow: three showings there and one here make
    // 4.
    CountShow();
    BaseBundleWindow::OnShow();
}

void OneTimeStartBundleWindow::LogPurchase(const AbstractOffer&) {
    // Reports a first or a repeated showing: 1 stays 1, while 2 and 5 both become 2.
    Analytics->LogOneTimePurchaseEvent(std::clamp(UserData->analyticsData.OneTimeShow(), 1, 2));
}

void HalloweenBundleOfferWindow::OnShow() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>("hallo_offer_dlg_gingle");
    BaseBundleWindow::OnShow();
}

} // namespace Tallow
