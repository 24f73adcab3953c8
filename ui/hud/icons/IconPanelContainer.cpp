/*
 * Builds the icons of a side panel, orders them by PriorityList and hands out its three slots.
 * Adding or removing an icon leads to SortIconsPositions, which decides anew who is in sight. An
 * icon can be hidden for want of room or by itself, and HiddenInContainer tells the two apart: the
 * first kind returns when a slot is free, the second is left alone. The left panel differs only in
 * its list.
 */
#include "ui/hud/icons/IconPanelContainer.h"

#include "framework/helpers/EngineExtensions.h"
#include "platform/core/FromAsset.h"
#include "platform/interface/Layout.h"
#include "ui/awards/MoveIconHelper.h"

namespace Tallow {

REGISTER_COMPONENT(IconPanelContainer);
REGISTER_COMPONENT(LeftIconPanelContainer);

namespace IconPanelsFactory {

static BaseIconView& BuildView(SceneObject& root, IconTypes type) {
    // The order must match IconTypes, whose number is the index: CashVault is 5 and gets
    // CashVaultIconView. A type beyond the list makes at() throw.
    constexpr std::array Templates = {
        // by type
        "StartBundleView",      "ForceView",         "BoosterEventIconView", "TreasureIconView",
        "CookingEventIconView", "CashVaultIconView", "WinnersEventIconView", "CumulativeOfferIconView"};
    return EngineExtensions::InstantiateFromResources<BaseIconView>(
        &root, std::string("Map/UI/HUD/IconsPanel/") + Templates.at(size_t(type)));
}

} // namespace IconPanelsFactory

std::vector<IconTypes> IconPanelContainer::PriorityList() const {
    return {IconTypes::CumulativeOffer, IconTypes::Offer, IconTypes::CashVault, IconTypes::ForceSocial};
}

std::vector<IconTypes> LeftIconPanelContainer::PriorityList() const {
    return {IconTypes::CookingEvent, IconTypes::BoosterEvent, IconTypes::WinnersEvent, IconTypes::Treasure};
}

bool IconPanelContainer::ContainsInPanel(IconTypes type) const {
    return std::ranges::count(PriorityList(), type) > 0;
}

std::vector<BaseIconView*> IconPanelContainer::Icons() const {
    return _iconsContainer->GetAllInChildren<BaseIconView>();
}

BaseIconView& IconPanelContainer::BuildIcon(IconTypes type, const OfferViewData* data) {
    return SetUp(IconPanelsFactory::BuildView(**_iconsContainer, type), type, data);
}

BaseIconView& IconPanelContainer::BuildLockIcon(IconTypes type, const OfferViewData* data) {
    BaseIconView& icon = IconPanelsFactory::BuildView(**_iconsContainer, type);
    // Locked before SetUp can show it; a view of another class is built without a lock.
    if (auto* lockable = dynamic_cast<BaseIconViewWithLock*>(&icon)) lockable->Lock(true);
    return SetUp(icon, type, data);
}

BaseIconView& IconPanelContainer::SetUp(BaseIconView& icon, IconTypes type, const OfferViewData* data) {
    constexpr int OfferWithOwnIcon = 3;
    // The type has to be set before the sort, which places icons by it.
    icon.Init(type, data);
    if (data && data->OfferId == OfferWithOwnIcon) icon.SetIcon(data->Icon);
    SortIconsPositions();
    if (!icon.HiddenInContainer()) icon.Show();
    return icon;
}

void IconPanelContainer::BuildWithAnimation(IconTypes type, Delegate<void()> onComplete,
                                            const OfferViewData* data) {
    SceneObject& icon = BuildIcon(type, data).Object();
    icon.SetActive(true); // one without room is seen on its way
    // The flight's goal is read from icon.Position() below, so the layout has to be settled first.
    Layout::Rebuild();
    MoveIconHelper::Move(icon, _startAnimatePosition->Position(), icon.Position(),
                         FromAsset<MoveOfferIconSetting>("Settings/MoveIconSettings.json"), [=, this] {
                             SortIconsPositions();
                             Layout::Changed(*_iconsContainer->Get<RectTransform>());
                             if (onComplete) onComplete();
                         });
}

void IconPanelContainer::SortIconsPositions() {
    constexpr int Slots = 3;
    int index = 0;
    // With a cumulative offer, two offers and a cash vault, the indices are 0 for the first, 1 and
    // 2 for the offers and 3 for the vault, which is then the one without a slot.
    for (IconTypes type : PriorityList())
        for (BaseIconView* icon : Icons())
            if (icon->Type() == type) icon->Object().SetSiblingIndex(index++);

    int shown = 0;
    for (BaseIconView* icon : Icons()) {
        if (!icon->Object().IsActive() && !icon->HiddenInContainer()) continue; // by its own rule
        const bool hasRoom = shown++ < Slots;
        // An icon that has room and isn't marked as hidden is left untouched. One without room is
        // hidden even if it was marked before, as BuildWithAnimation may have shown it for its
        // flight.
        if (!hasRoom || icon->HiddenInContainer()) icon->HideInContainer(!hasRoom);
    }
}

void IconPanelContainer::DestroyViewByType(IconTypes type) {
    Guarded("Removing an icon", [&] {
        const auto icons = Icons();
        if (const auto icon = std::ranges::find(icons, type, &BaseIconView::Type); icon != icons.end())
            Remove(**icon);
    });
}

void IconPanelContainer::DestroyOfferIcon(int offerId) {
    for (BaseIconView* icon : Icons())
        if (icon->Type() == IconTypes::Offer && icon->OfferId() == offerId) Remove(*icon);
}

void IconPanelContainer::Remove(BaseIconView& icon) {
    icon.Object().Destroy();
    SortIconsPositions();
}

} // namespace Tallow
