/*
 * Chooses the proxy for clients made from now on: the device's, if the switch is on in a debug
 * build or with cheats forced on.
 */
#include "server/transport/ProxyController.h"

#include "framework/core/DebugBuild.h"
#include "platform/core/Preferences.h"

namespace Tallow {

void ProxyController::Init() { SetProxyEnabled(Preferences::GetInt(ProxyEnabledKey) == 1); }

void ProxyController::SetProxyEnabled(bool isEnabled) {
    const char* deviceProxy = std::getenv("http_proxy");
    _currentWebProxy =
        isEnabled && (DebugBuild::IsOn() || Cheats::IsCheatsForceOn) && deviceProxy ? deviceProxy : "";
    // Stores the outcome, not the wish: switching on without a device proxy saves 0.
    Preferences::SetInt(ProxyEnabledKey, ProxyEnabled());
    Preferences::Save();
}

} // namespace Tallow
