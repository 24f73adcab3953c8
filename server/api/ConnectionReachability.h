#pragma once
#include "platform/core/Delegate.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Tells whether the game server can be reached. It looks each second, and when the game gains the focus.
class ConnectionReachability : public SingleScript<ConnectionReachability> {
public:
    /// With the new state; not for a change that is found on gaining the focus.
    static inline Event<bool> OnConnectionChanged;
    /// While no scene has the monitor, the device is asked.
    static bool InternetConnectionOn();

    /// The testers' menu has it, and it changes nothing: the device alone says whether it is connected.
    static void ChangeInternetConnection() {}

    bool IsWifiConnected() const { return _isWifiConnected; }
    bool IsMobileConnected() const { return _isMobileConnected; }
    /// A report of the device: {"IsWifiConnected": "true", "IsMobileConnected": "false"}.
    void InternetConnectionChanged(std::string_view status);

    void OnCreated() override;
    void OnFocus(bool hasFocus) override;

private:
    Task<> WatchDevice();

    bool _isOn = false, _isWifiConnected = false, _isMobileConnected = false;
};

} // namespace Tallow
