#pragma once
#include "data/economy/FillingOfferProvider.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/hud/icons/IconViews.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// What the icons of the savings box and the coupon book share. One hides while its offer doesn't run or is
/// being bought, comes back if the purchase fails, and goes when it succeeds.
class FillingOfferIconView : public BaseIconView, public IDependent {
public:
    void Init(IconTypes type, const OfferViewData* data) override;
    void Show() override;

protected:
    virtual FillingOfferProvider& Offer() const = 0;
    virtual bool IsOfferRunning() const = 0;
    virtual void OpenWindow() = 0;
    /// A copy of that template, a `CountableMapItem`, tells what was added.
    void ShowGain(std::string_view templatePath, int count);
    void Leave();

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};

private:
    Task<> Greet();
    Task<> OnPurchaseComplete(bool success);

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<std::string> _sound{this, "Sound"}, _purchaseSound{this, "PurchaseSound"};
    Subscription _results;
};

} // namespace Tallow
