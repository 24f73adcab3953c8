/*
 * Sells three packages of one booster for gold. The model finds the offer by the booster's index
 * and gives the view a price, texts and a delegate bound to BuyListener. On a click the view
 * checks and spends the gold, then runs that delegate, which adds the packages, updates the
 * counters, saves, synchronizes and reports; last, the window closes. BuyListener takes no gold
 * itself, so the spending has to come before it.
 */
#include "match3/session/offers/BuyBoosterWindow.h"

#include "data/config/DataHolder.h"
#include "data/economy/PaymentConfig.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(BuyBoosterWindowView);

void BuyBoosterWindowView::OnAwake() {
    _purchaseButton->AddListener(Bind(this, &BuyBoosterWindowView::OnPurchaseClick));
}

void BuyBoosterWindowView::OnShow() {
    BaseWindowView::OnShow();
    Log().Trace("OnShow");
    _title->SetValue(viewData.Title);
    _description->SetValue(viewData.Description);
    _icon->SetSprite(viewData.Sprite);
    _priceText->SetValue(std::to_string(viewData.Price));
}

void BuyBoosterWindowView::OnPurchaseClick() {
    if (!_isShown) return;
    if (!Profile->CanSpendGold(viewData.Price))
        return Monetization->ShowBankWindowNew(*OpenWindowCommand, "buy_booster_window");
    Profile->SpendGold(viewData.Price, EnumName(viewData.BoosterType));
    viewData.OnBuyAction(); // first: the window beneath counts the packages when it is back
    HideClick_Handler();
}

void BuyBoosterWindowModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithData::Init();
    // The index serves twice: cast to PackageType it finds the offer, and as a number it selects
    // the text, so 2 gives buy_booster_2_description.
    const auto type = PackageType(modelData.Index);
    const auto shop = DataHolder::Instance().TryGetData<PaymentConfig>();
    const SituationBoosterOffer& offer = shop->SitutionalOffers.GetBoosterOfferBuyContentType(type);
    viewData = {.Sprite = modelData.Sprite,
                .Price = offer.Price,
                .Title = Localize(offer.Name),
                .Description = Localize(Format("buy_booster_{0}_description", modelData.Index)),
                .OnBuyAction = Bind(this, &BuyBoosterWindowModel::BuyListener),
                .BoosterType = type};
}

void BuyBoosterWindowModel::BuyListener() {
    constexpr int Packages = 3;
    UserData->boostersData.AddPackage(modelData.Index, Packages, 0);
    AnalyticsData& counters = UserData->analyticsData;
    // The spent gold grows by the price, but the other two counters count purchases, not packages:
    // at a price of 900, three packages add 900, 1 and 1.
    counters.SetCurrencySpentBoosters(counters.CurrencySpentBoosters() + viewData.Price);
    counters.SetSoftPurchaseCount(counters.SoftPurchaseCount() + 1);
    counters.SetBoosterPurchaseCounter(counters.BoosterPurchaseCounter() + 1);
    // Saved before synchronization starts, so that the new packages and counters are already in
    // the stored data.
    UserData->SaveData(UserDataContainer::OnlyChanged);
    Synchronization->StartSynchronization();

    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);
    const std::string name = EnumName(viewData.BoosterType);
    Analytics->SpendCurrency("booster", "popup buy booster", name, viewData.Price);
    Analytics->LogSoftPurchaseEvent(name);
    Analytics->LogBoosterPurchaseEvent(viewData.BoosterType, "lobby");
    Analytics->LogBoosterReceivedEvent("lobby", name, std::to_string(viewData.Price), Packages);
    // Optional, and last: whoever opened the window is told once the packages have been added and
    // saved.
    if (modelData.OnBoughtAction) modelData.OnBoughtAction();
}

} // namespace Tallow
