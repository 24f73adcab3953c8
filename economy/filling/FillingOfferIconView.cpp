/*
 * Shows the icon of a filling offer while that offer runs and isn't being bought. The result of a
 * purchase arrives through the subscription made in Init: a failure brings a hidden icon back,
 * while a success plays the coins and then removes the icon.
 */
#include "economy/filling/FillingOfferIconView.h"

#include "economy/filling/FillingOfferWindowView.h"
#include "economy/icons/CountableMapItem.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

void FillingOfferIconView::Init(IconTypes type, const OfferViewData* data) {
    BaseIconView::Init(type, data);
    DIContainerShell::BuildUp(*this);
    _button->AddListener([this] { OpenWindow(); });
    _results = Offer().OnPurchaseComplete.Subscribe(
        [this](bool success) { Tasks().Run(OnPurchaseComplete(success)); });
}

void FillingOfferIconView::Show() {
    if (IsOfferRunning() && !Offer().IsBeingBought()) {
        BaseIconView::Show();
        return Tasks().Run(Greet());
    }
    Hide();
    Panel().SortIconsPositions();
}

Task<> FillingOfferIconView::Greet() {
    co_await Seconds(0.4);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(*_sound);
}

void FillingOfferIconView::ShowGain(std::string_view templatePath, int count) {
    constexpr glm::vec3 Below{0, -25, 0};
    auto& gain = EngineExtensions::InstantiateFromResources<CountableMapItem>(&Object(), templatePath);
    gain.Object().SetPosition(Object().Position() + Below);
    gain.SetCount(count);
}

void FillingOfferIconView::Leave() { Panel().DestroyViewByType(Type()); }

Task<> FillingOfferIconView::OnPurchaseComplete(bool success) {
    if (!success) {
        // There is nothing to bring back if the icon is already active, or if it is hidden in its
        // container.
        if (Object().IsActive() || HiddenInContainer()) co_return;
        Show();
        co_return Panel().SortIconsPositions();
    }
    // Window and icon both answer the same event, and whichever reaches ShowReceivedCoins first
    // clears CanShowReceivedCoins. Waiting a frame leaves the first turn to the window.
    co_await NextFrame(); // the coins come out of the offer's window, if that is open
    co_await ShowReceivedCoins(Offer(), Object().Position(), _purchaseSound);
    Leave();
}

} // namespace Tallow
