/*
 * Fills in a button's words and price; for a free offer the derived one moves the words to a large
 * text and clears the rest.
 */
#include "ui/controls/BuyButton.h"

namespace Tallow {

REGISTER_COMPONENT(BuyButton);
REGISTER_COMPONENT(AdvanceBuyButton);

void BuyButton::SetContent(const BuyButtonData& data) {
    Object().SetActive(data.Active);
    description->SetValue(data.Text);
    price->SetValue(std::to_string(data.Price));
}

void AdvanceBuyButton::SetContent(const BuyButtonData& data) {
    BuyButton::SetContent(data);
    const bool isFree = data.Price == 0;
    _icon->SetActive(!isFree);
    description->Object().SetActive(!isFree);
    _bigDescription->SetValue(isFree ? data.Text : "");
    // The base has just written "0" here, so this must come after it.
    if (isFree) price->SetValue("");
}

} // namespace Tallow
