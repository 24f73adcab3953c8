/*
 * Folds the town's changes of several levels into one record and gives it as text. Append goes
 * through SetBuilding, so a later level of a building replaces the earlier one, while decorations,
 * workers, amulets and lockers simply pile up. The converter deals with the short array form of a
 * decoration.
 */
#include "data/story/SavedLevelData.h"

namespace Tallow {

std::optional<DecorationData> DecorationDataConverter::ReadJson(const JsonValue& json) {
    // Settles that there are exactly two elements before at(0) and at(1) are read.
    if (!json.is_array() || json.get_array().size() != 2) return {};
    DecorationData decoration;
    Tallow::ReadJson(json.at(0), decoration.BuildingType);
    Tallow::ReadJson(json.at(1), decoration.Index);
    return decoration;
}

JsonValue DecorationDataConverter::WriteJson(const DecorationData& decoration) {
    return JsonArray{Tallow::WriteJson(decoration.BuildingType), decoration.Index};
}

void SavedLevelData::SetBuilding(BuildingType type, int level) {
    // The entry is changed in place and so keeps its position; a type not met yet goes to the end.
    // With Home 0, setting Home to 2 leaves one entry, Home 2.
    for (BuildingSave& building : Buildings)
        if (building.Type == type) return void(building.Level = level);
    Buildings.push_back({type, level});
}

bool SavedLevelData::HasBuilding(BuildingType type) const {
    return std::any_of(Buildings.begin(), Buildings.end(),
                       [&](const auto& building) { return building.Type == type; });
}

void SavedLevelData::Append(const SavedLevelData& later) {
    for (const BuildingSave& building : later.Buildings) SetBuilding(building.Type, building.Level);
    // Replaced even by null: a later record without work in progress ends the earlier work.
    BuildingInProgress = later.BuildingInProgress;
    auto append = [](auto& mine, const auto& theirs) {
        mine.insert(mine.end(), theirs.begin(), theirs.end());
    };
    append(Decorations, later.Decorations);
    append(Workers, later.Workers);
    append(Amulets, later.Amulets);
    // Copies the pointers only, so a ToLevel filled in later shows in the merged record too.
    append(Lockers, later.Lockers);
}

std::string SavedLevelData::ToString() const {
    std::vector<std::string> parts;
    for (const BuildingSave& building : Buildings)
        parts.push_back(Format("{0} {1}", EnumName(building.Type), building.Level));
    for (const DecorationData& decoration : Decorations) parts.push_back(decoration.GetKey());
    for (const WorkerSave& worker : Workers) parts.push_back(EnumName(worker.ForBuilding) + " worker");
    for (const auto& amulet : Amulets) parts.push_back(EnumName(amulet.BuildingType) + " amulet");
    for (const auto& locker : Lockers)
        parts.push_back(Format("{0} opens at {1}", EnumName(locker->BuildingType), locker->ToLevel));
    if (const auto& work = BuildingInProgress)
        parts.push_back(
            Format("work on {0} from {1} to {2}", EnumName(work->Type), work->FromLevel, work->ToLevel));
    return Join(parts, ", ");
}

} // namespace Tallow
