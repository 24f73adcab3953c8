#include "match3/board/TemplatePaths.h"

#include "data/config/DataHolder.h"
#include "match3/session/AppModel.h"

namespace Tallow {
namespace {

/// The names that the building, or else the level, puts in place of the usual ones.
template <class Type>
const OrderedMap<Type, std::string>* FindReplaced(const ReplacerData<Type>& replacers) {
    auto* ofBuilding = replacers.Buildings.TryGet(EnumName(AppModel::ObjectsType));
    return ofBuilding ? ofBuilding : replacers.Levels.TryGet(AppModel::Level);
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

std::string ResourcePaths::PathOf(SlotType type) {
    auto replacers = DataHolder::Instance().TryGetData<ReplacerData<SlotType>>();
    auto* replaced = replacers ? FindReplaced(*replacers) : nullptr;
    const std::string* name = replaced ? replaced->TryGet(type) : nullptr;
    return "Match3/Slots/" + FolderOf(type) + (name ? *name : EnumName(type));
}

std::string ResourcePaths::PathOf(CellType type) {
    auto cells = DataHolder::Instance().TryGetData<CellViewReplacerData>();
    if (!cells) throw NotFoundError("There are no templates for cells");
    auto* replaced = FindReplaced(cells->Replacers);
    const std::string* name = replaced ? replaced->TryGet(type) : nullptr;
    return "Match3/Cells/" + (name ? *name : cells->Default.at(type));
}

} // namespace Tallow
