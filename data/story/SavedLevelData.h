#pragma once
#include "data/config/packs/HomeUpgradeData.h"
#include "data/story/LevelEditorData.h"

/// The town of a level. It isn't saved with the player: it follows from his level, through what the events of
/// the levels before did to the town.
namespace Tallow {

struct BuildingSave {
    BuildingType Type = BuildingType::None;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingSave, (), (Type, Level))

/// A building under construction from one level until another, where it stands.
struct BuildingProgressSave {
    BuildingType Type = BuildingType::None;
    int FromLevel = 0, ToLevel = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingProgressSave, (), (Type, FromLevel, ToLevel))

struct DecorationData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    int Index = 0;
    std::optional<Tallow::UpgradeSettings> UpgradeSettings; // of the home's decorations; not stored
    SerializedVector2 CameraPosition;

    /// "home_decoration_2"
    std::string GetKey() const {
        return ToLower(Format("{0}_decoration_{1}", EnumName(BuildingType), Index));
    }
};
BOOST_DESCRIBE_STRUCT(DecorationData, (), (BuildingType, Index, CameraPosition))

/// The short form of a decoration in packs: ["Home", 2].
namespace DecorationDataConverter {

/// None for anything else.
std::optional<DecorationData> ReadJson(const JsonValue& json);
JsonValue WriteJson(const DecorationData& decoration);

} // namespace DecorationDataConverter

struct WorkerSave {
    BuildingType ForBuilding = BuildingType::None;
    Tallow::WorkerType WorkerType = Tallow::WorkerType::Support;
};
BOOST_DESCRIBE_STRUCT(WorkerSave, (), (ForBuilding, WorkerType))

/// An area that is closed until a level; 0 while that isn't known.
struct LockerData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    int ToLevel = 0;
};
BOOST_DESCRIBE_STRUCT(LockerData, (), (BuildingType, ToLevel))

/// What changes in the town at one level. What is under construction or closed is shared: its end becomes
/// known only at a later level.
struct SavedLevelData {
    std::vector<BuildingSave> Buildings;
    std::shared_ptr<BuildingProgressSave> BuildingInProgress;
    std::vector<DecorationData> Decorations;
    std::vector<WorkerSave> Workers;
    std::vector<OpenAmuletLevelEventData> Amulets;
    std::vector<std::shared_ptr<LockerData>> Lockers;

    /// Takes over the changes of a later level.
    void Append(const SavedLevelData& later);
    void SetBuilding(BuildingType type, int level);
    bool HasBuilding(BuildingType type) const;
    /// "Home 0, Gardenbed 1, Gardenbed worker, work on Gardenbed from 6 to 8"
    std::string ToString() const;
};
BOOST_DESCRIBE_STRUCT(SavedLevelData, (),
                      (Buildings, BuildingInProgress, Decorations, Workers, Amulets, Lockers))

/// A file of `serialized_saves`.
struct SavesContainer {
    int Level = 0;
    Tallow::SavedLevelData SavedLevelData;
};
BOOST_DESCRIBE_STRUCT(SavesContainer, (), (Level, SavedLevelData))

/// The changes of all levels, by level, in ascending order.
using SavedLevelsConfig = OrderedMap<std::string, SavedLevelData>;

} // namespace Tallow
