/*
 * Answers taps on a building with a window, a sound or a tooltip, and returns whether the tap was
 * taken. The tooltip actions remember the view they showed and leave further taps alone while it
 * is active. The text for a building depends on its level, its highest level and the level planned
 * for it; where no text fits, the answer falls back to the ruin's line.
 */
#include "town/map/buildings/SelectActions.h"

#include "framework/localization/LocalizationContainer.h"
#include "town/map/tooltips/TownTooltips.h"

namespace Tallow {

bool TryOpenHomeWindowAction::Run(const BuildingData& building, glm::vec2) {
    // Played before the tap is decided on, so it sounds even when this returns false. The home
    // counts as built at level 0 too.
    if (building.Type == BuildingType::Home || building.Level > 0) Sounds->PlayBackground(building.Type);
    if (building.Type != BuildingType::Home || Achievements->IsClaiming()) return false;
    OpenWindowCommand->Execute<HomeWindowModel>(-1);
    return true;
}

bool ZeroStageTooltipAction::Run(const BuildingData& building, glm::vec2 mousePosition) {
    if (building.Level != 0 || IsShowing()) return false;
    const glm::vec2 place = Cameras->WorldUICamera().ScreenToWorld({mousePosition, 0});
    _tooltip = Tooltips->Show(ZeroStageTooltip{place, building.Type}, TooltipRoot::World);
    return true;
}

bool TryShowCustomTextOnBuilding::Run(const BuildingData& building, glm::vec2 mousePosition) {
    if (building.Type == BuildingType::Home || IsShowing()) return false;
    const int toLevel = Saves->GetToLevel(Progression->GetCurrentLevel(), building.Type);
    const char* key = TextKey(building, toLevel);
    // The base action makes its own check of the level: a ruin gets its line, and a tap on a built
    // one is left untaken.
    if (!key) return ZeroStageTooltipAction::Run(building, mousePosition);

    const glm::vec2 place = Cameras->WorldUICamera().ScreenToWorld({mousePosition, 0});
    const std::string title = LocalizationExtensions::Localize(EnumName(building.Type) + "_title_key");
    _tooltip = Tooltips->Show(
        BuildingStageTooltip{place, Format(LocalizationExtensions::Localize(key), toLevel, title)},
        TooltipRoot::World);
    return true;
}

// The order of the cases matters. At level 3 of 3 a building is fully upgraded, even with a plan
// of 0. At level 1 of 3 it is promised an upgrade for a plan of 2, and a later one for 0. At level
// 0 a plan of 1 promises the unlocking, and 0 gives no key.
const char* TryShowCustomTextOnBuilding::TextKey(const BuildingData& building, int toLevel) const {
    const auto inProgress = Saves->GetFromLevel(Progression->GetCurrentLevel());
    if (toLevel > 0 && inProgress && inProgress->Type == building.Type) return "build_container_type";
    const int maxLevel = Saves->GetMaxLevel(building.Type);
    if (building.Level > 0 && building.Level == maxLevel) return "fully_upgraded_container_type";
    if (toLevel == 0) // a support building has no time of work to name
        return building.Level > 0 && building.Level < maxLevel ? "upgrade_later_container_type" : nullptr;
    return building.Level > 0 ? "upgrade_container_type" : "unlock_container_type";
}

} // namespace Tallow
