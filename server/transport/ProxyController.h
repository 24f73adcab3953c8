#pragma once
#include <string>

namespace Tallow {

/// Lets a tester send the game's traffic through the device's proxy, which `http_proxy` names. The switch
/// is stored, and stays off in a player's build.
class ProxyController {
public:
    static constexpr const char* ProxyEnabledKey = "ProxyEnabledKey";

    /// Restores the switch of the last run.
    static void Init();
    static bool ProxyEnabled() { return !_currentWebProxy.empty(); }
    /// Stays off when the device has no proxy.
    static void SetProxyEnabled(bool isEnabled);
    /// Empty while the switch is off.
    static const std::string& CurrentWebProxy() { return _currentWebProxy; }

private:
    static inline std::string _currentWebProxy;
};

} // namespace Tallow
