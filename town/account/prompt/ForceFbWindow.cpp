/*
 * Runs the invitation to sign in: the model hands its three answers to the view as delegates, and
 * the view calls them on a click. Both refusals go through `Postpone`, which stores when to ask
 * again, removes the HUD icon and closes. Consent starts a login outside the window's lifetime,
 * and its callback does the closing and removing.
 */
#include "town/account/prompt/ForceFbWindow.h"

#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "server/api/ConnectionReachability.h"
#include "town/account/prompt/FbIconView.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(ForceFbWindowView);

void ForceFbWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = {.Price = modelData.Price,
                .NotNowActionClick = Bind(this, &ForceFbWindowModel::OnNotNowButtonHandler),
                .DiscardActionClick = Bind(this, &ForceFbWindowModel::OnDiscardButtonHandler),
                .ConfirmActionClick = Bind(this, &ForceFbWindowModel::OnConnectButtonListener)};
}

void ForceFbWindowModel::OnNotNowButtonHandler() { Postpone("OnNotNowButtonHandler", modelData.NotNowTime); }

void ForceFbWindowModel::OnDiscardButtonHandler() {
    constexpr int SecondsOfDay = 24 * 60 * 60;
    // `DiscardTime` is in days, so 3 becomes 259200 seconds, whereas `NotNowTime` is passed on as
    // it is.
    Postpone("OnDiscardButtonHandler", modelData.DiscardTime * SecondsOfDay);
}

void ForceFbWindowModel::Postpone(const char* by, int seconds) {
    const int nextTime = ServerTime::In(seconds);
    Log().Info(Format("{0}: {1}", by, FormatDate(DateTimeExtensions::FromIntDate(nextTime), "%F %T")));
    // `ForceSocialEvents.cpp` compares this with the server's clock: until it has passed, neither
    // the icon nor the invitation comes back.
    UserDataContainer->generalData.SetNextTimeForce(nextTime);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    FbIconView::Remove();
    Close();
}

/// The window closes before the end.
static Task<> SignIn(Task<bool> login) {
    if (const bool isLoggedIn = co_await std::move(login))
        Log().Info(Format("LoginSocial IsLoggedIn: {0}", isLoggedIn));
}

void ForceFbWindowModel::OnConnectButtonListener() {
    Log().Info("OnConnectButtonListener");
    // This path leaves the invitation open beneath the notice, with nothing postponed.
    if (!ConnectionReachability::InternetConnectionOn())
        return OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    // The login can outlast the window, hence a handle that is checked before use and not a bare
    // `this`.
    const auto onBindDone = [window = Handle<ForceFbWindowModel>(this)] {
        if (window) window->Close();
        FbIconView::Remove();
    };
    AppScope().Run(SignIn(SocialService->LoginFb("force_window", onBindDone)));
}

void ForceFbWindowView::OnAwake() {
    const auto wire = [this](CustomButton& button, const Delegate<void()>& action) {
        // `action` refers to the field in `viewData`, not to a copy, so a click calls whatever the
        // field holds by then. Clicks while the window is not shown are dropped.
        button.AddListener([this, &action] {
            if (_isShown) action();
        });
    };
    wire(**_notNowButton, viewData.NotNowActionClick);
    wire(**_discardButton, viewData.DiscardActionClick);
    wire(**_connectButton, viewData.ConfirmActionClick);
}

void ForceFbWindowView::OnShow() {
    BaseWindowView::OnShow();
    _price->SetValue(std::to_string(viewData.Price));
}

} // namespace Tallow
