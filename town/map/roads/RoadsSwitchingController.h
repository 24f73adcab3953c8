#pragma once
#include "data/town/BuildingsContainer.h"
#include "framework/controllers/BaseController.h"
#include "town/map/buildings/BuildingsRoot.h"

namespace Tallow {

/// Marks the template of a road.
class RoadObject : public Component {};

/// Lays the three roads, once a visit. Each grows a stage with each of its requirements, in their order.
class RoadsSwitchingController : public BaseController {
public:
    struct Road {
        std::string Name;
        std::vector<BuildingDependency> Requirements;
    };
    static const std::vector<Road>& Roads();
    static std::string TemplateOf(const std::string& road, int stage);
    /// The index of the last requirement before the first that isn't met; -1 for no road at all.
    static int StageOf(std::span<const BuildingDependency> requirements, const BuildingsContainer& buildings);

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingsRoot> Roots{this};
};

} // namespace Tallow
