#pragma once
#include <cstdlib>

namespace Tallow {

/// Of a count that makes a figure steady, one is enough for `./check`: it only wants each benchmark to reach
/// its end.
inline int Times(int count) { return getenv("BENCHMARKS_BRIEFLY") ? 1 : count; }

} // namespace Tallow
