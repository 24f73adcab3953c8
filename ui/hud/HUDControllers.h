#pragma once
#include "framework/controllers/BaseControllerWithTimer.h"
#include "ui/hud/HUDView.h"
#include "ui/hud/HudEvents.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

/// Counts the requests to hide the HUD, which is shown when the last one is taken back. Each open window
/// holds one until a frame after its close. It must start after the windows' controller.
class BaseHUDController : public BaseController {
protected:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _subscriptions.clear(); }
    void OnDispose() override {}

    /// The one rule through which every request goes.
    virtual void OnShowHudEvent(const ShowHudEvent& event) = 0;
    /// Gives the number of requests that stand after this one.
    int ProcessHideRequestCounter(const ShowHudEvent& event);
    int HideRequests() const { return _hideRequested; }
    /// Requests may be taken back when the HUD has gone with its scene.
    void SetVisible(bool isVisible, bool needWallet);

private:
    void OnOpenWindowEvent(const OpenWindowEvent& event);
    Task<> ShowAfterClose(bool wasClearing);

    Dependency<HUDView> View{this};
    int _hideRequested = 0;
    int _windowsOpened = 0;
    std::vector<Subscription> _subscriptions;
};

/// The town's: hidden during the level events of a visit, and at level 1.
class HUDController : public BaseHUDController, public IScreensState {
public:
    bool HudShown() const { return _hudShown; }
    /// Set by a screen that covers the town, for those who must wait for it.
    void SetScreenShown(bool isShown) { _screenShown = isShown; }
    bool ScreenShown() const override { return _screenShown; }

private:
    void OnInitialize() override;
    void OnDispose() override { _firstLevelEvent.End(); }
    void OnLevelEventsDone() override;
    void OnShowHudEvent(const ShowHudEvent& event) override;

    Dependency<Match3Progression> Progression{this};
    Subscription _firstLevelEvent;
    bool _hudShown = false, _screenShown = false;
};

/// The kitchen's: Hazel comes and goes with it.
class EventsHUDController : public BaseHUDController {
    void OnLevelEventsDone() override { OnShowHudEvent({true}); }
    void OnShowHudEvent(const ShowHudEvent& event) override;
};

} // namespace Tallow
