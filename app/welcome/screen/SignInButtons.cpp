/*
 * Leads a press through the check for internet, the sign-in, the binding of the profile and the
 * saving. LoginAndBind answers with one bool, and SignInAndWait opens the connection window when
 * that is false. The platform given to the constructor picks the service to bind, the window's
 * type and the log lines, while the derived classes bring their own Login.
 */
#include "app/welcome/screen/SignInButtons.h"

#include "platform/core/QLog/LogManager.h"
#include "server/api/ConnectionReachability.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(SocialButton);
REGISTER_COMPONENT(AppleButton);
REGISTER_COMPONENT(SocialButtonState);
REGISTER_COMPONENT(AppleButtonState);
REGISTER_COMPONENT(SaveButton);

static ConnectionType ConnectionOf(SignInPlatform platform) {
    return platform == SignInPlatform::Fb ? ConnectionType::fb : ConnectionType::apple;
}

void SignInButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _button->AddListener(Bind(this, &SignInButton::Press));
}

void SignInButton::OnStarted() { Log().Info("Start"); }

void SignInButton::CheckButtonState() {
    Log().Info("CheckButtonState");
    // Works one way: called while he is signed out, it leaves the object as it was.
    if (SignIns->IsLoggedIn(_platform)) _disableButton->SetActive(false);
}

void SignInButton::Press() {
    // Asked before the buttons are blocked, so without internet there is nothing to undo, and the
    // window is given the internet as its type instead of the platform.
    if (!ConnectionReachability::InternetConnectionOn())
        return OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    Tasks().Run(SignInAndWait());
}

Task<> SignInButton::SignInAndWait() {
    SetWaiting(true);
    bool isFine = false;
    try {
        isFine = co_await LoginAndBind();
    } catch (...) {
        // isFine is still false after a throw, so an exception leads to the same window as a
        // failed login, and the buttons are freed below.
        ReportError(std::current_exception(), "Signing in");
    }
    SetWaiting(false);
    if (!isFine) OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionOf(_platform));
}

Task<bool> SignInButton::LoginAndBind() {
    const LoginResultState result = co_await Login();
    if (result == LoginResultState::Failed) {
        Log().Error("cant login " + EnumName(ConnectionOf(_platform)));
        co_return false;
    }
    // Neither failed nor succeeded counts as a change of mind, and true keeps the window closed.
    if (result != LoginResultState::Success) {
        Log().Info("Login canceled");
        co_return true;
    }
    Log().Info(_platform == SignInPlatform::Fb ? "Login social" : "Login apple");
    if (!co_await BindPlatformService->BindPlatform(_platform)) {
        // Takes the sign-in back, so that the player isn't left signed in with a profile that was
        // not bound.
        SignIns->GetSocialDecorator(_platform)->Logout();
        Log().Error("failed to migrate");
        co_return false;
    }
    UserDataContainer->generalData.SetWasBindPlatform(_platform);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    // Virtual, so a SocialButton brings its gift icon up to date here too.
    CheckButtonState();
    co_return true;
}

void SignInButton::SetWaiting(bool isWaiting) {
    _spinnerView->SetActive(isWaiting);
    _canvasGroup->SetInteractable(!isWaiting);
    _canvasGroup->SetBlocksRaycasts(!isWaiting);
    _buttonsAnimator->SetSpeed(isWaiting ? 0 : 1);
}

void SocialButton::CheckButtonState() {
    SignInButton::CheckButtonState();
    _giftIcon->SetActive(!UserDataContainer->generalData.WasLogin());
}

void SaveButton::OnStarted() {
    Log().Info("Start");
    DIContainerShell::BuildUp(*this);
    CheckButtonState();
}

void SaveButton::CheckButtonState() {
    Log().Info("CheckButtonState");
    if (SignIns->Fb->IsLoggedIn() || SignIns->Apple->IsLoggedIn()) _disableButton->SetActive(false);
}

} // namespace Tallow
