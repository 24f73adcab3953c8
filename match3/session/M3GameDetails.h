/*
 * Holds the building, level type and award modificator of the running level for others to read;
 * Init stores them, and Modify passes an award through the modificator.
 */
#pragma once
#include "data/BuildingType.h"
#include "data/story/LevelEventData.h"
#include "match3/session/awards/AwardsModificators.h"

namespace Tallow {

/// What the running level was started with.
class M3GameDetails {
public:
    void Init(BuildingType building, Tallow::LevelType type,
              std::shared_ptr<IAwardsModificator> modificator) {
        _building = building;
        _type = type;
        _modificator = std::move(modificator);
    }

    BuildingType FromBuilding() const { return _building; }
    Tallow::LevelType LevelType() const { return _type; }
    const IAwardsModificator& AwardsModificator() const { return *_modificator; }
    int Modify(int levelAward) const { return _modificator->Modify(levelAward); }

private:
    BuildingType _building = BuildingType::None;
    Tallow::LevelType _type = Tallow::LevelType::Default;
    // Null until Init, and both AwardsModificator and Modify dereference it: call them only after
    // an Init with a modificator that isn't null.
    std::shared_ptr<IAwardsModificator> _modificator;
};

} // namespace Tallow
