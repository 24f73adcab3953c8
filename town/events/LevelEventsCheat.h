#pragma once
#include "data/config/settings/SkippedLevelEventsSettings.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Lets a tester skip two groups of level events, until the game is quit. The town has what they leave
/// behind, without their shows.
class LevelEventsCheat : public NSSingleton<LevelEventsCheat> {
public:
    LevelEventsCheat();

    /// Never for players, nor for an event without which they can't go on.
    static bool ContainsDisabledGroup(LevelEventType type);

    bool IsDefaultGroupSkipped = false, IsCustomGroupSkipped = false;

private:
    const SkippedLevelEventsSettings _settings;
};

} // namespace Tallow
