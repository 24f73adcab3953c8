/*
 * Declares the savings box's two windows, each as a model that fills a view data struct and a view
 * that draws it. The models read the provider's values at Init, so an open window keeps the
 * numbers it was opened with. The intro view also uses the provider directly, as the offer behind
 * its base class.
 */
#pragma once
#include "data/economy/CashVaultProvider.h"
#include "economy/filling/FillingOfferWindowView.h"
#include "economy/vault/CashVaultProgressBar.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {

// Filled once by CashVaultIntroWindowModel::Init; texts arrive localized and formatted.
struct CashVaultIntroViewData {
    /// They differ when the window has not shown the latest coins yet.
    int PrevCoinsCount = 0, CurrentCoinsCount = 0;
    // MaxValue must be above zero, as the bar divides the counts by it.
    int MaxValue = 0, MinValue = 0;
    // Never both true: the button needs a box that has appeared before, while a first opening
    // means that it has not.
    bool IsActiveButton = false, IsFirstOpened = false;
    std::string DescriptionText, BubbleText, PaymentButtonText;
};

/// Shows what the savings box holds, and sells it. At its first showing it only explains.
class CashVaultIntroWindowView
    : public BaseWindowViewWithData<CashVaultIntroViewData, FillingOfferWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CashVaultIntroWindow";
    void OnWindowFocus(bool value) override;

private:
    FillingOfferProvider& Offer() const override { return *Vault; }
    void OpenInfoWindow() override { OpenWindowCommand->Execute<CashVaultInfoWindowModel>(); }
    void OnPaymentButtonClicked() override;
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void HideTap_Handler() override;

    void SetPaymentButton();
    void ActivateProgressBar();
    void ShowCoinsTooltip();
    void Hush();

    Field<Handle<CashVaultProgressBar>> progressBar{this, "ProgressBar"};
    // Their lit state starts from the previous count and changes as the bar passes them.
    Field<Handle<CoinItem>> maxValue{this, "MaxValue"}, minValue{this, "MinValue"};
    Field<Handle<CustomButton>> okButton{this, "OkButton"};
    Field<std::shared_ptr<Material>> greenFont{this, "GreenFont"}, greyFont{this, "GreyFont"};
    Field<Handle<SceneObject>> _shutBox{this, "ShutBox"}, _openBox{this, "OpenBox"};
    // Becomes the tooltip's parent, so the tooltip moves and scales with the window.
    Field<Handle<SceneObject>> content{this, "TooltipPlace"};
    Dependency<CashVaultProvider> Vault{this};
    Dependency<TooltipController> Tooltips{this};
    // Empty until a count above zero is shown; test it before use.
    Handle<CashVaultTooltipView> _progressTooltip;
};

// Its Init also changes the saved data, marking the box as seen, so creating this model is not a
// mere read.
class CashVaultIntroWindowModel : public BaseWindowModelWithoutData<CashVaultIntroWindowView> {
private:
    void Init() override;
    std::string GetDescription() const;

    Dependency<CashVaultProvider> Vault{this};
};

// Filled by position in CashVaultInfoWindowModel::Init, so the order of the fields matters.
struct CashVaultInfoViewData {
    std::string Description;
    int Count = 0;
};

class CashVaultInfoWindowView : public FillingOfferInfoView<CashVaultInfoViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CashVaultInfoWindow";

private:
    void OnShow() override;

    Field<Handle<Text>> countText{this, "CountText"};
};

class CashVaultInfoWindowModel : public BaseWindowModelWithoutData<CashVaultInfoWindowView> {
private:
    void Init() override;

    Dependency<CashVaultProvider> Vault{this};
};

} // namespace Tallow
