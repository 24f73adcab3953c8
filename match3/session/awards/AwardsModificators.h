#pragma once

namespace Tallow {

/// What the town adds to the coins of a won level.
class IAwardsModificator {
public:
    virtual ~IAwardsModificator() = default;
    virtual int Modify(int levelAward) const = 0;
};

/// Leaves the award as it is.
class EmptyAwardsModificator : public IAwardsModificator {
public:
    int Modify(int levelAward) const override { return levelAward; }
};

} // namespace Tallow
