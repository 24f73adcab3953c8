/*
 * Listens for failed saves and answers each with a task in the app's scope that saves again while
 * a save is owed. The first failure also brings a dialog, whose text depends on the kind of error.
 */
#include "app/SaveWatch.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "platform/core/Waits.h"
#include "platform/system/NativeDialog.h"

namespace Tallow {
namespace {

/// What the player is told, if anything.
Task<> SaveAgain(const char* text) {
    using LocalizationExtensions::Localize;
    constexpr int Pause = 3000;
    co_await NextFrame(); // out of whatever was saving
    if (text)
        NativeDialog::Show(Localize("save_failed_title"), Localize(text), {{Localize("save_failed_button")}});
    // Tested before each pause, so nothing is written if the debt is already settled when the task
    // gets here.
    while (Preferences::IsSaveOwed()) {
        co_await RealMilliseconds(Pause);
        Preferences::Save();
    }
}

} // namespace

void WatchSaves() {
    // The flag lies behind a shared pointer because a lambda that isn't mutable can't change its
    // own copies. The exchange gives true once, then false, which makes the later texts null.
    auto watch = std::make_shared<Subscription>(Preferences::SaveFailed().Subscribe(
        [isFirst = std::make_shared<bool>(true)](const std::exception& why) {
            const bool isForbidden = dynamic_cast<const Files::ForbiddenError*>(&why);
            const char* text = isForbidden ? "save_forbidden_text" : "save_failed_text";
            AppScope().Run(SaveAgain(std::exchange(*isFirst, false) ? text : nullptr));
        }));
    // The handler's copy of the pointer keeps the subscription alive after this function returns.
    GameRun::AtEnd([watch] { watch->End(); });
}

} // namespace Tallow
