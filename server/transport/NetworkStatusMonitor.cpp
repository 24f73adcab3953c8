/*
 * Keeps the last reported status and raises Changed only when the connection or the speed differs.
 */
#include "server/transport/NetworkStatusMonitor.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::string NetworkStatus::ToString() const {
    if (Connection != NetworkConnection::Metered) return EnumName(Connection);
    return Format("{0} {1}", EnumName(Connection), IsFast ? "Fast" : "Slow");
}

void NetworkStatusMonitor::SetStatus(NetworkStatus status) {
    if (status == _status) return;
    Log().Trace(
        Format("Network connection changed: old = {0}, new = {1}.", _status.ToString(), status.ToString()));
    // The exchange stores the new status first, so a listener that asks Status already gets it.
    Changed.Raise(std::exchange(_status, status), status);
}

} // namespace Tallow
