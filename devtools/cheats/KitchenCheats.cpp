/*
 * Switches or resets the cooking event through the checkpoint synchronizer that the scene has
 * registered. The lookup is repeated at each call, and without a fitting one only an error is
 * logged.
 */
#include "devtools/cheats/Cheats.h"
#include "devtools/checkpoints/CookingEventCheckpointSynchronizer.h"
#include "devtools/checkpoints/MapCheckpointSynchronizer.h"

namespace Tallow::Cheats {

using Kitchen = CookingEventCheckpointSynchronizer;

static void InTheKitchen(void (Kitchen::*choose)()) {
    if (auto* kitchen = CheckpointSynchronizer<Kitchen>()) return (kitchen->*choose)();
    Log().Error("CookingEventCheckpointSynchronizer not found !!!");
}

void NextCookingEventPack() { InTheKitchen(&Kitchen::NextEvent); }
void PrevCookingEventPack() { InTheKitchen(&Kitchen::PrevEvent); }
void SetCurrentEvent() { InTheKitchen(&Kitchen::SetCurrentEvent); }

// Works with either synchronizer: the kitchen's is asked for first, then the town's, and the first
// one found does the whole reset.
void ResetCookingEvent() {
    if (auto* kitchen = CheckpointSynchronizer<Kitchen>()) return kitchen->Reset();
    if (auto* town = CheckpointSynchronizer<MapCheckpointSynchronizer>()) return town->ResetCookingEvent();
    Log().Error("CheckpointSynchronizer not found !!!");
}

} // namespace Tallow::Cheats
