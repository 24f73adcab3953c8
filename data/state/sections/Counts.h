#pragma once
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// How many the player has of each kind of something.
using Counts = OrderedMap<int, int>;

inline int CountOf(const Counts& counts, int kind) { return counts.ValueOr(kind, 0); }

/// Takes from a count that has enough.
inline bool TryTake(Counts& counts, int kind, int count) {
    int* left = counts.TryGet(kind);
    if (!left || *left < count) return false;
    *left -= count;
    return true;
}

/// Notes a kind once.
inline void Remember(std::vector<int>& kinds, int kind) {
    if (!std::count(kinds.begin(), kinds.end(), kind)) kinds.push_back(kind);
}

} // namespace Tallow
