#pragma once
#include "data/config/packs/CashVaultConfig.h"
#include "data/economy/FillingOfferProvider.h"

namespace Tallow {

/// The savings box: each win puts a multiple of its coins in, up to a cap, and from a minimum on all of them
/// can be bought. Then it sleeps, and begins anew.
class CashVaultProvider : public FillingOfferProvider {
public:
    CashVaultProvider();

    int MinValue() const { return Config().minValue; }
    int MaxValue() const { return Config().maxValue; }
    int Count() const { return Config().count; }
    int EventInterval() const { return Config().eventInterval; }
    CashVaultData& Saved() const { return UserData->cashVaultData; }

    /// It is neither locked nor asleep.
    bool CheckEventStatus() const;
    bool CanEventWorkOnLevel() const { return !IsKitchenLevel(); }
    bool IsActiveEvent() const { return CheckEventStatus() && CanEventWorkOnLevel(); }
    bool IsFull() const { return Saved().CurrentCoinsCount() >= MaxValue(); }
    /// What it will hold after a win of so many coins.
    int CoinsAfter(int wonCoins) const;

    /// At each visit of the town: opens it when its level or its time has come.
    void UpdateCashVaultStatus();
    /// The caller saves.
    void AddCoins(int wonCoins);

private:
    static CashVaultConfig Config();
    void OnBought() override;
};

} // namespace Tallow
