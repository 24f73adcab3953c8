#pragma once
#include "data/BuildingType.h"

namespace Tallow {

/// A building was unlocked (level 0), or is about to rise to that stage before the player's eyes.
struct BuildingBuildEvent {
    Tallow::BuildingType BuildingType;
    int Level;
};

/// A building was set to that stage without a show.
struct BuildingSilentBuildEvent {
    Tallow::BuildingType BuildingType;
    int Level;
};

/// A building's show begins, or has finished.
struct BuildingViewUpdateEvent {
    Tallow::BuildingType BuildingType;
    bool Finished;
};

/// A building is under construction at this visit.
struct BuildingInProgressEvent {
    Tallow::BuildingType BuildingType;
};

} // namespace Tallow
