/*
 * Works out the terms on which an amulet is offered, shows them and carries out the player's
 * choice. OpenAmuletTerms turns the request, the player's records and any running offer into view
 * data, which the window then reads throughout. Leaving runs the offer's action at once. Buying
 * pays, logs and closes first, then leaves the waking and both callbacks to a coroutine that no
 * longer needs the window.
 */
#include "town/amulets/windows/AmuletWindows.h"

#include "data/AdvantageTypeHandler.h"
#include "data/config/DataHolder.h"
#include "data/config/packs/AmuletPricesConfig.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/CoroutineRunner.h"
#include "framework/localization/LocalizationContainer.h"
#include "town/windows/buildings/BuildingPicture.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ActivateAmuletWindowView);
REGISTER_COMPONENT(AdvantageOfferWindow);

// The building must have an advantage type, as there is no fallback here.
static std::string AdvantageNameOf(BuildingType building) {
    return EnumName(AdvantageTypeHandler::ToAdvantageType(building).value());
}

ActivateAmuletWindowViewData OpenAmuletTerms(const ActivateAmuletWindowModelData& opening) {
    using LocalizationExtensions::Localize;
    Container& services = DIContainerShell::Container();
    const auto freeAmulets = services.Resolve<FreeAmuletsContentContainer>();
    const std::string name = EnumName(opening.Type);
    const bool isFree = freeAmulets->Contains(opening.Type);
    const bool isBought = services.Resolve<AmuletsContainer>()->IsBought(opening.Type);
    const AdvantageOfferModelData& offer = opening.OfferData;

    // The text keys and the price are looked up by the building's name, so a building needs an
    // entry in AmuletPricesConfig even when its amulet is free. OldPrice stays the configured
    // price whatever the offer says.
    ActivateAmuletWindowViewData view{
        .HeaderText = Localize(offer.Active && offer.Sale ? "advantage_ofer_sale_title"
                                                          : name + "_amulet_window_header_key"),
        .DescriptionText =
            Localize(name + (isFree ? "_amulet_free_activation_key" : "_amulet_description_key")),
        .OkButtonText = Localize(isFree && !opening.ManualCall ? "advantage_activate_key" : "ok_button_key"),
        .Source = opening.Source,
        .AmuletBannerSprite = BuildingPicture(opening.Type),
        .Type = opening.Type,
        .IsTapped = opening.ManualCall,
        .OldPrice = DataHolder::Instance().TryGetData<AmuletPricesConfig>()->at(name).IternalPrice,
        .ActivateCallback = opening.ActivateCallback,
        .OnOfferAction = opening.OfferAction};
    // The garden's amulet is a gift at price 0. Its window ignores offers and DisableCloseButton,
    // and can be closed only once the amulet is bought and no longer on free loan.
    if (opening.Type == BuildingType::Gardenbed) {
        view.Buy = {!isBought, Localize("get_pumpkin_free"), 0};
        view.FreeAmulet = !isBought;
        view.CloseButtonDisabled = isFree || !isBought;
    } else {
        // Free for now, and not yet accepted: OnOkClick adds the building to Data, so a later
        // opening no longer presents it as a fresh gift.
        view.FreeActiavation =
            isFree && !isBought && std::ranges::count(freeAmulets->Data, opening.Type) == 0;
        // Nothing is for sale while the amulet is free or owned. With a configured price of 900
        // and an active offer of 600, the button asks 600 and OldPrice keeps 900.
        view.Buy = {!isBought && !isFree, Localize("buy_for_ever_key"),
                    offer.Active ? offer.Price : view.OldPrice};
        view.OfferActive = offer.Active;
        view.Sale = offer.Active && offer.Sale;
        view.CloseButtonDisabled = opening.DisableCloseButton;
        if (offer.Active)
            view.DescriptionText =
                Format(Localize(offer.Sale ? "advantage_offer_sale_text" : "advantage_offer_non_sale_text"),
                       Localize(Format("advantage_{0}", name)));
    }
    // Each call logs a popup, so the terms should be built once for each showing.
    services.Resolve<AmplitudeEventsProvider>()->LogAdvantagePopupShow(AdvantageNameOf(opening.Type),
                                                                       opening.Source);
    return view;
}

