/*
 * Runs the bonus's stage from fade to fade. Showing sends the HUD away and plays the entrance,
 * hiding raises a flag that frees whoever awaits WaitHideCall, and OnHidden brings the HUD back.
 */
#include "town/awards/screens/BonusAwardScreenView.h"

#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

REGISTER_COMPONENT(BonusAwardScreenView);

void BonusAwardScreenView::Init() {
    BaseAwardScreenView::Init();
    // The other steps dereference this optional, so Init has to come before them.
    _windowsFadeScreen.emplace();
}

void BonusAwardScreenView::Initialize(int bonusType) {
    _header->SetValue(LocalizationExtensions::Localize(Format("bonus_{0}", bonusType)));
}

Task<> BonusAwardScreenView::WaitHideCall() {
    // Holds a handle because the screen can be destroyed while the wait goes on.
    co_await Until([screen = Handle<BonusAwardScreenView>(this)] { return !screen || screen->_hiding; });
}

Task<> BonusAwardScreenView::ShowingAwaitable() {
    EventsBus::Publish(ShowHudEvent{.Value = false});
    _windowsFadeScreen->FadeInAsync(true);
    _hiding = false;
    co_await BaseAwardScreenView::ShowingAwaitable();
    co_await EngineExtensions::PlayAwaitable(*_animator, "Show");
}

Task<> BonusAwardScreenView::HidingAwaitable() {
    // Raised before the clips, so that those waiting move on alongside them, not after.
    _hiding = true;
    _effects->Play("Hide");
    co_await EngineExtensions::PlayAwaitable(*_animator, "Hide");
    co_await BaseAwardScreenView::HidingAwaitable();
}

void BonusAwardScreenView::OnHidden() {
    _windowsFadeScreen->FadeOutAsync();
    EventsBus::Publish(ShowHudEvent{.Value = true});
}

} // namespace Tallow
