/*
 * Turns the engine's goals into entries with sprites for panels and windows. The building set
 * beforehand decides the pictures: its view config names the colours, and its type picks the paths
 * of cells and slots. Each goal's mode and id lead to a sprite name, which is then looked up.
 */
#include "match3/session/hud/GoalsViewDataProvider.h"

#include "data/config/DataHolder.h"
#include "match3/board/ResourceProviders.h"
#include "match3/board/slots/SlotsReplacer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

using namespace Match3ReplacerResourceProvider;
using QuillEngine::GameMode;
using QuillEngine::GoalData;

/// A template that is named after a type has that type's icon; any other has an icon of its own name.
template <class Type>
std::string IconOf(const std::string& name, std::string_view pattern) {
    // A type whose number is 7 turns the pattern "cell_{0}" into "cell_7".
    auto named = EnumFrom<Type>(name);
    return named ? Format(pattern, int(*named)) : name;
}

} // namespace

void BaseGoalsViewDataProvider::SetBuildingType(BuildingType building) {
    _buildingType = building;
    auto stored = DataHolder::Instance().TryGetData<BuildingViewData>(building);
    if (!stored)
        return QLog::LoggerOf<"BaseGoalsViewDataProvider">().Error(
            Format("Cant load config for {0}", EnumName(building)));
    // A copy, so that the replacements for the building's level don't alter the stored config.
    BuildingViewData looks = *stored;
    SlotsReplacer::Apply(looks, BuildingsContainer->GetBuildingLevel(building));
    _views = std::move(looks.Views);
}

void BaseGoalsViewDataProvider::Init(const std::vector<GoalData>& goals) {
    // Starts over, so a second Init replaces the goals instead of adding to them.
    _data.clear();
    for (const GoalData& goal : goals)
        _data.push_back(
            {goal.GameMode, goal.Id, FindSprite(GetSpriteName(goal)), goal.Count, goal.IsGrowing});
}

std::string BaseGoalsViewDataProvider::GetSpriteName(const GoalData& goal) const {
    switch (goal.GameMode) {
    case GameMode::CollectColor: {
        const std::string* name = _views.TryGet(SlotColor(goal.Id));
        return name ? *name : "";
    }
    case GameMode::CollectCell:
    case GameMode::CollectHoney:
        return IconOf<CellType>(GetCellPath(CellType(goal.Id), _buildingType), "cell_{0}");
    case GameMode::CollectItem: return Format("item_{0}", goal.Id);
    case GameMode::CollectSlot:
        return IconOf<SlotType>(GetSlotPath(SlotType(goal.Id), _buildingType), "slot_{0}");
    case GameMode::FillField: return Format("fill_{0}", goal.Id);
    case GameMode::PickApples: return Format("pick_{0}", goal.Id);
    case GameMode::CollectRoses: return "rose";
    }
    // Reached by a mode without a case above, so a new mode needs its case or Init throws.
    throw ArgumentError("mode");
}

void Match3GoalsViewDataProvider::Init(const std::vector<GoalData>& goals) {
    // Has to come first, since the sprite names are built from the building's type and views.
    SetBuildingType(M3GameDetails->FromBuilding());
    BaseGoalsViewDataProvider::Init(goals);
}

} // namespace Tallow
