#pragma once
#include "platform/core/Task.h"
#include "ui/windows/IWindowModel.h"

namespace Tallow {

/// The one way to close windows.
class ICloseWindowCommand {
public:
    /// The top window; with `clearQueue` also those beneath it, but for so many.
    void Execute(bool clearQueue = false, int keepWindows = 0);
    /// This window, wherever it lies: for timers and late answers. Nothing happens once it has left.
    void Execute(IWindowModel& model);
    /// The same two, but the HUD stays away.
    void ExecuteWithoutHud();
    void ExecuteWithoutHud(IWindowModel& model);
    /// Closes the top window, and ends when a window has finished closing; cancelled if the scene ends first.
    Task<> ExecuteAwaitable();
};

} // namespace Tallow
