/*
 * Prepares and shows the savings box's main window and its info window. The intro model takes a
 * snapshot of the saved data into viewData and then marks it as seen; the view draws only from
 * that snapshot. When the previous and current counts differ, the bar and the tooltip both run
 * from one to the other, and the marks light up on the way. Sounds are silenced when the window
 * loses focus or hides.
 */
#include "economy/vault/CashVaultWindows.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(CashVaultIntroWindowView);
REGISTER_COMPONENT(CashVaultInfoWindowView);

using LocalizationExtensions::Localize;

void CashVaultIntroWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    CashVaultData& vault = Vault->Saved();
    const int coins = vault.CurrentCoinsCount();
    // If the bar has already shown the coins, both counts are equal and nothing moves. Otherwise,
    // with 40 cached and 100 saved, the window runs from 40 to 100.
    viewData = {.PrevCoinsCount = vault.ProgressBarActivated() ? coins : vault.CashedProgressBarCoinsCount(),
                .CurrentCoinsCount = coins,
                .MaxValue = Vault->MaxValue(),
                .MinValue = Vault->MinValue(),
                .IsActiveButton = coins >= Vault->MinValue() && vault.AlreadyAppeared(),
                .IsFirstOpened = !vault.AlreadyAppeared(),
                .DescriptionText = GetDescription(),
                .BubbleText = Format(Localize("cash_vault_purchase_tooltip"), Vault->MinValue()),
                .PaymentButtonText = Format(Localize("buy_cash_vault_button"), Vault->PriceText())};
    // Both flags are set only after viewData and its description are built. Set earlier, they
    // would make a first opening look like a repeated one and skip the count-up.
    vault.ActivateProgressBar(true);
    vault.SetAlreadyAppeared(true);
}

// The first match wins: a first showing gets the introduction whatever the count. With a minimum
// of 100, 60 coins then give the help text and 100 the purchase text, or the full text once the
// box is full.
std::string CashVaultIntroWindowModel::GetDescription() const {
    const CashVaultData& vault = Vault->Saved();
    const char* key = !vault.AlreadyAppeared()                        ? "cash_vault_window_first_description"
                      : vault.CurrentCoinsCount() < Vault->MinValue() ? "cash_vault_window_help_description"
                      : !Vault->IsFull() ? "cash_vault_window_purchase_description"
                                         : "cash_vault_window_full_description";
    return Format(Localize(key), Vault->MinValue());
}

void CashVaultIntroWindowView::OnAwake() {
    FillingOfferWindowView::OnAwake();
    // This button is shown only at the first opening, where the payment button is hidden.
    okButton->AddListener([this] { HideClick_Handler(); });
}

void CashVaultIntroWindowView::OnShow() {
    FillingOfferWindowView::OnShow();
    if (viewData.IsFirstOpened)
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::UnlockBoosterWindow);
    okButton->Object().SetActive(viewData.IsFirstOpened);
    description->SetValue(viewData.DescriptionText);
    // The box is drawn shut below the minimum and open from the minimum on; the next line takes
    // the opposite, so exactly one of the two is shown.
    _shutBox->SetActive(viewData.CurrentCoinsCount < viewData.MinValue);
    _openBox->SetActive(!_shutBox->IsActive());
    SetPaymentButton();
    ActivateProgressBar();
    ShowCoinsTooltip();
}

// A grey button stays clickable: OnPaymentButtonClicked answers it with a hint instead of a
// purchase.
void CashVaultIntroWindowView::SetPaymentButton() {
    const bool isActive = viewData.IsActiveButton;
    paymentButtonComponent->Object().SetActive(!viewData.IsFirstOpened);
    paymentButton->Object().Get<Image>()->SetSprite(
        SpriteAtlasesContainer::Instance()->GetUiSprite(isActive ? "btn_big_green" : "btn_big_grey"));
    paymentButtonText->SetMaterial(isActive ? *greenFont : *greyFont);
    paymentButtonText->SetValue(viewData.PaymentButtonText);
}

