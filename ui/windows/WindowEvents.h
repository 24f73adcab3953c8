#pragma once

namespace Tallow {

/// A window is to be opened.
struct OpenWindowEvent {
    bool IsPopup = false;
};

/// The top window is to be closed.
struct CloseWindowEvent {
    bool ClearWindowsQueue = false;
    int KeepWindowsCount = 0;
};

} // namespace Tallow
