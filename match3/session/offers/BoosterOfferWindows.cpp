/*
 * Advises a booster in two variants that share a base: one sells packages, the other selects one
 * already owned. The base wires the buttons and draws the common texts, while each variant decides
 * in Accept what the main button does. The models read the offer from PaymentConfig and hand
 * localized texts and a sprite to their views. The close button goes on to the start window with
 * no package selected.
 */
#include "match3/session/offers/BoosterOfferWindows.h"

#include "data/config/DataHolder.h"
#include "framework/localization/LocalizationContainer.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterOfferWindowView);
REGISTER_COMPONENT(BoosterSelectWindowView);

using LocalizationExtensions::Localize;

void BoosterAdviceView::OnAwake() {
    // Accept is virtual, so this one listener serves both variants. Clicks are dropped while the
    // window is not shown.
    _button->AddListener([this] {
        if (_isShown) Accept();
    });
    OverrideCloseButtonHandler([this] {
        if (_isShown) GoOn(NoPackage);
    });
}

void BoosterAdviceView::Fill(const std::string& title, const std::string& message,
                             std::shared_ptr<const Sprite> icon) {
    _title->SetValue(title);
    _message->SetValue(message);
    _icon->SetSprite(std::move(icon));
}

void BoosterAdviceView::GoOn(int packageId) {
    HideClick_Handler();
    StartGameWindow->Execute(packageId, NoPackage, true);
}

void BoosterAdviceView::ShowMatch3Character(bool value) { PointAtAnOffer(value); }

void BoosterOfferWindowView::OnShow() {
    BaseWindowView::OnShow();
    Fill(viewData.Title, viewData.Message, viewData.PackageIcon);
    _count->SetValue(Format("x{0}", viewData.CountPackages));
    buttonLabel->SetValue(std::to_string(viewData.Price));
}

void BoosterOfferWindowView::Accept() {
    // The gold is checked here but not spent. SituationalOfferService::BuyBoostersOffer, reached
    // through OnBuy, spends it and opens the next window too, so calling GoOn here would open a
    // second one.
    if (!Profile->CanSpendGold(viewData.Price))
        return Monetization->ShowBankWindowNew(*OpenWindowCommand, "Buy booster offer");
    HideClick_Handler();
    viewData.OnBuy(viewData.OfferId);
}

void BoosterOfferWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const auto shop = DataHolder::Instance().TryGetData<PaymentConfig>();
    const SituationBoosterOffer& offer = shop->GetBoosterOfferBuyId(modelData.OfferId);
    viewData = {.OfferId = offer.Id,
                .CountPackages = offer.Content.Count,
                .Price = offer.Price,
                .PackageIcon = FindSprite(offer.Icon),
                .Title = Localize("useful_information_title"),
                .Message = Format(Localize("use_package_from_complete_level"), Localize(offer.Name)),
                .OnBuy = modelData.OnBuy};
}

void BoosterSelectWindowView::OnShow() {
    BaseWindowView::OnShow();
    Fill(viewData.Title, viewData.Message, viewData.PackageImage);
    buttonLabel->SetValue(viewData.UseButtonLabel);
}

void BoosterSelectWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const auto shop = DataHolder::Instance().TryGetData<PaymentConfig>();
    // Looked up by package type, as the model data carries no offer id. The name and icon are
    // enough, since nothing is sold here.
    const auto& offer = shop->SitutionalOffers.GetBoosterOfferBuyContentType(modelData.PackageType);
    viewData = {.Title = Localize("useful_information_title"),
                .Message = Format(Localize("booster_select_message"), Localize(offer.Name)),
                .UseButtonLabel = Localize("booster_select_use_button"),
                .PackageImage = FindSprite(offer.Icon),
                .Type = modelData.PackageType};
}

} // namespace Tallow
