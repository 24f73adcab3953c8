/*
 * Sells a pack of one bonus for gold, in a window opened by a button or in an offer. The model
 * finds the pack by the bonus type in `Init`, and `Fill` hands the view its texts, the price and a
 * listener. A click on buy checks the gold in the view, hides the window and returns through that
 * listener to the model. There the gold is spent, the pack added and whoever shows the count told.
 */
#include "match3/session/bonuses/BuyBonusWindows.h"

#include "data/config/DataHolder.h"
#include "data/economy/AdditionalContentProvider.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(BuyBonusWindowView);
REGISTER_COMPONENT(BuyBonusOfferWindowView);

void BuyBonusWindowView::OnAwake() {
    _buyButton->AddListener(Bind(this, &BuyBonusWindowView::BuyButtonListener));
}

void BuyBonusWindowView::OnShow() {
    _header->SetValue(viewData.HeaderText);
    _description->SetValue(viewData.DescriptionText);
    _icon->SetSprite(viewData.Icon);
    _count->SetValue(Format("x{0}", viewData.Count));
    _price->SetValue(std::to_string(viewData.Price));
    BaseWindowView::OnShow();
}

void BuyBonusWindowView::BuyButtonListener() {
    // Too little gold leads to the bank, and this window isn't hidden for it. Nothing is counted
    // or bought on that way.
    if (!PlayerProfile->CanSpendGold(viewData.Price))
        return MonetizationService->ShowBankWindowNew(*OpenWindowCommand, "Buy Bonus");
    AnalyticsData& counters = UserDataContainer->analyticsData;
    counters.SetCurrencySpentOthers(counters.CurrencySpentOthers() + viewData.Price);
    HideClick_Handler();
    viewData.BuyListener();
}

void BuyBonusOfferWindowView::BuyButtonListener() {
    // A click that arrives while the window isn't shown must not buy; the close button has the
    // same guard.
    if (_isShown) BuyBonusWindowView::BuyButtonListener();
}

void BuyBonusOfferWindowView::OnAwake() {
    BuyBonusWindowView::OnAwake();
    // Closing has to do more here than hide the window, so the usual handler is replaced.
    OverrideCloseButtonHandler(Bind(this, &BuyBonusOfferWindowView::CloseButtonHandler));
}

void BuyBonusOfferWindowView::CloseButtonHandler() {
    if (!_isShown) return;
    HideClick_Handler();
    StartGameWindow->Execute(NoPackage, NoPackage, true);
}

void BuyBonusOfferWindowView::ShowMatch3Character(bool value) { PointAtAnOffer(value); }

// `SetData` must have run before, since the bonus type picks the pack. Without the config it
// throws here, rather than let `Fill` offer an empty pack for 0 gold.
void BaseBuyBonusWindowModel::Init() {
    WindowModelBase::Init();
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!config) throw NotFoundError("Missing Payment Config");
    _buyData = config->GetDataFromBonus(modelData.BonusType);
}

void BaseBuyBonusWindowModel::Fill(BaseWindowView& view) {
    using LocalizationExtensions::Localize;
    int number = int(modelData.BonusType);
    // Both views derive from `BuyBonusWindowView`. A view of another kind would end in
    // `std::bad_cast`.
    dynamic_cast<BuyBonusWindowView&>(view).SetData({
        .HeaderText = Localize(Format("buy_bonus_header_{0}", number)),
        .DescriptionText = Localize(Format("buy_bonus_description_{0}", number)),
        .Price = _buyData.Price,
        .Count = _buyData.Content.Count,
        .Icon = SpriteAtlasesContainer::Instance()->GetUiSprite(
            AdditionalContentProvider::BuildBonusIconName(number)),
        .BuyListener = Bind(this, &BaseBuyBonusWindowModel::BuyListener),
    });
}

void BaseBuyBonusWindowModel::BuyListener() {
    std::string item = EnumName(BonusType(_buyData.Content.Id));
    // This decides the purchase, whatever the view found: if the gold isn't spent, no pack is
    // added and no one is told.
    if (!PlayerProfile->SpendGold(_buyData.Price, item)) return;
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);
    Analytics->SpendCurrency("bonus", "popup buy bonus", item, _buyData.Price);
    // Must come before `OnBought` and `OnBuy`, which refresh the buttons and would otherwise show
    // the old count.
    ContentService->AddContent(_buyData.Content);
    AnalyticsData& counters = UserDataContainer->analyticsData;
    counters.SetBuyBonusCounter(counters.BuyBonusCounter() + 1);
    OnBought();
    Synchronization->StartSynchronization();
    // The button's window is given a refresh of that button here. The delegate may be empty, and
    // the offer refreshes through `OnBought` instead.
    if (modelData.OnBuy) modelData.OnBuy();
}

void BuyBonusWindowModel::Show() {
    WindowModelBase::Show();
    // Needs its counterpart in `Hide`, or the buttons would stay locked after the window is gone.
    BonusesProvider->Lock();
}

void BuyBonusWindowModel::Hide() {
    BonusesProvider->Unlock();
    WindowModelBase::Hide();
}

} // namespace Tallow
