/*
 * Shows a random tip, waits `delay` seconds and picks again, in a loop with no end of its own.
 */
#include "app/welcome/screen/WelcomeTips.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(WelcomeTips);

Task<> WelcomeTips::Rotate() {
    const std::vector<std::string>& keys = *tipKeys;
    while (true) {
        // Each pick is independent, so a tip may follow itself.
        tipText->SetValue(LocalizationExtensions::Localize(keys.at(Random::Looks().Next(int(keys.size())))));
        co_await Seconds(delay);
    }
}

} // namespace Tallow
