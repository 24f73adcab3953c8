/*
 * Declares a view that shows one offer and sells it, three windows built on it, and a model for
 * each window. The model's Init prepares the BundleWindowData that the view reads when it is
 * shown. The windows differ in their template, in the place name they hand to the base, and in a
 * few overrides around showing and analytics. An override of OnShow has to end in the base's,
 * which resets the payment state, fills the controls and subscribes to expiries.
 */
#pragma once
#include "data/economy/MonetizationExtensions.h"
#include "economy/bank/ContentViews.h"
#include "economy/offers/OfferService.h"
#include "ui/controls/SmallButtons.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/windows/BaseWindowModel.h"

/// The windows that sell an offer: the start bundle, its last chance, and the harvest fair.
namespace Tallow {

// Texts are stored ready for display, localized and formatted, so the view does no price
// arithmetic of its own.
struct BundleWindowData {
    int OfferId = 0;
    std::string Header, Price, OldPrice, Sale;
    int GoldCount = 0;
    std::vector<PackageContent> Content; // all but the gold
};

/// Shows an offer and sells it. It can't be closed while the store is asked; it closes by itself when its
/// offer is bought, or any offer ends.
class BaseBundleWindow : public BaseWindowViewWithData<BundleWindowData> {
protected:
    /// The place is that of the analytics.
    explicit BaseBundleWindow(const char* paymentPlace) : _paymentPlace(paymentPlace) {}

    void OnShow() override;
    // Called by Buy after the store has confirmed the purchase and before the window is asked to
    // hide.
    virtual void LogPurchase(const AbstractOffer& offer);
    // The offer that OnHide names to analytics; an override changes the report, not what is sold,
    // which follows viewData.OfferId.
    virtual int OfferNamedOnClosing() const { return viewData.OfferId; }
    // Call it before the base's OnShow, so that a purchase reported from this showing counts the
    // showing itself.
    void CountShow() {
        UserData->offers.SetCountShowStartBundle(UserData->offers.CountShowStartBundle() + 1);
    }

    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};

private:
    // Bound once on waking: binding at each showing would add another listener every time, and one
    // tap would then be handled repeatedly.
    void OnAwake() override { _buyButton->AddListener(Bind(this, &BaseBundleWindow::BuyOfferListener)); }
    void OnHide() override;
    // Left empty so that this handler doesn't close the window; SetBusy hides the close button
    // alone and relies on that.
    void HideTap_Handler() override {}

    void BuyOfferListener();
    Task<> Buy(OfferService::Offer offer);
    void SetBusy(bool isBusy);

    // OldPrice may be absent from a template, so test it before use; the other labels are used
    // unchecked.
    Field<Handle<Text>> _header{this, "Header"}, _saleText{this, "Sale"}, _goldCount{this, "GoldCount"},
        _price{this, "Price"}, _oldPrice{this, "OldPrice", Optional};
    Field<Handle<CustomButton>> _buyButton{this, "BuyButton"};
    Field<Handle<PaymentButtonComponent>> _buttonComponent{this, "PaymentButton"};
    Field<std::vector<Handle<OfferContentItem>>> _contentItems{this, "Items"};
    Dependency<OfferService> Offers{this};
    Dependency<ICollectCoinsCommand> CollectCoinsCommand{this};
    Dependency<PlayerResourcesUI> Counters{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    // Holds the pointer, not a copy of the text, so pass a string that outlives the window, such
    // as a literal.
    const char* _paymentPlace;
    bool _paymentOffer = false; // it was bought in this showing
    Subscription _expiries;
    // Kept apart because OnHide clears _purchase when nothing was bought, and the coins' flight
    // has to be independent of that.
    ComponentTasks _purchase{this}, _coins{this};
};

class StartBundleOfferWindow : public BaseBundleWindow {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/StartBundleWindow";
    StartBundleOfferWindow() : BaseBundleWindow("StartBundleWindow") {}

private:
    void OnShow() override;
};

class OneTimeStartBundleWindow : public BaseBundleWindow {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/OneTimeStartBundleWindow";
    OneTimeStartBundleWindow() : BaseBundleWindow("OneTimeWindow") {}

private:
    void OnShow() override;
    void LogPurchase(const AbstractOffer&) override;
    // Closing the last chance is reported under the start bundle's id, whichever offer the window
    // displayed.
    int OfferNamedOnClosing() const override { return OfferService::StartBundleOfferId; }
};

class HalloweenBundleOfferWindow : public BaseBundleWindow {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/HalloweenBundleWindow";
    HalloweenBundleOfferWindow() : BaseBundleWindow("HalloweenBundleWindow") {}

private:
    void OnShow() override;
};

/// The offer in the player's words.
BundleWindowData DescribeBundle(const OfferWindowModelData& offer, std::string_view headerKey,
                                const CurrencyCodeProvider& currencies);

class StartBundleOfferWindowModel
    : public BaseWindowModelWithData<OfferWindowModelData, StartBundleOfferWindow> {
    void Init() override;

    Dependency<UserDataContainer> UserData{this};
    Dependency<CurrencyCodeProvider> Currencies{this};
};

class OneTimeStartBundleWindowModel
    : public BaseWindowModelWithData<OfferWindowModelData, OneTimeStartBundleWindow> {
    void Init() override;

    Dependency<UserDataContainer> UserData{this};
    Dependency<CurrencyCodeProvider> Currencies{this};
};

// Unlike the other two models it records nothing in the user data, so it needs no more than the
// currencies.
class HalloweenBundleOfferWindowModel
    : public BaseWindowModelWithData<OfferWindowModelData, HalloweenBundleOfferWindow> {
    void Init() override;

    Dependency<CurrencyCodeProvider> Currencies{this};
};

} // namespace Tallow
