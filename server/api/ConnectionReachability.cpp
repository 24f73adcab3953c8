/*
 * Watches the device's network and tells the game when it comes or goes. A loop looks once a
 * second and, on a difference, sends a JSON report through InternetConnectionChanged, which
 * updates the flags and raises the event. Gaining the focus updates the state directly, without
 * the event.
 */
#include "server/api/ConnectionReachability.h"

#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "server/transport/DeviceConnection.h"

namespace Tallow {

REGISTER_COMPONENT(ConnectionReachability);

static constexpr const char *WifiKey = "IsWifiConnected", *MobileKey = "IsMobileConnected";

bool ConnectionReachability::InternetConnectionOn() {
    return Exists() ? Instance()->_isOn : DeviceConnection::IsAvailable();
}

void ConnectionReachability::OnCreated() {
    if (!InitInstance(true)) return;
    Log().Info("StartInternetConnectionManager");
    Tasks().Run(WatchDevice());
}

/// Any network of a desktop counts as Wi-Fi.
Task<> ConnectionReachability::WatchDevice() {
    for (;;) {
        // The state starts as false, so a device that is online at the start causes a report in
        // the first round, and one that is offline causes none.
        if (bool isOn = DeviceConnection::IsAvailable(); isOn != _isOn) {
            JsonObject report{{WifiKey, isOn ? "true" : "false"}, {MobileKey, "false"}};
            Guarded("Telling of the connection", [&] { InternetConnectionChanged(PrintJson(report)); });
        }
        co_await RealMilliseconds(1000);
    }
}

void ConnectionReachability::InternetConnectionChanged(std::string_view status) {
    Log().Info(Format("status : {0}", status));
    auto report = FromJson<OrderedMap<std::string, std::string>>(status);
    // A key that the report lacks is logged, and its flag keeps the value it had.
    auto take = [&](const std::string& key, bool& isConnected) {
        if (const std::string* value = report.TryGet(key))
            isConnected = ToLower(*value) == "true";
        else
            Log().Error("Internet connection data doesn't contain a key = " + key);
    };
    take(WifiKey, _isWifiConnected);
    take(MobileKey, _isMobileConnected);

    bool isOn = _isMobileConnected || _isWifiConnected;
    // The new state is stored before the event, so a listener that asks for it gets the new one.
    // Going from Wi-Fi to mobile changes both flags but not the sum of them, and raises nothing.
    if (std::exchange(_isOn, isOn) == isOn) return;
    OnConnectionChanged.Raise(isOn);
    Log().Info(Format("OnConnectionChanged : {0}", isOn));
}

void ConnectionReachability::OnFocus(bool hasFocus) {
    if (!hasFocus) return;
    _isOn = DeviceConnection::IsAvailable();
    Log().Info(Format("ChangeInternetConnection : {0}", _isOn));
}

} // namespace Tallow
