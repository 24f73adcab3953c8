/*
 * Converts between dates and whole seconds since 1970, limiting values that don't fit.
 */
#include "framework/core/DateTimeExtensions.h"
#include <algorithm>
#include <limits>

namespace Tallow::DateTimeExtensions {
using std::chrono::seconds;

int ToIntDate(DateTime time) {
    using Range = std::numeric_limits<int>;
    // The cast drops the fraction towards zero: 1.9 s gives 1, and -0.5 s gives 0.
    std::int64_t whole = std::chrono::duration_cast<seconds>(time.time_since_epoch()).count();
    return int(std::clamp<std::int64_t>(whole, Range::min(), Range::max()));
}

// Unlike ToDateTime, this keeps negative dates, which lie before 1970.
DateTime FromIntDate(int date) { return DateTime(seconds(date)); }
DateTime ToDateTime(std::int64_t date) { return DateTime(seconds(std::max<std::int64_t>(date, 0))); }

} // namespace Tallow::DateTimeExtensions
