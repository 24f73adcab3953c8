#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/state/UserDataContainer.h"
#include "town/achievements/progress/BuildAchievementsController.h"

namespace Tallow {

/// Keeps the bonuses that the generators have made until the player takes them.
class BonusesGenerator : public IDependent {
public:
    /// `endTime`: when they were ready, as an int date.
    void Add(BuildingType building, int endTime, int value) {
        UserData->bonusesData.AddGenerator(building, value, endTime);
    }
    int Get(BuildingType building) const { return UserData->bonusesData.GetGeneratorsCount(building); }
    /// All that wait there become the player's.
    void PickUpBonuses(BuildingType building);

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<BuildAchievementsController> Achievements{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

/// What a building's generator makes. A building without a bonus is an error.
namespace BonusSpriteGetter {
BonusType BonusOf(BuildingType building);
std::string GetSpriteName(BuildingType building);
std::shared_ptr<const struct Sprite> Get(BuildingType building);
} // namespace BonusSpriteGetter

} // namespace Tallow
