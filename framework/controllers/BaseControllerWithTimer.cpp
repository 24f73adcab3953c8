/*
 * Holds a coroutine back until the level events are done and no window or award screen is up.
 * WaitWhile waits for one kind of cover to go; WaitForClearScreen runs it for both kinds and
 * starts over if either has come back meanwhile.
 */
#include "framework/controllers/BaseControllerWithTimer.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

constexpr double PauseAfterClosing = 400; // milliseconds

// True at once, without the pause, if nothing covers the screen. The cover isn't checked again
// after the pause, so the caller has to.
Task<bool> WaitWhile(std::function<bool()> isCovered, std::stop_token token) {
    if (!isCovered()) co_return true;
    if (!co_await Quietly(Until([&] { return !isCovered(); }, token))) co_return false;
    co_return co_await Quietly(RealMilliseconds(PauseAfterClosing, token));
}

} // namespace

Task<bool> BaseControllerWithTimer::WaitForClearScreen(std::stop_token token) {
    Handle<IWindowsState> windows = DIContainerShell::GetControllerByBaseType<IWindowsState>();
    Handle<IScreensState> hud = DIContainerShell::GetControllerByBaseType<IScreensState>();
    if (!windows || !hud) co_return false;
    // A handle that has become empty during the wait counts as no window, so the wait can still
    // end.
    auto isWindowOpened = [&] { return windows && windows->IsAnyWindowOpened(); };
    auto isScreenShown = [&] { return hud && hud->ScreenShown(); };

    if (!LevelEventsDone && !co_await Quietly(Until([this] { return LevelEventsDone; }, token)))
        co_return false;
    // A window may open while the award screen is waited for, so one pass isn't enough.
    do {
        if (!co_await WaitWhile(isWindowOpened, token) || !co_await WaitWhile(isScreenShown, token))
            co_return false;
    } while (isWindowOpened() || isScreenShown());
    co_return true;
}

} // namespace Tallow