void CashVaultIntroWindowView::ActivateProgressBar() {
    minValue->Init(viewData.MinValue);
    maxValue->Init(viewData.MaxValue);
    // Marks are lit by the previous count, so one that is passed during this showing starts pale
    // and is lit by AchieveCoin.
    minValue->SetActive(viewData.PrevCoinsCount >= viewData.MinValue);
    maxValue->SetActive(viewData.PrevCoinsCount >= viewData.MaxValue);

    // The cap is a float so that the division keeps its fraction: 200 coins of 400 give 0.5, not
    // 0.
    const float cap = float(viewData.MaxValue), now = float(viewData.CurrentCoinsCount) / cap;
    progressBar->SetValues(cap, float(viewData.MinValue));
    // Nothing new to show, so the bar is set at once and no mark is announced.
    if (viewData.PrevCoinsCount == viewData.CurrentCoinsCount) return progressBar->SetValue(now);
    progressBar->SetAnimateValue(float(viewData.PrevCoinsCount) / cap, now, [this](Milestone mark) {
        (mark == Milestone::Max ? maxValue : minValue)->AchieveCoin();
    });
}

void CashVaultIntroWindowView::ShowCoinsTooltip() {
    // A tooltip left from an earlier showing is removed, so that two never overlap.
    if (_progressTooltip) _progressTooltip->Object().Destroy();
    // An empty box gets no tooltip, which leaves `_progressTooltip` without a view to silence.
    if (viewData.CurrentCoinsCount < 1) return;
    const CashVaultTooltip count{
        {.StartValue = viewData.PrevCoinsCount,
         .FinishValue = viewData.CurrentCoinsCount,
         .WithoutPosition = true,
         .WithoutClose = true,
         .WithoutAppearAnimation = viewData.PrevCoinsCount == viewData.CurrentCoinsCount}};
    SceneObject& tooltip = Tooltips->Show(count, TooltipRoot::Interface)->Object();
    tooltip.SetParent(*content); // the window is still growing, and takes it along
    // Must follow the new parent, since the position and scale are then relative to `content`.
    EngineExtensions::ResetPositionAndScale(tooltip);
    _progressTooltip = tooltip.Get<CashVaultTooltipView>();
}

// Below the minimum the click buys nothing and shows the bubble text 70 units above the button.
void CashVaultIntroWindowView::OnPaymentButtonClicked() {
    constexpr glm::vec3 Above{0, 70, 0};
    if (viewData.IsActiveButton) return FillingOfferWindowView::OnPaymentButtonClicked();
    Tooltips->Show(StartLevelWindowTooltip{{paymentButton->Object().Position() + Above, viewData.BubbleText}},
                   TooltipRoot::Interface);
}

void CashVaultIntroWindowView::HideTap_Handler() {
    closeTapManager->RefreshInvokedValue();
    // A tap closes the window only while the close button is shown.
    if (closeButton->Object().IsActive()) BaseWindowView::HideTap_Handler();
}

void CashVaultIntroWindowView::OnWindowFocus(bool value) {
    BaseWindowView::OnWindowFocus(value);
    if (!value) Hush();
}

void CashVaultIntroWindowView::OnHide() {
    Hush();
    FillingOfferWindowView::OnHide();
}

// Called on loss of focus and on hiding. The tooltip is tested because there is none when the box
// holds no coins.
void CashVaultIntroWindowView::Hush() {
    if (_progressTooltip) _progressTooltip->DisableSound();
    progressBar->ResetProgressBarSound();
}

void CashVaultInfoWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    // The text takes the count as {0}, the minimum as {1} and the cap as {2}; translations must
    // keep to that order.
    viewData = {
        Format(Localize("cash_vault_info_description"), Vault->Count(), Vault->MinValue(), Vault->MaxValue()),
        Vault->Count()};
}

void CashVaultInfoWindowView::OnShow() {
    FillingOfferInfoView::OnShow();
    countText->SetValue(Format("x{0}", viewData.Count));
}

} // namespace Tallow
