/*
 * Offers each tap to a list of actions in turn and stops at the first whose Run returns true. Taps
 * before LevelEventsDoneEvent are dropped.
 */
#include "town/map/buildings/BuildingSelecter.h"

#include "framework/container/DIContainerShell.h"
#include "town/workers/WorkersOnTheMap.h"

namespace Tallow {

void BuildingSelecter::OnInjected() {
    // The order is the priority: the custom text gets only taps that both windows have declined.
    _selectActions.push_back(std::make_unique<TryOpenSupportWorkerWindow>());
    _selectActions.push_back(std::make_unique<TryOpenHomeWindowAction>());
    _selectActions.push_back(std::make_unique<TryShowCustomTextOnBuilding>());
    // Made by hand and not by the container, the actions need their dependencies filled in before
    // the first tap.
    for (const auto& action : _selectActions) DIContainerShell::BuildUp(*action);
    _levelEvents = EventsBus::Listen<LevelEventsDoneEvent>([this] { _isActive = true; });
}

void BuildingSelecter::OnBuildingClicked(BuildingType type, glm::vec2 mousePosition) {
    if (!_isActive) return;
    const auto building = Buildings->GetBuildingData(type);
    for (const auto& action : _selectActions)
        if (action->Run(*building, mousePosition)) return;
}

} // namespace Tallow
