/*
 * Queues the savings box's intro window and icon when the controller starts with the event active,
 * and runs both as level events. The saved status carries the news between them: GetMinCount or
 * GetMaxCount asks for the window, and the intro event moves it on before opening that window.
 */
#include "economy/vault/CashVaultController.h"

#include "economy/vault/CashVaultIconView.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void CashVaultController::OnStart() {
    BaseOfferController::OnStart();
    // Comes first because CanShowIntroWindow reads the status.
    Vault->UpdateCashVaultStatus();
    if (!Vault->IsActiveEvent()) return;
    if (CanShowIntroWindow())
        QueueLevelEvent(LevelEventType::CashVaultIntroEvent, SortableQueueLayers::ShowCashVaultIntro);
    QueueLevelEvent(LevelEventType::CashVaultIcon, SortableQueueLayers::SafeIcon);
}

// The very first showing needs no connection; a showing for a reached mark does, as it offers a
// purchase.
bool CashVaultController::CanShowIntroWindow() const {
    const CashVaultStatus status = Vault->Saved().CashVaultStatus();
    const bool isOnSale = status == CashVaultStatus::GetMinCount || status == CashVaultStatus::GetMaxCount;
    return !Vault->Saved().AlreadyAppeared() || (isOnSale && ConnectionReachability::InternetConnectionOn());
}

Task<> CashVaultController::TryShowFloatingPoints() {
    if (auto* icon = Icons->TryToGetIcon<CashVaultIconView>())
        co_await Quietly(icon->PlayCoinsAnimations(Cts.get_token()));
}

Task<> CashVaultIntroLevelEvent::ExecuteView() {
    using enum CashVaultStatus;
    if (!Vault->IsActiveEvent()) co_return; // the store has delivered a purchase of an earlier run meanwhile
    // Asked before the status changes: if refused, the mark stays unacknowledged and can bring the
    // window up at a later start.
    if (!Visit->TryInvite()) co_return;
    CashVaultData& vault = Vault->Saved();
    // Moves the status on so that the same mark does not ask for the window again.
    if (vault.CashVaultStatus() == GetMinCount) vault.SetCashVaultStatus(InProgress);
    if (vault.CashVaultStatus() == GetMaxCount) vault.SetCashVaultStatus(Complete);
    co_await OpenWindowCommand->ExecuteAndWaitClosed<CashVaultIntroWindowModel>();
}

Task<> CashVaultIconLevelEvent::ExecuteView() {
    Icons->BuildIcon(IconTypes::CashVault);
    co_return;
}

} // namespace Tallow
