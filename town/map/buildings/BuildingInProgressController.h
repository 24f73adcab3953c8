#pragma once
#include "data/story/SavedLevelData.h"
#include "framework/events/EventsBus.h"
#include "town/map/buildings/BuildingEvents.h"

namespace Tallow {

/// Shows that a building is under construction over a stretch of levels.
class BuildingInProgressController {
public:
    void ShowProgress(const BuildingProgressSave& progress) {
        EventsBus::Publish(BuildingInProgressEvent{progress.Type});
    }
};

} // namespace Tallow
