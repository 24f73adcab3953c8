/*
 * Answers whether a tester has switched off a group that holds the given level event, from
 * switches kept in memory and lists read from a settings file.
 */
#include "town/events/LevelEventsCheat.h"

#include "framework/core/DebugBuild.h"
#include "platform/core/FromAsset.h"

namespace Tallow {

LevelEventsCheat::LevelEventsCheat()
    : _settings(FromAsset<SkippedLevelEventsSettings>("Settings/SkippedLevelEventsSettings.json")) {}

bool LevelEventsCheat::ContainsDisabledGroup(LevelEventType type) {
    using enum LevelEventType;
    // These three types are let through before the groups are looked at, even if a list names
    // them.
    if (!DebugBuild::IsOn() || type == UnlockInterface || type == ActivateDailyBonus || type == OpenAmulet)
        return false;
    const LevelEventsCheat& cheat = *Instance();
    return (cheat.IsDefaultGroupSkipped &&
            std::ranges::count(cheat._settings.DefaultLevelEventsGroup, type)) ||
           (cheat.IsCustomGroupSkipped && std::ranges::count(cheat._settings.CustomLevelEventsGroup, type));
}

} // namespace Tallow
