#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/Match3Progression.h"
#include "town/map/buildings/DelayBuilderActivity.h"

namespace Tallow {

/// Makes a building look as its data say, at once or with a show. It never changes the building's level.
class BuildingBuilder : public IDependent {
public:
    /// Opens it in the data, and for the later visits of this run.
    void UnlockBuilding(BuildingType type);
    void SilentUpdateBuildingView(BuildingType type);
    /// The show. Whatever goes wrong in it is reported, and the new stage stands all the same.
    Task<> UpdateBuildingViewAwaitable(BuildingType type, CameraZoom zoom, float zoomTime);
    /// The same between two `BuildingViewUpdateEvent`s; the callback comes before the second.
    Task<> UpdateBuildingViewAsync(BuildingType type, Delegate<void()> callback, CameraZoom zoom,
                                   float zoomTime);

private:
    IBuildingView& ViewOf(BuildingType type);

    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingsSaver> Saver{this};
    Dependency<BuildingLevelViewFactory> Stages{this};
    Dependency<BuildingsRoot> Roots{this};
    Dependency<DelayBuilderActivity> Activity{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
};

} // namespace Tallow
