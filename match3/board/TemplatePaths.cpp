/*
 * Builds the path of the template for a chip or cell. PathOf puts the root and, for chips, a
 * folder before what NameOf finds, and passes the current building on. NameOf looks in one table
 * of replaced names, the building's or else the level's, and falls back to the usual name.
 */
#include "match3/board/TemplatePaths.h"

#include "data/config/DataHolder.h"
#include "match3/session/AppModel.h"

namespace Tallow {
namespace {

/// The names that the building, or else the level, puts in place of the usual ones.
template <class Type>
const OrderedMap<Type, std::string>* FindReplaced(const ReplacerData<Type>& replacers, BuildingType building) {
    auto* ofBuilding = replacers.Buildings.TryGet(EnumName(building));
    // One table is chosen, and the two aren't merged: a type that the building's table lacks isn't
    // sought in the level's.
    return ofBuilding ? ofBuilding : replacers.Levels.TryGet(AppModel::Level);
}

std::string FolderOf(SlotType type) {
    switch (type) {
    case SlotType::Petard:
    case SlotType::Bomb:
    case SlotType::Dynamite:
    case SlotType::Barrel: return "Cross/";
    case SlotType::Egg: return "Items/";
    // Other chips lie directly under "Match3/Slots/".
    default: return "";
    }
}

} // namespace

std::string ResourcePaths::PathOf(SlotType type) {
    return "Match3/Slots/" + FolderOf(type) + NameOf(type, AppModel::ObjectsType);
}

std::string ResourcePaths::PathOf(CellType type) { return "Match3/Cells/" + NameOf(type, AppModel::ObjectsType); }

std::string ResourcePaths::NameOf(SlotType type, BuildingType building) {
    auto replacers = DataHolder::Instance().TryGetData<ReplacerData<SlotType>>();
    auto* replaced = replacers ? FindReplaced(*replacers, building) : nullptr;
    // Null for want of the data, of a table or of the type; each leads to the enum's name.
    const std::string* name = replaced ? replaced->TryGet(type) : nullptr;
    return name ? *name : EnumName(type);
}

std::string ResourcePaths::NameOf(CellType type, BuildingType building) {
    auto cells = DataHolder::Instance().TryGetData<CellViewReplacerData>();
    // Unlike chips, cells take their usual names from this data too, so nothing can be answered
    // without it.
    if (!cells) throw NotFoundError("There are no templates for cells");
    auto* replaced = FindReplaced(cells->Replacers, building);
    const std::string* name = replaced ? replaced->TryGet(type) : nullptr;
    // Throws for a type without a usual name.
    return name ? *name : cells->Default.at(type);
}

} // namespace Tallow
