/*
 * Chooses one template for each road by how far its list of building requirements is met, and puts
 * it under the town's root. The stage is worked out once, at the start, so a building raised later
 * changes no road until the next start.
 */
#include "town/map/roads/RoadsSwitchingController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(RoadObject);

int RoadsSwitchingController::StageOf(std::span<const BuildingDependency> requirements,
                                      const BuildingsContainer& buildings) {
    // Counting stops at the first gap, whatever is met behind it. If the first two are met and the
    // third isn't, the index is 2 and the stage 1. If all five are met the search ends at 5, which
    // gives stage 4.
    const auto unmet = std::ranges::find_if(requirements, [&](const BuildingDependency& requirement) {
        return buildings.GetBuildingLevel(requirement.BuildingType) < requirement.Level;
    });
    return int(unmet - requirements.begin()) - 1;
}

const std::vector<RoadsSwitchingController::Road>& RoadsSwitchingController::Roads() {
    using enum BuildingType;
    // The place in a list is the number in the template's name, so a requirement put in between
    // shifts all later stages.
    static const std::vector<Road> roads{
        {"gardenbed", {{Gardenbed, 0}, {Well, 1}, {Livestock, 1}, {Mill, 1}, {Bridge, 1}}},
        {"poultryyard", {{PoultryYard, 1}, {Barn, 1}, {Gardenbed, 3}, {PoultryYard, 3}, {Gardenbed, 4}}},
        {"fruitgarden", {{Bridge, 1}, {Fruitgarden, 2}, {Fruitstock, 1}, {Fruitstock, 2}, {Apiary, 1}}}};
    return roads;
}

std::string RoadsSwitchingController::TemplateOf(const std::string& road, int stage) {
    return Format("Map/Roads/road_{0}_{1}", road, stage);
}

void RoadsSwitchingController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void RoadsSwitchingController::OnStart() {
    for (const auto& [name, requirements] : Roads()) {
        const int stage = StageOf(requirements, *Buildings);
        if (stage < 0) continue;
        const std::string path = TemplateOf(name, stage);
        // Guarded one by one, so a road that fails doesn't keep the others away.
        Guarded(path,
                [&] { EngineExtensions::InstantiateSavePosition<RoadObject>(&Roots->GetRoot(), path); });
    }
}

} // namespace Tallow
