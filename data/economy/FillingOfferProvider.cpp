/*
 * Connects an offer to the store: it listens to the purchase results, picks out those of its own
 * product, lets the derived class react to a success and then tells its own listeners.
 */
#include "data/economy/FillingOfferProvider.h"

#include "data/progress/AppModel.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

void FillingOfferProvider::OnInjected() {
    _purchases =
        Payments->OnPurchase.Subscribe([this](bool success, const std::string& productId, int,
                                              const std::string&) { OnPurchase(success, productId); });
}

std::string FillingOfferProvider::PriceText() const {
    // The fallback when the store gives nothing: the configured price, taken as US dollars.
    std::string currency = "USD";
    float price = Product().Price;
    Guarded("The price of " + _productId, [&] {
        currency = Payments->GetCurrencyCode(_productId);
        price = Payments->GetPriceQuantity(_productId);
    });
    return MonetizationExtensions::ConvertToPrice(price, currency, *Currencies);
}

bool FillingOfferProvider::IsBeingBought() const {
    return UserData->paymentsData.ContainsStartedTransactionId(PaymentPackageId());
}

bool FillingOfferProvider::IsKitchenLevel() {
    return SceneLoader::Instance()->CurrentSceneType == SceneType::Match3 &&
           AppModel::ObjectsType == BuildingType::Kitchen;
}

void FillingOfferProvider::OnPurchase(bool success, const std::string& productId) {
    if (productId != _productId) return;
    // OnBought comes before the event, so listeners find the offer already reset; a failed
    // purchase only raises the event.
    if (success) OnBought();
    OnPurchaseComplete.Raise(success);
}

} // namespace Tallow
