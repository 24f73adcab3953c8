/*
 * Shows an offer in its container and buys it there: success closes the window, failure stops the
 * button's circle for another try.
 */
#include "economy/windows/OfferWindow.h"

namespace Tallow {

REGISTER_COMPONENT(OfferWindowView);

void OfferWindowView::OnShow() {
    BaseWindowView::OnShow();
    // Drops any purchase still running from an earlier showing.
    _purchase.Clear();
    _container->Initialize(Offers->GetActiveOfferById(viewData.OfferId).get(),
                           [this](int offerId) { _purchase.Run(Buy(offerId)); });
}

Task<> OfferWindowView::Buy(int offerId) {
    if (!_isShown) co_return;
    _container->GetButtonComponent()->EnableCircle();
    if (co_await Offers->BuyOffer(offerId, "OfferWindow"))
        HideClick_Handler();
    else
        _container->GetButtonComponent()->DisableCircle();
}

} // namespace Tallow
