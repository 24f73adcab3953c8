#pragma once
#include "data/economy/MonetizationExtensions.h"
#include "data/economy/PackageContents.h"
#include "data/economy/PaymentService.h"
#include "economy/bank/ContentViews.h"
#include "framework/localization/AutoLocalizer.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/controls/SmallButtons.h"

/// The tiles of the bank.
namespace Tallow {

/// A short selection, or all that there is.
enum class BankState { Small = 0, Big = 1 };

struct ChangeBankStateEvent {
    BankState State = BankState::Small;
};

class IBankView;

/// A tile's price was tapped.
struct ClickBankItemEvent {
    std::string BundleId;
    Handle<IBankView> BankView;
    glm::vec3 ItemPosition{};
};

/// What all tiles share: a package, its price on a button, and a way to pop up.
class IBankView : public Component, public IDependent {
public:
    const std::string& BundleId() const { return package.BundleId; }
    /// While its purchase runs, a turning circle takes the button's place.
    void EnableCircle() { _paymentButton->EnableCircle(); }
    void DisableCircle() { _paymentButton->DisableCircle(); }
    void PlayShowAnimation(float delay);

    void OnCreated() override;

protected:
    void SetPackage(const Package& shown);
    std::string PriceOf(const std::string& bundleId) const;

    Field<Handle<Text>> price{this, "Price"}, goldCount{this, "GoldCount"};
    Field<Handle<CustomButton>> buyButton{this, "BuyButton"};
    Dependency<IPaymentService> Payments{this};
    Dependency<PackageContents> Contents{this};
    Package package;

private:
    void BuyButtonListener();
    Task<> ShowItemWithAnimation(float delay);

    Field<Handle<PaymentButtonComponent>> _paymentButton{this, "PaymentButton"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<CurrencyCodeProvider> Currencies{this};
    ComponentTasks _appearance{this};
};

/// Gold alone. The last tile of the short selection shows a plate in its place, which leads to the rest.
class BankItemView : public IBankView, public IClickHandler {
public:
    void Init(const Package& shown, bool isLast);
    void OnPointerClick(const PointerEvent&) override;

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<SceneObject>> _normalView{this, "NormalView"}, _endPlateView{this, "EndPlateView"};
    bool _lastItem = false;
};

/// How high a pack's picture stands, and what sparkles about it.
struct BigIconOffset {
    std::string Icon;
    float OffsetY = 0;
    Handle<SceneObject> ItemEffect;
};
BOOST_DESCRIBE_STRUCT(BigIconOffset, (), (Icon, OffsetY, ItemEffect))

/// A tall tile, of gold and goods.
class BaseBigItemView : public IBankView {
public:
    /// `index` is its place in the strip.
    virtual void SetData(const Package& shown, int index);

private:
    Field<Handle<UiLocale>> _title{this, "Title"};
};

/// One of the big packs.
class BankBigItemView : public BaseBigItemView {
public:
    void SetData(const Package& shown, int index) override;

private:
    void ShowIcon();
    std::vector<PackageContent> Goods() const;

    Field<Handle<Image>> _icon{this, "Icon"};
    Field<std::vector<BigIconOffset>> _iconOffsets{this, "IconOffsets"};
    Field<Handle<BankItemContentContainer>> _contentContainer{this, "ContentContainer"};
    Field<Handle<SceneObject>> _additionalRoot{this, "AdditionalRoot"};
    Field<Handle<UiLocale>> _additionalText{this, "AdditionalText"};
    Dependency<AdditionalContentProvider> AdditionalContent{this};
};

/// The plate that tells how much is off.
class DiscountContainer : public Component {
public:
    DiscountPlateType Type() const { return _type; }
    void SetValue(int percent);

private:
    Field<DiscountPlateType> _type{this, "Type"};
    Field<Handle<Text>> _discountValueLabel{this, "Value"};
};

/// A big pack at the price of a first purchase.
class DiscountBankItemView : public BankBigItemView {
public:
    /// The two that the short selection shows; the larger one stands out.
    static constexpr int SmallPackageId = 16, LargePackageId = 20;

    void SetData(const Package& shown, int index) override;

private:
    void ShowPlate(const DiscountId& discount);

    Field<Handle<Text>> _oldPriceLabel{this, "OldPrice"};
    Field<Handle<SceneObject>> _discountRoot{this, "DiscountRoot"},
        _buttonEffect{this, "ButtonEffect", Optional};
    Field<std::shared_ptr<Material>> _yellowPriceMaterial{this, "YellowPriceMaterial"},
        _purplePriceMaterial{this, "PurplePriceMaterial"};
    Handle<DiscountContainer> _container;
};

/// The start bundle among the big packs.
class OfferBankItemView : public BaseBigItemView {
public:
    void SetData(const Package& shown, int index) override;

private:
    Field<std::vector<Handle<OfferContentItem>>> _items{this, "Items"};
};

} // namespace Tallow
