/*
 * Turns the goals that the engine reports into entries with icons for the goal panel. Init
 * replaces the whole list, and finds each sprite by a name made from the goal's mode and id.
 */
#include "match3/session/GoalViewData.h"

#include "data/config/BoardConfigs.h"
#include "data/config/DataHolder.h"
#include "match3/session/AppModel.h"

namespace Tallow {

using QuillEngine::GameMode;
using QuillEngine::GoalData;

static std::string GetSpriteName(const GoalData& goal, const BuildingViewData& building) {
    switch (goal.GameMode) {
    case GameMode::CollectColor: {
        // Only color goals depend on the building. A color it has no view for gives an empty name,
        // not an error.
        const std::string* name = building.Views.TryGet(SlotColor(goal.Id));
        return name ? *name : "";
    }
    case GameMode::CollectCell:
    case GameMode::CollectHoney: return Format("cell_{0}", goal.Id);
    case GameMode::CollectItem: return Format("item_{0}", goal.Id);
    case GameMode::CollectSlot: return Format("slot_{0}", goal.Id);
    case GameMode::FillField: return Format("fill_{0}", goal.Id);
    case GameMode::PickApples: return Format("pick_{0}", goal.Id);
    case GameMode::CollectRoses: return "rose";
    }
    throw ArgumentError("mode");
}

void Match3GoalsViewDataProvider::Init(const std::vector<GoalData>& goals) {
    _data.clear();
    // Without data for the building a default one is used, and goals of the other modes still get
    // their names, such as "item_3" for item 3.
    auto building = DataHolder::Instance().TryGetData<BuildingViewData>(AppModel::ObjectsType);
    for (const GoalData& goal : goals)
        _data.push_back({goal.GameMode, goal.Id, FindSprite(GetSpriteName(goal, building ? *building : BuildingViewData())),
                         goal.Count});
}

} // namespace Tallow
