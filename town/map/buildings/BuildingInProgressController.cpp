/*
 * Announces the building under construction, then fills its bar from the save's range of levels;
 * the announcement goes out even when the range is empty and the bar is left alone.
 */
#include "town/map/buildings/BuildingInProgressController.h"

#include "data/economy/SpecialRewardUtils.h"
#include "framework/events/EventsBus.h"
#include "match3/session/start/NewBuildingProgressView.h"
#include "town/map/buildings/BuildingEvents.h"

namespace Tallow {

BuildingInProgressController::BuildingInProgressController() : ProgressView(this) {}

void BuildingInProgressController::ShowProgress(const BuildingProgressSave& progress) {
    EventsBus::Publish(BuildingInProgressEvent{progress.Type});
    if (progress.ToLevel <= progress.FromLevel) return; // the story doesn't tell its end yet
    // From level 10 to 15 with the player at 12, the bar gets 2 and 4.
    ProgressView->Init(MapProgression->GetCurrentLevel() - progress.FromLevel,
                       progress.ToLevel - progress.FromLevel - 1,
                       SpecialRewardUtils::GetPresentsOnLevels(progress.FromLevel, progress.ToLevel));
}

} // namespace Tallow
