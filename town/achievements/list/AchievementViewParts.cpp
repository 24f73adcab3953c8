/*
 * Drives a row's claim button and gift: one flag, set by SetInteractable, decides the button's
 * tint, its glow and whether a click is passed on.
 */
#include "town/achievements/list/AchievementViewParts.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(AchievementItemButton);
REGISTER_COMPONENT(HomeWindowAwardIcon);

void AchievementItemButton::SetInteractable(bool isInteractable) {
    _isInteractable = isInteractable;
    _image->SetColor(isInteractable ? Color{1, 1, 1, 1} : *_inactiveColor);
}

void AchievementItemButton::OnPointerClick(const PointerEvent&) {
    if (_isInteractable) _onClick();
}

Task<> HomeWindowAwardIcon::SetGot() { return EngineExtensions::PlayAwaitable(*_animator, "AwardsGot"); }

} // namespace Tallow
