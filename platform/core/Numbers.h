#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>

namespace Tallow {

/// A sum that stops at the ends of what can be stored.
constexpr int LimitedSum(int first, int second) {
    using Limits = std::numeric_limits<int>;
    return int(std::clamp<std::int64_t>(std::int64_t(first) + second, Limits::min(), Limits::max()));
}

} // namespace Tallow
