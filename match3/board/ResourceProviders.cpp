/*
 * Turns the type of a chip or cell into the path of its template. GetPath joins a fixed root, for
 * chips a folder, and a name; the name comes from the replacer tables, which are asked with the
 * current building and level, or else is the usual one.
 */
#include "match3/board/ResourceProviders.h"

#include "data/config/DataHolder.h"
#include "data/progress/AppModel.h"

namespace Tallow {
namespace {

/// The name that the building, or else the level, puts in place of the usual one; or none.
template <class Type>
const std::string* FindReplaced(const ReplacerData<Type>& replacers, Type type, BuildingType building) {
    // The building's table wins as a whole: if it exists but lacks the type, the level's isn't
    // asked and the usual name stands. The level's table is also passed over while ObjectsType is
    // Kitchen.
    auto* names = replacers.Buildings.TryGet(EnumName(building));
    if (!names && AppModel::ObjectsType != BuildingType::Kitchen)
        names = replacers.Levels.TryGet(AppModel::Level);
    return names ? names->TryGet(type) : nullptr;
}

std::string FolderOf(SlotType type) {
    switch (type) {
    case SlotType::Petard:
    case SlotType::Bomb:
    case SlotType::Dynamite:
    case SlotType::Barrel: return "Cross/";
    case SlotType::Egg: return "Items/";
    default: return "";
    }
}

} // namespace

std::string Match3ReplacerResourceProvider::GetSlotPath(SlotType type, BuildingType building) {
    // These tables are optional; without them a chip is named after its enum value.
    auto replacers = DataHolder::Instance().TryGetData<ReplacerData<SlotType>>();
    const std::string* name = replacers ? FindReplaced(*replacers, type, building) : nullptr;
    return name ? *name : EnumName(type);
}

std::string Match3ReplacerResourceProvider::GetCellPath(CellType type, BuildingType building) {
    auto cells = DataHolder::Instance().TryGetData<CellViewReplacerData>();
    if (!cells) throw NotFoundError("There are no templates for cells");
    const std::string* name = FindReplaced(cells->Replacers, type, building);
    // The usual name must be in the table, since at() throws for a type that isn't there.
    return name ? *name : cells->Default.at(type);
}

std::string SlotResourceProvider::GetPath(SlotType type) {
    return "Match3/Slots/" + FolderOf(type) +
           Match3ReplacerResourceProvider::GetSlotPath(type, AppModel::ObjectsType);
}

std::string CellResourceProvider::GetPath(CellType type) {
    return "Match3/Cells/" + Match3ReplacerResourceProvider::GetCellPath(type, AppModel::ObjectsType);
}

} // namespace Tallow
