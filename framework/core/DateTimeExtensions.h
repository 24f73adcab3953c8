#pragma once
#include "platform/core/Clock.h"

/// Stored and sent times are int dates: whole seconds since 1970-01-01 UTC.
namespace Tallow::DateTimeExtensions {

/// Without the fraction of a second; beyond the range of 32 bits, the nearest end of it.
int ToIntDate(DateTime time);
DateTime FromIntDate(int date);
/// From seconds since 1970; negative ones give 1970-01-01.
DateTime ToDateTime(std::int64_t seconds);

} // namespace Tallow::DateTimeExtensions
