#pragma once
#include "toolkit/input/BasicInputGesters.h"
#include "town/map/buildings/BuildingLevelViews.h"
#include "town/map/buildings/BuildingSoundPlayer.h"

namespace Tallow {

/// The show of a building that rises: the camera flies there, the old stage gives way to the new one, and
/// fireworks go off. The finger is off meanwhile, but a tap ends the look at the fireworks.
class DelayBuilderActivity : public IDependent {
public:
    /// From one timeline stage to the next it ends early: the timeline finishes the show.
    Task<> ExecuteAsync(BuildingType type, IBuildingView& building, CameraZoom zoom, float zoomTime);

private:
    struct Show;
    Task<> Play(std::shared_ptr<Show> show, CameraZoom zoom, float zoomTime);
    Task<> Unlock(Show& show);
    Task<> ShaderUpgrade(Show& show, BaseBuildingLevelView& old, float zoomTime);
    Task<> FireworksOnBuilding(glm::vec3 position, float zoomTime);
    void TimelineUpgrade(std::shared_ptr<Show> show, TimelineBuildingLevelView& old);
    Task<> PlaySounds(BuildingType type);

    Dependency<CameraMovementController> Camera{this};
    Dependency<Tallow::InputSystem> InputSystem{this};
    Dependency<IBasicInputGesters> Gestures{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingLevelViewFactory> Stages{this};
    Dependency<BuildingSoundPlayer> Sounds{this};
    TaskScope _sounds;
};

} // namespace Tallow
