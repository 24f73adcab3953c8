/*
 * Works out place and text for each kind of tooltip. Fixed lines are found through a config of
 * keys; the line of a closed area is built from its name and the level that opens it.
 */
#include "town/map/tooltips/TownTooltips.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TooltipKeysConfig.h"
#include "data/resources/IMapProgression.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"

namespace Tallow {
namespace {

template <class Model>
std::string TooltipText(const std::string& key) {
    // The outer key is the name of the tooltip's type, the inner one its building or number. A
    // missing entry makes at() throw.
    return LocalizationExtensions::Localize(
        DataHolder::Instance().TryGetData<TooltipKeysConfig>()->at(TypeName<Model>()).at(key));
}

} // namespace

TooltipData ZeroStageTooltip::Result() const {
    return {{Position, 0}, TooltipText<ZeroStageTooltip>(EnumName(BuildingType))};
}

TooltipData AreaTooltip::Result() const {
    return {{Position, 0}, TooltipText<AreaTooltip>(std::to_string(Index))};
}

TooltipData LockerAreaTooltip::Result() const {
    const int level = DIContainerShell::Container().Resolve<IMapProgression>()->GetCurrentLevel();
    // 0 stands for no known level and leaves the text empty; otherwise the level fills the
    // placeholder in the localized line.
    const int toLevel = BuildingSavesDataGetter().GetLockerToLevel(level, BuildingType);
    const std::string key = ToLower(Format("locker_area_{0}_tooltip_key", EnumName(BuildingType)));
    return {{Position, 0}, toLevel == 0 ? "" : Format(LocalizationExtensions::Localize(key), toLevel)};
}

} // namespace Tallow
