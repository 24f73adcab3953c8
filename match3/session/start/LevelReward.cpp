/*
 * Works out a level's reward by trying sources in order: work that covers the level, then a
 * decoration event on the level after it, then coins.
 */
#include "match3/session/start/LevelReward.h"

#include "data/story/FirstLevelEvent.h"

namespace Tallow {

static SpecialContainerType StepTowards(SpecialContainerType goal) {
    using enum SpecialContainerType;
    switch (goal) {
    case BuildingUpgrade: return BuildingUpgradeStep;
    case BuildingUnlock: return BuildingUnlockStep;
    case AreaUnlock: return AreaUnlockStep;
    // A kind without a step of its own gives None, though the building and step numbers are still
    // filled in.
    default: return None;
    }
}

LevelReward LevelRewardGetter::Get(int level) const {
    if (const auto work = Saves->GetFromLevel(level)) {
        // With work from level 10 to level 15, level 12 is step 12 - 10 + 1 = 3 of 15 - 10 = 5.
        return {.Type = StepTowards(Settings->GetTypeFromLevel(level)),
                .Building = work->Type,
                .Step = level - work->FromLevel + 1,
                .Steps = work->ToLevel - work->FromLevel,
                .Stage = Saves->GetStage(work->ToLevel, work->Type)};
    }
    if (const auto next = FirstLevelEvent<DecorationLevelEventData>(level + 1, LevelEventType::Decoration))
        return {.Type = SpecialContainerType::Decoration,
                .Building = next->BuildingType,
                .DecorationIndex = next->Index};
    return {.Type = SpecialContainerType::ExtraCoins};
}

} // namespace Tallow
