#pragma once
#include "platform/core/Delegate.h"
#include "ui/hud/icons/IconViews.h"

namespace Tallow {

/// The HUD's right panel. It keeps its icons in a fixed order of types, and shows the first three.
class IconPanelContainer : public Component {
public:
    /// Only offers bring data.
    BaseIconView& BuildIcon(IconTypes type, const OfferViewData* data = nullptr);
    BaseIconView& BuildLockIcon(IconTypes type, const OfferViewData* data = nullptr);
    /// It flies to its slot.
    void BuildWithAnimation(IconTypes type, Delegate<void()> onComplete, const OfferViewData* data = nullptr);

    /// The first of that type, if any. It never throws.
    void DestroyViewByType(IconTypes type);
    /// If that offer has one.
    void DestroyOfferIcon(int offerId);
    void Remove(BaseIconView& icon);
    template <class View>
    void RemoveIcon() {
        if (View* icon = TryToGetIcon<View>()) Remove(*icon);
    }

    /// The first of that class, or none.
    template <class View>
    View* TryToGetIcon() const {
        for (BaseIconView* icon : Icons())
            if (auto* found = dynamic_cast<View*>(icon)) return found;
        return nullptr;
    }
    template <class View>
    bool HasIcon() const {
        return TryToGetIcon<View>() != nullptr;
    }
    /// Whether such icons belong here.
    bool ContainsInPanel(IconTypes type) const;
    /// Also after an icon has hidden or shown itself.
    void SortIconsPositions();

private:
    virtual std::vector<IconTypes> PriorityList() const;
    std::vector<BaseIconView*> Icons() const;
    BaseIconView& SetUp(BaseIconView& icon, IconTypes type, const OfferViewData* data);

    Field<Handle<SceneObject>> _iconsContainer{this, "Icons"}, _startAnimatePosition{this, "FlightStart"};
};

class LeftIconPanelContainer : public IconPanelContainer {
private:
    std::vector<IconTypes> PriorityList() const override;
};

} // namespace Tallow
