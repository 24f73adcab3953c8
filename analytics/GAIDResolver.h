#pragma once
#include "platform/core/Task.h"

#include <optional>
#include <string>

namespace Tallow {

/// The id by which advertisers know the device. A desktop has none, and says so at once.
class GAIDResolver {
public:
    static Task<> Resolve();
    static bool Resolved() { return _resolved; }
    static std::optional<std::string> AdvertisingId() { return std::nullopt; }
    static bool TrackingEnabled() { return false; }

private:
    static inline bool _resolved = false;
};

} // namespace Tallow
