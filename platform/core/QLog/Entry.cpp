/*
 * Stamps log entries with local time, by adding to the UTC clock an offset that is measured at the
 * first call and then kept.
 */
#include "platform/core/QLog/Entry.h"
#include "platform/core/Clock.h"
#include <ctime>

namespace Tallow::QLog {
using namespace std::chrono;

Entry::Ticks Entry::TimezoneOffsetTicks() {
    static const Ticks offset = [] {
        std::time_t now = std::time(nullptr);
        std::tm local{};
        localtime_r(&now, &local);
        return Ticks(seconds(local.tm_gmtoff));
    }();
    return offset;
}

// At one hour east of UTC the offset is 36,000,000,000 ticks of 100 ns, and 12:00 UTC becomes
// 13:00.
local_time<Entry::Ticks> Entry::Now() {
    return local_time<Ticks>(duration_cast<Ticks>(Clock::UtcNow().time_since_epoch()) +
                             TimezoneOffsetTicks());
}

} // namespace Tallow::QLog
