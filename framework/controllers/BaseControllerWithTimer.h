#pragma once
#include "framework/controllers/BaseController.h"
#include <stop_token>

namespace Tallow {

/// What the controller of the town's windows tells of them.
struct IWindowsState {
    virtual ~IWindowsState() = default;
    virtual bool IsAnyWindowOpened() const = 0;
};

/// What the controller of the HUD tells of the award screens.
struct IScreensState {
    virtual ~IScreensState() = default;
    virtual bool ScreenShown() const = 0;
};

/// The base of controllers that show something by themselves when their time has come: offers and group
/// events.
class BaseControllerWithTimer : public BaseController {
protected:
    /// Waits until the level events are done and neither a window nor an award screen covers the town. False
    /// in a scene without a town, and when the token was triggered.
    Task<bool> WaitForClearScreen(std::stop_token token);
};

} // namespace Tallow
