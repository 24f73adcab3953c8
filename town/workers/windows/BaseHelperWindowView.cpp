/*
 * Fills the common parts of a helper's window, guards its presses and takes the payment. A derived
 * window calls ShowPage first and ShowOldPrice after it where there is a discount, since the
 * second builds on what the first has set. Presses count only while IsListening holds. The wallet
 * follows the window's focus through events, and goes when the window hides.
 */
#include "town/workers/windows/BaseHelperWindowView.h"

#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/scenes/SceneLoader.h"
#include "match3/session/offers/BonusOfferButtonContainer.h"
#include "platform/scene/Template.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/hud/HudEvents.h"
#include "ui/windows/DiscardOfferData.h"

namespace Tallow {

void BaseHelperWindowView::OnAwake() {
    _okButton->AddListener([this] {
        if (IsListening()) OnOkClick();
    });
    OverrideCloseButtonHandler([this] {
        if (IsListening()) Leave();
    });
}

void BaseHelperWindowView::ShowPage(const Page& page) {
    _title->SetValue(page.Title);
    _description->SetValue(page.Description);
    // These three lines undo what ShowOldPrice did for an earlier page; called the other way
    // round, they would wipe out the discount.
    _description->Object().SetActive(true);
    _offerContainer->SetActive(false);
    _mark->Object().Parent()->SetActive(false);
    _bannerImage->SetSprite(page.Banner);
    _okButtonText->SetValue(page.OkText);
    _okButton->Object().SetActive(page.ShowsOk);
    closeButton->Object().SetActive(page.ShowsClose);
    _arrow->SetActive(page.ShowsArrow);

    // A page may be shown again in the same window, so the former figure goes before the next one
    // is made.
    if (_item) _item->Destroy();
    _item = page.Figure.empty() ? nullptr : &Instantiate(page.Figure, &**_itemRoot);
    _showsWallet = page.ShowsWallet;
    ShowWallet(true);
}

void BaseHelperWindowView::ShowOldPrice(BuildingType building, int oldPrice, bool isFree) {
    // Reads the OK button as ShowPage left it. A sale has its mark in either case; a free offer
    // has it only while OK is out of sight.
    _mark->Object().Parent()->SetActive(!isFree || !_okButton->Object().IsActive());
    _mark->SetValue(LocalizationExtensions::Localize(isFree ? "helper_free_mark" : "helper_sale_mark"));
    _description->Object().SetActive(false);
    _offerContainer->SetActive(true);
    auto& offer = *_offerContainer->Get<BonusOfferButtonContainer>();
    offer.Init(true, building, oldPrice);
    // The description's text is hidden but still holds the page's words, which the panel takes
    // over.
    offer.SetDescriptionText(_description->Value());
}

void BaseHelperWindowView::OnWindowFocus(bool value) {
    BaseWindowView::OnWindowFocus(value);
    ShowWallet(value);
}

void BaseHelperWindowView::OnHide() {
    BaseWindowView::OnHide();
    ShowWallet(false);
}

void BaseHelperWindowView::ShowWallet(bool value) const {
    // A page without the wallet sends nothing, so it doesn't disturb a wallet that others show.
    if (_showsWallet) EventsBus::Publish(ShowWalletEvent{value});
}

void BaseHelperWindowView::HideTap_Handler() {
    // During a level a tap beside the window is ignored, and the cross is the way out.
    const bool isInLevel = SceneLoader::Instance()->CurrentSceneType == SceneType::Match3;
    if (IsListening() && closeButton->Object().IsActiveInHierarchy() && !isInLevel) Leave();
}

bool BaseHelperWindowView::Pay(const Bill& bill) {
    // Tested again here, so that a second press while the window leaves isn't charged.
    if (!IsListening()) return false;
    // With 80 gold and a price of 100 the bank opens and false comes back, before anything is
    // spent or counted. Callers must give the goods only on true.
    if (!Profile->CanSpendGold(bill.Price)) {
        Monetization->ShowBankWindow(*OpenWindowCommand, bill.BankSource);
        return false;
    }
    Profile->SpendGold(bill.Price, bill.Item);
    Counters().SetCurrencySpentOthers(Counters().CurrencySpentOthers() + bill.Price);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);
    SetExitType(ExitType::DelegatedJob);
    return true;
}

void BaseHelperWindowView::LeaveSale(Delegate<void()> leave) {
    OpenWindowCommand->Execute<DiscardOfferWindowModel>({std::move(leave)});
}

} // namespace Tallow
