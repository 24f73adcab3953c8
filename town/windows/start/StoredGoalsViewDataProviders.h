#pragma once

#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/LevelProvider.h"
#include "match3/session/hud/GoalsViewDataProvider.h"

/// The goals of a level that has not begun, as they stand when the provider is made.
namespace Tallow {

/// The town's next level.
class MapGoalsViewDataProvider : public BaseGoalsViewDataProvider {
public:
    void OnInjected() override {
        SetBuildingType(LevelInfo->Info().BuildingType);
        Init(Levels->GoalsOf({LevelInfo->Info().Level}));
    }

private:
    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
    Dependency<ILevelProvider> Levels{this};
};

/// The kitchen's.
class CookingEventGoalsViewDataProvider : public BaseGoalsViewDataProvider {
public:
    void OnInjected() override {
        SetBuildingType(BuildingType::Kitchen);
        Init(Levels->GoalsOf({CookingEvent->CurrentLevel(), GameScope::CookingEvent}));
    }

private:
    Dependency<CookingEventProvider> CookingEvent{this};
    Dependency<ILevelProvider> Levels{this};
};

} // namespace Tallow
