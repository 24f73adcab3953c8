#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "toolkit/audio/AudioCommands.h"
#include "ui/awards/BaseAwardScreenView.h"

namespace Tallow {

/// The fortune cookie at the end of a cooking event: a tap breaks it and shows the wish. It counts as hidden
/// while it still fades, and then destroys itself.
class CookingEventScreenView : public BaseAwardScreenView {
public:
    void SetText(std::string wish) { _wishText->SetValue(std::move(wish)); }

    void Init() override;

protected:
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override;
    void OnHidden() override;

    virtual void SetStartText();
    virtual void OnCookieShow();
    virtual void OnCookieHide() { Object().Destroy(); }

    Field<Handle<Text>> _tapToContinueText{this, "TapToContinueText"};

private:
    Task<> ShowCookie();
    Task<> OpenCookie();

    Field<Handle<Skeleton>> _cookieAnimation{this, "CookieAnimation"}; // begins with the clip that opens it
    Field<Handle<Animator>> _cookieAnimator{this, "CookieAnimator"};
    Field<Handle<Image>> _fadeScreen{this, "FadeScreen"};
    Field<Handle<Text>> _wishText{this, "WishText"};
    Dependency<IAudioCommandsExecuter> Audio{this};
};

/// The same cookie while it is still to be earned: it stays shut.
class CookingEventCookieView : public CookingEventScreenView {
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override { co_return; }
    void SetStartText() override;
    void OnCookieShow() override { HideOnTap(); }
    void OnCookieHide() override;
};

} // namespace Tallow
