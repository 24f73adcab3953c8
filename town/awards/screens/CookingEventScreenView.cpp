/*
 * Shows a fortune cookie that takes two taps: the first opens it, the second closes the screen.
 * ShowCookie runs beside the base's showing and sets the first listener once the cookie has
 * appeared; OpenCookie then plays the opening, changes the prompt and arms the closing tap. The
 * derived view has its own first prompt and keeps Hazel and the HUD away meanwhile.
 */
#include "town/awards/screens/CookingEventScreenView.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioClipNames.h"
#include "town/awards/screens/KitchenStage.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventScreenView);
REGISTER_COMPONENT(CookingEventCookieView);

void CookingEventScreenView::Init() {
    // Holds the cookie's clip still until OpenCookie lets it run.
    _cookieAnimation->SetTimeScale(0);
    SetStartText();
}

void CookingEventScreenView::SetStartText() {
    _tapToContinueText->SetValue(LocalizationExtensions::Localize("cooking_event_cookie_screen_button"));
}

Task<> CookingEventScreenView::ShowingAwaitable() {
    Tasks().Run(ShowCookie());
    return BaseAwardScreenView::ShowingAwaitable();
}

Task<> CookingEventScreenView::ShowCookie() {
    _cookieAnimator->Play("Show");
    co_await Seconds(_cookieAnimator->ClipLength("Show"));
    OnCookieShow();
}

void CookingEventScreenView::OnCookieShow() {
    OverrideHideListener([this] { Tasks().Run(OpenCookie()); });
}

Task<> CookingEventScreenView::OpenCookie() {
    // Dropped at once, or another tap during the opening would run OpenCookie again.
    OverrideHideListener();
    _cookieAnimation->SetTimeScale(1);
    // The wish waits for the whole cookie clip before it fades in.
    Tween::Fade(**_wishText, 1, 0.5f).SetDelay(_cookieAnimation->ClipDuration(_cookieAnimation->ClipName()));
    Audio->Execute<PlayEffectCommand>(AudioClipNames::CookingEventCookieOpenSnd);
    co_await Seconds(1.5);

    // The text is swapped while invisible. With both fades the closing tap is armed about 2.5
    // seconds after the first.
    co_await Tween::Fade(**_tapToContinueText, 0, 0.5f).Over();
    _tapToContinueText->SetValue(LocalizationExtensions::Localize("tap_to_continue_reward_screen"));
    co_await Tween::Fade(**_tapToContinueText, 1, 0.5f).Over();
    HideOnTap();
}

Task<> CookingEventScreenView::HidingAwaitable() { co_await Seconds(0.3); }

void CookingEventScreenView::OnHidden() {
    OverrideHideListener();
    _cookieAnimator->Play("Hide");
    const float length = _cookieAnimator->ClipLength("Hide");
    // With a one-second Hide clip the prompt is gone at 0.45, the backdrop fades from 1 to 2, and
    // OnCookieHide follows.
    Sequence()
        .Insert(0, Tween::Fade(**_tapToContinueText, 0, 0.45f))
        .Insert(length, Tween::Fade(**_fadeScreen, 0, length))
        .OnEnd(Bind(this, &CookingEventScreenView::OnCookieHide));
}

void CookingEventCookieView::SetStartText() {
    _tapToContinueText->SetValue(LocalizationExtensions::Localize("cooking_event_cookie_screen_description"));
}

Task<> CookingEventCookieView::ShowingAwaitable() {
    ShowHazelAndHud(false);
    return CookingEventScreenView::ShowingAwaitable();
}

void CookingEventCookieView::OnCookieHide() {
    ShowHazelAndHud(true);
    CookingEventScreenView::OnCookieHide();
}

} // namespace Tallow
