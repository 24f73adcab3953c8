/*
 * Marks the advertising id as resolved and logs that the device has none, without waiting for
 * anything.
 */
#include "analytics/GAIDResolver.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

Task<> GAIDResolver::Resolve() {
    _resolved = true;
    Log().Info(Format("advertisingId {0} {1} {2}", AdvertisingId().value_or(""), TrackingEnabled(),
                      "this device has none"));
    co_return;
}

} // namespace Tallow
