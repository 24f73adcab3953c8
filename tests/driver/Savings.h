#pragma once
#include "data/state/UserDataContainer.h"

/// Saved states for scripts about the savings box and the coupon book, to be given to `PreparePlayer`.
namespace Tallow::Savings {

/// The box is open and holds so many coins, all of which the player has seen.
inline void FillBox(UserDataContainer& player, int coins) {
    player.cashVaultData.SetCashVaultStatus(CashVaultStatus::InProgress);
    player.cashVaultData.SetAlreadyAppeared(true);
    player.cashVaultData.SetCurrentCoinsCount(coins);
}

/// The same for the book.
inline void FillBook(UserDataContainer& player, int coupons,
                     CumulativeOfferStatus status = CumulativeOfferStatus::InProgress) {
    CumulativeOfferData& book = player.cumulativeOfferData;
    book.SetCumulativeOfferStatus(status);
    book.SetAlreadyAppeared(true);
    book.SetCurrentCouponsCount(coupons);
    book.SetCashedCouponsCount(coupons);
    book.SetCashedIntroCouponsCount(coupons);
}

} // namespace Tallow::Savings
