#pragma once
#include <memory>

/// What the bus tells of windows.
namespace Tallow {

class IWindowModel;

/// A window is to be opened. A popup leaves the focus with the window beneath.
struct OpenWindowEvent {
    std::shared_ptr<IWindowModel> WindowModel;
    bool IsPopup = false;
};

/// The top window is to be closed, or all but so many.
struct BaseCloseWindowEvent {
    bool ClearWindowsQueue = false;
    int KeepWindowsCount = 0;
    std::shared_ptr<IWindowModel> WindowModel{}; // this one in place of the top, wherever it lies
};
/// Afterwards the HUD comes back.
struct CloseWindowEvent : BaseCloseWindowEvent {};
struct CloseWindowEventWithoutHud : BaseCloseWindowEvent {};

/// The top window has just been taken away.
struct CustomCloseWindowEvent {
    std::shared_ptr<IWindowModel> WindowModel;
    bool IsAnyWindowOpened = false;
};

/// A window that is shown gained or lost the focus.
struct FocusWindowEvent {
    bool Focus = false;
    std::shared_ptr<IWindowModel> WindowModel;
};

/// A window has finished closing, or was dropped with the others.
struct WindowClosedEvent {
    std::shared_ptr<IWindowModel> WindowModel;
    bool IsAnyWindowOpened = false;
};

} // namespace Tallow
