/*
 * Lets a panel hide an icon for want of room and remember that it did, and lets an icon find its
 * panel.
 */
#include "ui/hud/icons/IconViews.h"

#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

REGISTER_COMPONENT(BaseIconView);
REGISTER_COMPONENT(BaseIconViewWithLock);

void BaseIconView::HideInContainer(bool hide) {
    // The flag is set first, so an overridden Show or Hide already sees it.
    _hiddenInContainer = hide;
    hide ? Hide() : Show();
}

IconPanelContainer& BaseIconView::Panel() const {
    if (auto* panel = Object().GetInParents<IconPanelContainer>()) return *panel;
    throw InvalidOperationError(Object().Name() + " is in no panel");
}

void BaseIconViewWithLock::Lock(bool isLocked) {
    _isLocked = isLocked;
    _lockImage->SetActive(isLocked);
}

} // namespace Tallow
