/*
 * Shows a window with a button for each of two sign-ins and hides it before the chosen action
 * runs. The model fills in a default action where the opener gave none; that action decides at the
 * press, not at the opening, whether to sign in, sign out or tell of a missing connection.
 */
#include "town/account/SaveProgressWindow.h"

#include "server/api/ConnectionReachability.h"
#include "town/account/prompt/FbIconView.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(SaveProgressWindowView);

static Task<> LogIn(SocialService& social, bool isFb) {
    const bool isDone = co_await (isFb ? social.LoginFb("settings", [] { FbIconView::Remove(); })
                                       : social.LoginApple("settings"));
    if (isDone) Log().Info(isFb ? "OnFbButtonPressed done" : "OnAppleButtonPressed done");
}

void SaveProgressWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = modelData;
    // Each button is judged alone, so an opener may replace one action and keep the default of the
    // other.
    if (!viewData.OnFbButtonClicked) viewData.OnFbButtonClicked = SignInOrOut(SignInPlatform::Fb);
    if (!viewData.OnAppleButtonClicked) viewData.OnAppleButtonClicked = SignInOrOut(SignInPlatform::Apple);
}

Delegate<void()> SaveProgressWindowModel::SignInOrOut(SignInPlatform platform) const {
    return
        [platform, signIns = SignIns.Get(), social = SocialService.Get(), windows = OpenWindowCommand.Get()] {
            const bool isFb = platform == SignInPlatform::Fb;
            if (!ConnectionReachability::InternetConnectionOn())
                return windows->Execute<NoConnectionWindowModel>(ConnectionType::internet);
            if (signIns->IsLoggedIn(platform))
                return AppScope().Run(isFb ? social->LogoutFb() : social->LogoutApple());
            AppScope().Run(LogIn(*social, isFb));
        };
}

void SaveProgressWindowView::OnAwake() {
    fbButton->AddListener([this] { Choose(viewData.OnFbButtonClicked); });
    appleButton->AddListener([this] { Choose(viewData.OnAppleButtonClicked); });
}

void SaveProgressWindowView::OnShow() {
    BaseWindowView::OnShow();
    fbButton->Object().SetActive(viewData.HasFb);
    appleButton->Object().SetActive(viewData.HasApple);
}

// Drops a press that comes while the window isn't shown. The action is a copy, so it stays whole
// whatever closing does to `viewData`.
void SaveProgressWindowView::Choose(Delegate<void()> action) {
    if (!_isShown) return;
    HideClick_Handler();
    if (action) action();
}

} // namespace Tallow
