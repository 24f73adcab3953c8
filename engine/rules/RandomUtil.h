#pragma once
#include "platform/core/Random.h"

#include <string>
#include <utility>
#include <vector>

namespace Tallow::QuillEngine {

/// The engine's sources of chance.
struct RandomUtil {
    /// For decisions whose outcome the session log records, and for what changes nothing on the board.
    Random Recorded;
    /// For all others: the log keeps the seed, so a replay draws the same.
    Random Seeded{0};

    /// A new trigger id.
    std::string GetGuildId();
};

/// Fisher and Yates, from the end.
template <class T>
void Shuffle(std::vector<T>& items, Random& random) {
    for (int i = int(items.size()) - 1; i > 0; --i)
        std::swap(items[size_t(i)], items[size_t(random.Next(i + 1))]);
}

} // namespace Tallow::QuillEngine
