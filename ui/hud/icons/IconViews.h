#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

class IconPanelContainer;

enum class IconTypes {
    Offer,
    ForceSocial,
    BoosterEvent,
    Treasure,
    CookingEvent,
    CashVault,
    WinnersEvent,
    CumulativeOffer
};

/// What an icon is told of its offer.
struct OfferViewData {
    std::string Icon, Sound;
    int EndTime = 0, OfferId = 0;
    bool IgnoreView = false;
};

/// The way to a feature in a side panel of the HUD. One that hides itself gives up its slot.
class BaseIconView : public Component {
public:
    IconTypes Type() const { return _currentType; }
    /// Of an offer's icon; else 0.
    int OfferId() const { return _offerId; }
    /// The panel has no room for it.
    bool HiddenInContainer() const { return _hiddenInContainer; }
    void HideInContainer(bool hide);

    virtual void Init(IconTypes type, const OfferViewData* data) {
        _currentType = type;
        _offerId = data ? data->OfferId : 0;
    }
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual void UpdateCount() {}
    virtual void SetIcon(const std::string&) {}

protected:
    /// Through which it removes itself.
    IconPanelContainer& Panel() const;

private:
    IconTypes _currentType = IconTypes::Offer;
    int _offerId = 0;
    bool _hiddenInContainer = false;
};

/// One of an event: it is locked while that is only announced.
class BaseIconViewWithLock : public BaseIconView {
public:
    bool IsLocked() const { return _isLocked; }
    virtual void Lock(bool isLocked);

private:
    Field<Handle<SceneObject>> _lockImage{this, "Lock"};
    bool _isLocked = false;
};

} // namespace Tallow
