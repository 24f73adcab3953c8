#pragma once
#include "data/BuildingType.h"
#include "engine/model/Enumerations.h"

#include <optional>

/// Which building's amulet brings which advantage into a level.
namespace Tallow::AdvantageTypeHandler {

BuildingType ToBuildingType(QuillEngine::AdvantageType advantage);
/// None for a building without an amulet.
std::optional<QuillEngine::AdvantageType> ToAdvantageType(BuildingType building);

} // namespace Tallow::AdvantageTypeHandler
