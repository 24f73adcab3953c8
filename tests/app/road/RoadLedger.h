#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// What the player should have of gold, boosters and bonuses: what he began with, and whatever the game has
/// told of since, to its log, its bus or its analytics.
class RoadLedger {
public:
    /// Once the game runs, each time anew. The first time it takes over what the player has.
    void Open();
    /// What the game tells nobody.
    void Add(const std::string& item, int count) { _due[item] += count; }
    /// A line for each count that isn't the player's; from then on that is taken to be right.
    std::vector<std::string> Differences();

private:
    void ReadLog();
    void ReadAnalytics();

    OrderedMap<std::string, int> _due;
    size_t _analyticsRead = 0;
    std::vector<Subscription> _listening;
};

} // namespace Tallow
