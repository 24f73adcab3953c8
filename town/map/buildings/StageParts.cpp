/*
 * Registers the small components of a stage, logs presses, and hides an obstacle when construction
 * of its building is announced.
 */
#include "town/map/buildings/StageParts.h"

#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(DecorationRoot);
REGISTER_COMPONENT(BuildingInteractor);
REGISTER_COMPONENT(BuildingAnimationObstacle);

void BuildingInteractor::OnPointerDown(const PointerEvent&) { Log().Debug("On pointer down"); }

void BuildingAnimationObstacle::OnCreated() {
    _progress = EventsBus::Listen<BuildingInProgressEvent>([this](const BuildingInProgressEvent& event) {
        _progress.End();
        // The type is compared when the event comes, so `InitBuildingType` may follow `OnCreated`,
        // but has to come before the event.
        if (event.BuildingType == _buildingType) Object().SetActive(false);
    });
}

} // namespace Tallow
