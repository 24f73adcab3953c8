#pragma once
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

struct LayerPositionOnBuilding {
    int layer = 0; // the drawing order
    int level = 0; // of the building
};
BOOST_DESCRIBE_STRUCT(LayerPositionOnBuilding, (), (layer, level))

struct LayerPositionOnLevels {
    BuildingType buildingType = BuildingType::None;
    std::vector<LayerPositionOnBuilding> layersOnBuilding, workingLayers, decorationLayers;
};
BOOST_DESCRIBE_STRUCT(LayerPositionOnLevels, (),
                      (buildingType, layersOnBuilding, workingLayers, decorationLayers))

/// In front of what a character is drawn at a building, while it works there, and at a decoration.
struct CharacterLayerPositionOnBuildings {
    std::vector<LayerPositionOnLevels> characterLayersPositions;
};
BOOST_DESCRIBE_STRUCT(CharacterLayerPositionOnBuildings, (), (characterLayersPositions))

} // namespace Tallow
