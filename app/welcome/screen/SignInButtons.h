#pragma once
#include "framework/container/DIContainerShell.h"
#include "platform/interface/Canvas.h"
#include "platform/motion/Animator.h"
#include "server/social/LoginService.h"
#include "toolkit/controls/CustomButton.h"
#include "town/account/BindPlatformService.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// A button of the welcome screen that signs the player in and binds his profile. Meanwhile the other buttons
/// rest; however it ends, they come back.
class SignInButton : public Component, public IDependent {
public:
    /// Once he is signed in, the offer goes.
    virtual void CheckButtonState();

    void OnCreated() override;
    void OnStarted() override;

protected:
    explicit SignInButton(SignInPlatform platform) : _platform(platform) {}
    void Press();
    virtual Task<LoginResultState> Login() = 0;

    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

private:
    Task<> SignInAndWait();
    /// False when something went wrong; a player who changes his mind is no failure.
    Task<bool> LoginAndBind();
    void SetWaiting(bool isWaiting);

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<SceneObject>> _disableButton{this, "DisableButton"}, _spinnerView{this, "Spinner"};
    Field<Handle<CanvasGroup>> _canvasGroup{this, "Buttons"};
    Field<Handle<Animator>> _buttonsAnimator{this, "ButtonsAnimator"};

    Dependency<Tallow::BindPlatformService> BindPlatformService{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    const SignInPlatform _platform;
};

/// For the social network, whose first sign-in brings a present.
class SocialButton : public SignInButton {
public:
    SocialButton() : SignInButton(SignInPlatform::Fb) {}
    void SocialButtonListener() { Press(); }
    void CheckButtonState() override;

private:
    Task<LoginResultState> Login() override { return LoginFbService->LoginAwaitable("loader"); }

    Field<Handle<SceneObject>> _giftIcon{this, "GiftIcon"};
    Dependency<LoginServiceFb> LoginFbService{this};
};

class AppleButton : public SignInButton {
public:
    AppleButton() : SignInButton(SignInPlatform::Apple) {}
    void AppleButtonListener() { Press(); }

private:
    Task<LoginResultState> Login() override { return SignIns->Apple->LoginAwaitable(); }
};

/// Shows one of two looks, by whether the player is signed in there.
template <SignInPlatform Platform>
class SignInButtonState : public Component, public IDependent {
public:
    void OnStarted() override { DIContainerShell::BuildUp(*this); }
    void OnUpdate() override {
        _loginText->SetActive(!SignIns->IsLoggedIn(Platform));
        _logoutText->SetActive(SignIns->IsLoggedIn(Platform));
    }

private:
    Field<Handle<SceneObject>> _loginText{this, "LoginText"}, _logoutText{this, "LogoutText"};
    Dependency<Tallow::SignIns> SignIns{this};
};
class SocialButtonState : public SignInButtonState<SignInPlatform::Fb> {};
class AppleButtonState : public SignInButtonState<SignInPlatform::Apple> {};

/// An offer to save the progress, which goes when the player is signed in anywhere.
class SaveButton : public Component, public IDependent {
public:
    void CheckButtonState();

    void OnStarted() override;

private:
    Field<Handle<SceneObject>> _disableButton{this, "DisableButton"};
    Dependency<Tallow::SignIns> SignIns{this};
};

} // namespace Tallow
