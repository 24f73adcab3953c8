#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/Button.h"
#include "ui/awards/AwardEvents.h"

namespace Tallow {

/// A reward or a result that fills the screen, outside the stack of windows; `AwardScreenViewFactory` makes
/// one for each showing. Both its steps end with it. It hides once a showing, and `AwardScreenHideEvent`
/// follows even if that goes wrong.
class BaseAwardScreenView : public Component, public IDependent {
public:
    /// From the end of a showing step until any screen has hidden.
    static bool IsAwardScreenActive();

    /// Prepares a new screen, whose dependencies are filled in: a tap hides it.
    virtual void Init();
    /// Ends with the showing step, or with the screen. The step goes on when nobody waits for it.
    Task<> ShowAsync();
    void HideAsync();

protected:
    /// Switches the screen on.
    virtual Task<> ShowingAwaitable();
    /// Switches it off.
    virtual Task<> HidingAwaitable();
    /// After the hiding step, failed or not: for what the screen must leave in order.
    virtual void OnHidden() {}

    /// From now on a tap does just this; nothing, without a listener.
    void OverrideHideListener(Delegate<void()> listener = {});
    /// From now on a tap hides it.
    void HideOnTap() { OverrideHideListener(Bind(this, &BaseAwardScreenView::HideAsync)); }

    Field<Handle<Button>> button{this, "Button"}; // covers the screen

private:
    Task<> Show();
    Task<> Hide();

    bool _isHiding = false;
};

} // namespace Tallow
