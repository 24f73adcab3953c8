/*
 * Resolves a building type to its view and sends the view's camera position to the town's camera
 * controller. The constructor fills both dependencies, so a new object can be used at once,
 * without a container handing it out.
 */
#pragma once
#include "data/town/BuildingsContainer.h"
#include "framework/container/DIContainerShell.h"
#include "town/map/camera/CameraMovementController.h"

namespace Tallow {

/// Lets the camera look at a building.
class MoveToBuildingCommand : public IDependent {
public:
    MoveToBuildingCommand() { DIContainerShell::BuildUp(*this); }

    Task<MovementResult> MoveTo(BuildingType type, CameraZoom zoom, CameraSpeed speed, bool threshold) {
        return Camera->MoveToAwaitable(Buildings->GetBuilding(type).CameraPosition(), zoom, speed, threshold);
    }

private:
    Dependency<CameraMovementController> Camera{this};
    Dependency<BuildingsContainer> Buildings{this};
};

} // namespace Tallow
