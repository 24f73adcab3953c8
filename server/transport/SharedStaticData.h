#pragma once
#include <string>

namespace Tallow {

/// How badly the network behaves for a tester.
struct BadNetworkSettings {
    enum ExceptionType { None = 0, Plain = 1, ApiResponse = 2 };
    int RequestFailPercentage = 0;
    int RequestExceptionType = None;
    int RequestExceptionCode = 0;
    int RequestDelayTime = 0; // milliseconds
};

/// What the server and the developers' tools leave for others to find.
struct SharedStaticData {
    /// The newest version of the game that the server has told of; empty while it hasn't.
    static inline std::string LastClientVersion;
    static inline bool DebugRateUsFlow = false;
    static inline Tallow::BadNetworkSettings BadNetworkSettings;
};

} // namespace Tallow
