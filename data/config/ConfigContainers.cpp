/*
 * Fills three containers from the configs in DataHolder and answers lookups in them. Init copies a
 * config into its container, and the getters then read that copy, so Init has to run before they
 * can find configured values. Most lookups have an answer for a missing entry: a fallback folder,
 * a usual zoom or null.
 */
#include "data/config/ConfigContainers.h"

#include "data/config/DataHolder.h"
#include "framework/helpers/CommonExtensions.h"

namespace Tallow {
namespace {

// Without a config the container keeps the data it had.
template <class T>
void Take(T& data) {
    if (auto config = DataHolder::Instance().TryGetData<T>()) data = *config;
}

UpgradeSettings Find(const OrderedMap<int, UpgradeSettings>& settings, int key, const char* usualZoom) {
    const UpgradeSettings* found = settings.TryGet(key);
    return found ? *found : UpgradeSettings{usualZoom, 0};
}

} // namespace

void CookingEventLevelsContainer::Init() { Take(_levels); }
void HomeUpgradeDataContainer::Init() { Take(_upgrades); }
void DecorSkinsContainer::Init() { Take(_skins); }

// Both ends of a range are included, and the last match wins where ranges overlap. Level 7 in a
// range from 1 to 50 gives "cooking_event_00001_00050".
std::string CookingEventLevelsContainer::GetRange(int level) const {
    std::string folder = "uncategorized";
    for (const LevelsRange& range : _levels.Range)
        if (range.First <= level && level <= range.Last)
            folder = Format("cooking_event_{0:00000}_{1:00000}", range.First, range.Last);
    return folder;
}

LevelType CookingEventLevelsContainer::GetDifficulty(const std::string& key) const {
    return CommonExtensions::ToEnum<LevelType>(_levels.Difficulty.at(key));
}

UpgradeSettings HomeUpgradeDataContainer::GetHomeUpgradeData(int homeLevel) const {
    return Find(_upgrades.home, homeLevel, "450");
}
UpgradeSettings HomeUpgradeDataContainer::GetDecorationsData(int decorationIndex) const {
    return Find(_upgrades.decorations, decorationIndex, "370");
}

// The pointer leads into this container's own data, so it must not outlive the container or be
// kept across another Init.
const OrderedMap<int, Skin>*
DecorSkinsContainer::GetDecorSkinsByKey(const std::string& decorationName) const {
    const DecorSkinData* decoration = _skins.TryGet(decorationName);
    return decoration ? &decoration->Skins : nullptr;
}

} // namespace Tallow
