#pragma once
#include "data/BuildingType.h"
#include "framework/container/Dependency.h"

namespace Tallow {

class SupportBuildingModificationDataGetter;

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

/// Adds a fixed sum.
class SummAwardModificator : public IAwardsModificator {
public:
    explicit SummAwardModificator(int sum) : _sum(sum) {}
    int Modify(int levelAward) const override { return levelAward + _sum; }

private:
    int _sum;
};

/// Multiplies, and rounds down.
class MultiplyAwardModificator : public IAwardsModificator {
public:
    explicit MultiplyAwardModificator(float factor) : _factor(factor) {}
    int Modify(int levelAward) const override;

private:
    float _factor;
};

/// Makes the modificator for a level of a building. One that can't be read is logged, and changes nothing.
class AwardsModificatorFactory : public IDependent {
public:
    AwardsModificatorFactory();
    std::shared_ptr<IAwardsModificator> Build(BuildingType building) const;

private:
    Dependency<SupportBuildingModificationDataGetter> Getter;
};

} // namespace Tallow
