#pragma once
#include "data/config/DialogueData.h"
#include "data/economy/PaymentConfig.h"

/// Configuration of the town: its buildings, days and decorations, one record a pack.
namespace Tallow {

struct ObjectData {
    BuildingType Name = BuildingType::None;
    bool Unlocked = false; // from the start
    int Level = 0;
    BuildingType SupportFor = BuildingType::None;
};
BOOST_DESCRIBE_STRUCT(ObjectData, (), (Name, Unlocked, Level, SupportFor))

/// The town's buildings as a new player finds them, each once.
struct ObjectsData {
    std::vector<ObjectData> data;
};
BOOST_DESCRIBE_STRUCT(ObjectsData, (), (data))

struct AwardData {
    ContentType Type = ContentType::Gold;
    int Count = 0, Id = 0, Duration = 0;
};
BOOST_DESCRIBE_STRUCT(AwardData, (), (Type, Count, Id, Duration))

/// The level at which a new day begins, and what the player gets for it.
struct DayData {
    int Level = 0;
    std::vector<AwardData> Award;
};
BOOST_DESCRIBE_STRUCT(DayData, (), (Level, Award))

/// The days after the first, in ascending order. They also tell in which folder a level lies.
struct DaysData {
    std::vector<DayData> data;
};
BOOST_DESCRIBE_STRUCT(DaysData, (), (data))

/// By home level: the day on which it ends. Ascending.
struct HomeData {
    std::vector<int> data;
};
BOOST_DESCRIBE_STRUCT(HomeData, (), (data))

/// How the camera looks at something that is upgraded.
struct UpgradeSettings {
    std::string zoomMagnitude;
    float zoomTime = 0; // seconds; 0 leaves it to the camera
};
BOOST_DESCRIBE_STRUCT(UpgradeSettings, (), (zoomMagnitude, zoomTime))

struct HomeUpgradeData {
    OrderedMap<int, UpgradeSettings> home, decorations; // by home level, by decoration index
};
BOOST_DESCRIBE_STRUCT(HomeUpgradeData, (), (home, decorations))

struct Skin {
    int Price = 0, Type = 0;
};
BOOST_DESCRIBE_STRUCT(Skin, (), (Price, Type))

/// The skins that a decoration can wear, and the level at which it stands.
struct DecorSkinData {
    OrderedMap<int, Skin> Skins;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(DecorSkinData, (), (Skins, Level))

/// By the decoration's key, like "gardenbed_decoration_2".
using DecorSkinsConfig = OrderedMap<std::string, DecorSkinData>;

/// What the girl says when an area is fenced off, by its building.
struct LockersDialoguesData {
    OrderedMap<BuildingType, std::string> ShowLockerDialogues;
};
BOOST_DESCRIBE_STRUCT(LockersDialoguesData, (), (ShowLockerDialogues))

/// What the girl says on a new morning: where she stands, then at home.
struct NewDayDialogues {
    std::vector<DialogueData> DialoguesOnPlace, DialoguesNearHome;
};
BOOST_DESCRIBE_STRUCT(NewDayDialogues, (), (DialoguesOnPlace, DialoguesNearHome))

/// From the second day on.
struct NewDayDialoguesData {
    std::vector<NewDayDialogues> Datas;
};
BOOST_DESCRIBE_STRUCT(NewDayDialoguesData, (), (Datas))

/// The keys of tooltip texts: by the tooltip's class, then by what it stands on.
using TooltipKeysConfig = OrderedMap<std::string, OrderedMap<std::string, std::string>>;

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