void ActivateAmuletWindowView::OnAwake() {
    BaseHelperWindowView::OnAwake();
    _hireButton->Init([this] { Buy(); });
}

void ActivateAmuletWindowView::OnShow() {
    BaseWindowView::OnShow();
    // Covers both the gift for good and the free loan; either brings the arrow and the old price.
    const bool isGift = viewData.FreeAmulet || viewData.FreeActiavation;
    ShowPage({.Title = viewData.HeaderText,
              .Description = viewData.DescriptionText,
              .OkText = viewData.OkButtonText,
              .Banner = viewData.AmuletBannerSprite,
              .Figure = Format("Map/UI/Amulets/{0}_Item", EnumName(viewData.Type)),
              .ShowsOk = !viewData.Buy.Active,
              .ShowsClose = !viewData.CloseButtonDisabled,
              .ShowsArrow = isGift});
    _hireButton->SetContent(viewData.Buy);
    // An offer that isn't a sale shows its price alone, without the old one.
    if (isGift || viewData.Sale) ShowOldPrice(viewData.Type, viewData.OldPrice, isGift);
}

void ActivateAmuletWindowView::ShowMatch3Character(bool value) {
    if (IsInLevel()) PointAtAnOffer(value);
}

void ActivateAmuletWindowView::OnOkClick() {
    if (viewData.FreeActiavation) FreeAmulets->Data.push_back(viewData.Type);
    CloseOfferHandler();
}

void ActivateAmuletWindowView::Leave() {
    viewData.Sale ? LeaveSale(Bind(this, &ActivateAmuletWindowView::CloseOfferHandler)) : CloseOfferHandler();
}

void ActivateAmuletWindowView::CloseOfferHandler() {
    HideClick_Handler();
    // Taken out of the view data before it is called, so the window no longer holds the action
    // while it runs.
    std::exchange(viewData.OnOfferAction, {})();
}

// The view data is a copy, since the window is closed by the time the waking ends. If the waking
// throws, neither callback is called.
static Task<> AfterWaking(Task<> waking, ActivateAmuletWindowViewData sale) {
    co_await std::move(waking);
    sale.ActivateCallback();
    sale.OnOfferAction();
}

void ActivateAmuletWindowView::Buy() {
    const std::string item = AdvantageNameOf(viewData.Type);
    // A failed payment changes nothing and leaves the window open. The gift takes this path too,
    // with a price of 0.
    if (!Pay({viewData.Buy.Price, item, "amulet_window"})) return;
    Analytics->SpendCurrency("amulet", "amulet popup", item, viewData.Buy.Price);
    if (viewData.OfferActive) Analytics->LogSituationalPurchaseEvent("advantage", item, viewData.Sale);
    Counters().SetActivateAdvantageCount(Counters().ActivateAdvantageCount() + 1);
    Analytics->LogAdvantageActivate(item, viewData.Source, viewData.FreeAmulet ? "free" : "permanent");
    // The loan ends with the purchase, so the terms stop treating the amulet as free.
    FreeAmulets->Remove(int(viewData.Type));

    // Its introduction wakes the gift, unless the player tapped it himself, and a level has no town to show.
    const bool isQuiet = IsInLevel() || (viewData.FreeAmulet && !viewData.IsTapped);
    if (isQuiet) {
        // Marking it now makes ActivateAmuletAwaitable return at once below: no scene is played,
        // but AfterWaking still runs the callbacks.
        Amulets->OnAmuletActivated(viewData.Type);
        UserData->SaveData(UserDataContainer::OnlyChanged);
    }
    CloseWindowCommand->Execute(!IsInLevel());
    // Handed to the runner because the show goes on after the window has been told to close.
    DIContainerShell::Container().Resolve<CoroutineRunner>()->Run(
        AfterWaking(Controller->ActivateAmuletAwaitable(viewData.Type), viewData));
    Synchronization->StartSynchronization();
}

void AdvantageOfferWindow::ShowMatch3Character(bool value) {
    // The flag is turned round: true publishes Value as false with no animation, and false
    // publishes it as true with Lose.
    EventsBus::Publish(ShowMatch3CharacterEvent{
        .Value = !value, .WithAnimation = value ? AnimationType::None : AnimationType::Lose});
}

} // namespace Tallow
