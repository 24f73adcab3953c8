/*
 * Takes a purchase from the pay button to the store's answer, and sends the coins to the purse. A
 * click turns on the circle, hides the close and info buttons and asks the offer to buy. The
 * answer comes through a subscription that lasts from OnShow to OnHide: a failure brings the
 * buttons back, a success plays the coins and closes the window.
 */
#include "economy/filling/FillingOfferWindowView.h"

#include "framework/container/DIContainerShell.h"
#include "server/api/ConnectionReachability.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

Task<> ShowReceivedCoins(FillingOfferProvider& offer, glm::vec3 from, std::string sound) {
    constexpr int Handful = 5;
    // Reads and clears the flag in one step before anything is awaited, so only the first of
    // several callers plays the coins.
    if (!std::exchange(offer.CanShowReceivedCoins, false)) co_return;
    if (!sound.empty()) EnvironmentSoundController::AudioRequest<PlayEffectCommand>(sound);
    Container& services = DIContainerShell::Container();
    co_await services.Resolve<ICollectCoinsCommand>()
        ->Execute<BoughtResourceCollector, CubicCoinsToIterations>(
            Handful, from, services.Resolve<PlayerResourcesUI>()->GoldIconTransform(), {});
}

void FillingOfferWindowView::OnAwake() {
    infoButton->AddListener([this] { OpenInfoWindow(); });
    paymentButton->AddListener([this] { OnPaymentButtonClicked(); });
}

void FillingOfferWindowView::OnShow() {
    BaseWindowView::OnShow();
    ShowWaysOut(true);
    paymentButton->SetInteractable(true);
    // A purchase may still be under way from an earlier showing, so the circle follows the
    // provider and not what the button last showed.
    Offer().IsBeingBought() ? paymentButtonComponent->EnableCircle()
                            : paymentButtonComponent->DisableCircle();
    _results = Offer().OnPurchaseComplete.Subscribe(
        [this](bool success) { Tasks().Run(OnPurchaseComplete(success)); });
}

void FillingOfferWindowView::OnHide() {
    _results.End();
    BaseWindowView::OnHide();
}

void FillingOfferWindowView::ShowWaysOut(bool areShown) {
    closeButton->Object().SetActive(areShown);
    infoButton->Object().SetActive(areShown);
}

void FillingOfferWindowView::OnPaymentButtonClicked() {
    // Checked before the window changes, so that without a connection the buttons stay as they
    // were.
    if (!ConnectionReachability::InternetConnectionOn())
        return OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    paymentButtonComponent->EnableCircle();
    ShowWaysOut(false); // first: a refusal may come at once
    Offer().Buy();
}

Task<> FillingOfferWindowView::OnPurchaseComplete(bool success) {
    paymentButtonComponent->DisableCircle();
    ShowWaysOut(!success);
    if (!success) co_return;
    // Stays off until the next OnShow, which turns it on again.
    paymentButton->SetInteractable(false);
    co_await ShowReceivedCoins(Offer(), paymentButton->Object().Position(), _purchaseSound);
    HideClick_Handler();
}

} // namespace Tallow
