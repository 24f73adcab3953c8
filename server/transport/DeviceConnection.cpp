/*
 * Decides whether a request may go out from the test switch, the chosen server and the device's
 * network; a server on this machine needs no network.
 */
#include "server/transport/DeviceConnection.h"

#include "framework/helpers/DeviceInfo.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow::DeviceConnection {

static bool _isUnplugged = false;

bool IsAvailable() {
    if (_isUnplugged || !DefaultServerSettings::HasServer()) return false;
    return DefaultServerSettings::IsOnThisMachine() || DeviceInfo::Current().IsOnline();
}

void SetUnplugged(bool isUnplugged) { _isUnplugged = isUnplugged; }

} // namespace Tallow::DeviceConnection
