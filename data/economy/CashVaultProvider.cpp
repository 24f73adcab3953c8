/*
 * Runs the savings box through its statuses, which are kept in the saved data.
 * UpdateCashVaultStatus opens it, AddCoins fills it and marks the minimum and the cap, and a
 * purchase reaches OnBought through the base, which resets the data and saves at once.
 */
#include "data/economy/CashVaultProvider.h"

#include "data/config/DataHolder.h"
#include "data/economy/PackageContents.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

CashVaultProvider::CashVaultProvider() : FillingOfferProvider(PackageContents::VaultProduct) {}

CashVaultConfig CashVaultProvider::Config() {
    if (const auto config = DataHolder::Instance().TryGetData<CashVaultConfig>()) return *config;
    throw NotFoundError("Can't get data from cashVault.json");
}

bool CashVaultProvider::CheckEventStatus() const {
    using enum CashVaultStatus;
    const CashVaultStatus status = Saved().CashVaultStatus();
    return status == GetMinCount || status == GetMaxCount || status == InProgress || status == Complete;
}

int CashVaultProvider::CoinsAfter(int wonCoins) const {
    // Summed in 64 bits so that a big product can't overflow before the clamp: 90 saved, a win of
    // 20 and a Count of 3 make 150, cut to 100 if that is MaxValue.
    const std::int64_t coins = Saved().CurrentCoinsCount() + std::int64_t(wonCoins) * Count();
    return int(std::clamp<std::int64_t>(coins, 0, MaxValue()));
}

void CashVaultProvider::UpdateCashVaultStatus() {
    if (CheckEventStatus()) return;
    // A sleeping box waits only for its time, any other closed one for the player's level.
    const bool isDue = Saved().CashVaultStatus() == CashVaultStatus::Sleep
                           ? Saved().NextEventFireTime() <= ServerTime::ToUnixTimeSeconds()
                           : UserData->playerData.GetLevel() >= Config().level;
    if (!isDue) return;
    Saved().SetCashVaultStatus(CashVaultStatus::InProgress);
    CanShowReceivedCoins = true;
}

void CashVaultProvider::AddCoins(int wonCoins) {
    if (!IsActiveEvent()) return;
    CashVaultData& vault = Saved();
    const int before = vault.CurrentCoinsCount(), after = CoinsAfter(wonCoins);
    if (after >= MaxValue()) {
        // It was full before this win: the status becomes Complete, and neither the coins nor the
        // cached counts change.
        if (IsFull()) return vault.SetCashVaultStatus(CashVaultStatus::Complete);
        vault.SetCashVaultStatus(CashVaultStatus::GetMaxCount);
    } else if (before < MinValue() && MinValue() <= after) {
        vault.SetCashVaultStatus(CashVaultStatus::GetMinCount);
    }
    vault.SetCashedProgressBarCoinsCount(before);
    vault.SetCashedIconCoinsCount(before);
    vault.SetCashedIntroCoinsCount(before);
    vault.SetCurrentCoinsCount(after);
}

void CashVaultProvider::OnBought() {
    Saved().ResetValues(EventInterval());
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
