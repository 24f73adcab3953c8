/*
 * Decides whether the discount is due and moves it from active to complete. Its state is kept in
 * the user data, which is saved after either change.
 */
#include "economy/discount/FirstPaymentDiscountController.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

bool FirstPaymentDiscountController::IsHavePurchased() const {
    return UserData->offers.PurchasesCount() > 0 || UserData->paymentsData.CountPurchased() > 0;
}

// IsExpiredOffer is also true for an offer that isn't active, so a start bundle that never ran
// doesn't hold the discount back.
bool FirstPaymentDiscountController::IsCanActivateDiscount() const {
    return UserData->playerData.GetLevel() >= _paymentConfig->StartDiscountLevel &&
           Offers->IsExpiredOffer(OfferService::StartBundleOfferId) && !IsHavePurchased();
}

void FirstPaymentDiscountController::ActivateDiscount() {
    UserData->offers.SetActiveDiscount(true);
    UserData->offers.SetEndTimeDiscount(ServerTime::In(_paymentConfig->DiscountDuration));
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void FirstPaymentDiscountController::CompleteDiscount() {
    UserData->offers.SetActiveDiscount(false);
    UserData->offers.SetCompleteDiscount(true);
    UserData->SaveData(UserDataContainer::OnlyChanged);
    // Raised last, so that listeners find the discount already marked as complete.
    OnCompleteDiscount.Raise();
}

void FirstPaymentDiscountController::CompleteIfTimeIsUp() {
    // The end second counts as over: with an end of 100, a call at 100 completes it.
    if (IsActiveDiscount() && ServerTime::ToUnixTimeSeconds() >= EndTimeDiscount()) CompleteDiscount();
}

} // namespace Tallow
