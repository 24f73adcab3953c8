#include "app/SaveWatch.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "platform/core/Waits.h"
#include "platform/system/NativeDialog.h"

namespace Tallow {
namespace {

Task<> SaveAgain(bool tellsPlayer) {
    using LocalizationExtensions::Localize;
    constexpr int Pause = 3000;
    co_await NextFrame(); // out of whatever was saving
    if (tellsPlayer)
        NativeDialog::Show(Localize("save_failed_title"), Localize("save_failed_text"),
                           {{Localize("save_failed_button")}});
    while (Preferences::IsSaveOwed()) {
        co_await RealMilliseconds(Pause);
        Preferences::Save();
    }
}

} // namespace

void WatchSaves() {
    auto watch = std::make_shared<Subscription>(
        Preferences::SaveFailed().Subscribe([isFirst = std::make_shared<bool>(true)] {
            AppScope().Run(SaveAgain(std::exchange(*isFirst, false)));
        }));
    GameRun::AtEnd([watch] { watch->End(); });
}

} // namespace Tallow
