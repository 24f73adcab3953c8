/*
 * Draws the savings box's HUD icon and plays what was gained since the last look. Init picks the
 * picture and shows either the old count or the current one; PlayCoinsAnimations then leads from
 * the old count to the new one, at most once for each Init that sets `_activateCoins`.
 */
#include "economy/vault/CashVaultIconView.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Waits.h"
#include "platform/scene/Method.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(AddCoinMap);
REGISTER_METHOD(AddCoinMap, PlayAddCoinsSound);
REGISTER_COMPONENT(CashVaultIconView);

void AddCoinMap::PlayAddCoinsSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SafeCoinsDropVillage);
}

void CashVaultIconView::Init(IconTypes type, const OfferViewData* data) {
    FillingOfferIconView::Init(type, data);
    const CashVaultData& vault = Vault->Saved();
    cashVaultImage->SetSprite(SpriteAtlasesContainer::Instance()->GetSprite(
        vault.CurrentCoinsCount() < Vault->MinValue() ? "cash_vault_not_activated" : "cash_vault_activated"));
    // While a gain is still to be played, the old count is shown so that the animation has
    // somewhere to start.
    _activateCoins = !vault.IconCoinsCollected() && vault.CashVaultStatus() != CashVaultStatus::Complete;
    SetCoinsCount(_activateCoins ? vault.CashedIconCoinsCount() : vault.CurrentCoinsCount());
}

// At the cap the counter gives way to the opening text; below it the text is empty.
void CashVaultIconView::SetCoinsCount(int count) {
    const bool isFull = count >= Vault->MaxValue();
    openSafeText->SetValue(isFull ? LocalizationExtensions::Localize("open_cash_vault") : "");
    root->SetActive(!isFull);
    countText->SetValue(std::to_string(count));
}

Task<> CashVaultIconView::PlayCoinsAnimations(std::stop_token token) {
    // The flag is cleared even if the offer is not running, so a later call does nothing until
    // Init sets it again.
    if (!std::exchange(_activateCoins, false) || !IsOfferRunning()) co_return;
    // The icon may be destroyed during a wait, so members are touched only after this handle is
    // tested.
    const Handle<CashVaultIconView> self = this;
    // With 40 before and 100 now, the drop shows 60, the tooltip counts from 40 to 100, and the
    // counter ends at 100.
    const int before = Vault->Saved().CashedIconCoinsCount(), now = Vault->Saved().CurrentCoinsCount();
    Vault->Saved().CollectIconCoins(true);

    co_await Seconds(1, token);
    if (self) ShowGain("Map/UI/AddGoldMap", now - before);
    co_await Seconds(1, token);
    if (!self) co_return;
    tooltip->SetData(
        {.StartValue = before, .FinishValue = now, .WithoutPosition = true, .WithoutClose = true});
    tooltip->Show();
    co_await Seconds(1, token);
    if (self) SetCoinsCount(now);
}

} // namespace Tallow
