#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

namespace Tallow {

enum class NetworkConnection { None = 0, Metered = 1, NonMetered = 2 };
BOOST_DESCRIBE_ENUM(NetworkConnection, None, Metered, NonMetered)

struct NetworkStatus {
    NetworkConnection Connection = NetworkConnection::NonMetered;
    bool IsFast = true;

    bool IsConnected() const { return Connection != NetworkConnection::None; }
    std::string ToString() const;
    friend bool operator==(const NetworkStatus&, const NetworkStatus&) = default;
};

/// The network as repeated requests see it: fast and free until told otherwise. Features ask
/// `ConnectionReachability`.
class NetworkStatusMonitor {
public:
    Event<NetworkStatus, NetworkStatus> Changed; // the old one and the new

    NetworkStatus Status() const { return _status; }
    void SetStatus(NetworkStatus status);

private:
    NetworkStatus _status;
};

} // namespace Tallow
