#pragma once
#include "data/economy/MonetizationExtensions.h"
#include "economy/offers/OfferService.h"
#include "framework/timers/TimerManager.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/controls/SmallButtons.h"

/// An offer as a block inside another view, and what such blocks are made of.
namespace Tallow {

/// A countdown that turns from blue to red near its end.
class OfferTimerComponent : public Component, public IDependent {
public:
    /// An int date, and the seconds before it from which on it is red.
    void Initialize(int timeToEnd, int switchToRedTime);

private:
    void Draw();

    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
    Field<Handle<SceneObject>> _redBackground{this, "RedBackground"}, _blueBackground{this, "BlueBackground"};
    Dependency<TimerManager> Timers{this};
    int _timeToEnd = 0, _switchToRedTime = 0;
    Subscription _ticks;
};

/// A picture with its amount.
class StartBundleOfferItem : public Component {
public:
    void Init(int count, std::string_view icon);

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Text>> _content{this, "Count"};
};

/// The same with a place for an old price, on either side.
class WindowOfferItem : public StartBundleOfferItem {
public:
    void Initialize(int count, std::string_view icon, bool isLeft);

private:
    Field<Handle<SceneObject>> _oldPriceContainer{this, "OldPriceContainer"}, _leftRoot{this, "LeftRoot"},
        _rightRoot{this, "RightRoot"};
};

/// The base of an offer's block.
class BaseBankOfferItemView : public Component, public IDependent {
public:
    /// Is given the offer's id.
    using BuyOffer = Delegate<void(int)>;

    PaymentButtonComponent& ButtonComponent() const { return **_buttonComponent; }
    virtual void Initialize(const OfferWindowModelData&, BuyOffer) { DIContainerShell::BuildUp(*this); }

private:
    Field<Handle<PaymentButtonComponent>> _buttonComponent{this, "PaymentButton"};
};

/// The start bundle's block: its first two things, its price and its time.
class StartBundleBankContainer : public BaseBankOfferItemView {
public:
    void Initialize(const OfferWindowModelData& data, BuyOffer buyOffer) override;

private:
    Field<Handle<Text>> _saleLabel{this, "Sale"}, _priceLabel{this, "Price"};
    Field<Handle<CustomButton>> _button{this, "BuyButton"};
    Field<Handle<OfferTimerComponent>> _offerTimer{this, "Timer"};
    Field<std::vector<Handle<StartBundleOfferItem>>> _items{this, "Items"};
    Dependency<UserDataContainer> UserData{this};
    Dependency<CurrencyCodeProvider> Currencies{this};
};

/// Holds the block of one offer; it is hidden when there is none to show.
class BankOfferContainer : public Component {
public:
    void Initialize(const AbstractOffer* offer, BaseBankOfferItemView::BuyOffer buyOfferHandler);
    void Hide();
    PaymentButtonComponent* GetButtonComponent() const {
        return _itemView ? &_itemView->ButtonComponent() : nullptr;
    }

private:
    Handle<BaseBankOfferItemView> _itemView;
};

} // namespace Tallow
