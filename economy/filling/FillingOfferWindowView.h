#pragma once
#include "data/economy/FillingOfferProvider.h"
#include "ui/controls/SmallButtons.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Lets the coins of a purchase fly from a place to the purse, unless somebody else has. `sound` may be
/// empty.
Task<> ShowReceivedCoins(FillingOfferProvider& offer, glm::vec3 from, std::string sound);

/// What the windows of the savings box and the coupon book share: the way from the pay button to the store's
/// answer. The window can't be left meanwhile, and sells once in a showing.
class FillingOfferWindowView : public BaseWindowView {
protected:
    virtual FillingOfferProvider& Offer() const = 0;
    virtual void OpenInfoWindow() = 0;
    virtual void OnPaymentButtonClicked();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Field<Handle<CustomButton>> paymentButton{this, "PaymentButton"};
    Field<Handle<PaymentButtonComponent>> paymentButtonComponent{this, "PaymentButtonComponent"};
    Field<Handle<Text>> paymentButtonText{this, "PaymentButtonText"}, description{this, "Description"};

private:
    void ShowWaysOut(bool areShown);
    Task<> OnPurchaseComplete(bool success);

    Field<Handle<CustomButton>> infoButton{this, "InfoButton"};
    Field<std::string> _purchaseSound{this, "PurchaseSound"};
    Subscription _results;
};

/// Tells how such an offer works.
template <class TData>
class FillingOfferInfoView : public BaseWindowViewWithData<TData> {
protected:
    void OnAwake() override {
        okButton->AddListener([this] { this->HideClick_Handler(); });
    }
    void OnShow() override {
        BaseWindowView::OnShow();
        description->SetValue(this->viewData.Description);
    }

private:
    Field<Handle<Text>> description{this, "Description"};
    Field<Handle<CustomButton>> okButton{this, "OkButton"};
};

} // namespace Tallow
