#pragma once
#include "platform/interface/Canvas.h"
#include "platform/motion/Animator.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/CloseTapManager.h"
#include "ui/windows/CloseWindowCommand.h"

namespace Tallow {

/// The base of what a window looks like, on the root of a template that extends `ui/WindowView`. A view is
/// made once in a scene and serves every opening of its window.
class BaseWindowView : public Component, public IDependent {
public:
    Tallow::ExitType ExitType() const { return _exitType; }
    /// The opening that it serves or served last; none once that is gone.
    IWindowModel* Model() const { return _model; }
    /// Whether it has finished coming in, and hasn't begun to leave.
    bool IsOpen() const;

    void Show(IWindowModel& model);
    /// Another window covers it, or has gone.
    virtual void OnWindowFocus(bool value);
    void Hide();

    void OnCreated() final;
    void OnFocus(bool hasFocus) final { OnApplicationFocus(hasFocus); }

protected:
    /// Once, with the dependencies filled in.
    virtual void OnAwake() {}
    virtual void OnShow() { _isShown = true; }
    virtual void OnHide();
    /// A tap beside the window. It closes it, except in a level.
    virtual void HideTap_Handler();
    /// For the windows of a level, beside which Hazel stands.
    virtual void ShowMatch3Character(bool) {}
    virtual void OnApplicationFocus(bool) {}

    /// Closes this window, wherever it lies; does nothing once it has left.
    void HideClick_Handler();
    /// The same before a level starts: the HUD stays away.
    void HideClick_HandlerWithoutHud();
    void OverrideCloseButtonHandler(Delegate<void()> action);
    /// Before the close is asked for.
    void SetExitType(Tallow::ExitType type) { _exitType = type; }

    Dependency<ICloseWindowCommand> CloseWindowCommand{this};
    Handle<Animator> windowAnimator;
    Handle<Canvas> windowCanvas;
    Handle<CustomButton> closeButton;             // "Frame/Close"; a template may take it away
    Handle<CloseTapEventManager> closeTapManager; // "Catcher"; the same
    bool _isShown = false;

private:
    void PassThoseThatLeave() const;

    Handle<IWindowModel> _model;
    Tallow::ExitType _exitType = Tallow::ExitType::Normally;
};

/// A view that is given data before each showing.
template <class TData, class Base = BaseWindowView>
class BaseWindowViewWithData : public Base {
public:
    using ViewData = TData;
    void SetData(TData data) { viewData = std::move(data); }

protected:
    TData viewData{};
};

} // namespace Tallow
