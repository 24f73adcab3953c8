#pragma once
#include "ui/loading/LockScreenView.h"

namespace Tallow {

/// Locks the screen, with the spinner, for as long as it lives. It unlocks the very view that it has locked,
/// since the scene may change beneath it; in a scene without one it does nothing.
class ScreenLock {
public:
    ScreenLock() : _view(LockScreenView::Instance()) {
        if (_view) _view->Lock();
    }
    ScreenLock(const ScreenLock&) = delete;
    ~ScreenLock() {
        if (_view) Guarded("Unlocking the screen", [this] { _view->Unlock(); });
    }

private:
    Handle<LockScreenView> _view;
};

} // namespace Tallow
