/*
 * On start it goes through three package types in a fixed order, marks the first that is newly
 * unlocked and puts its announcement into the queue.
 */
#include "town/boosters/LockedBoostersController.h"

#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

void LockedBoostersController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void LockedBoostersController::OnStart() {
    for (PackageType type : {PackageType::TwoBombs, PackageType::Rainbow, PackageType::RainbowAndDynamite}) {
        if (!Boosters->UnlockingOnThisLevelForTheFirstTime(type)) continue;
        Boosters->OnBoosterUnlocked(type);
        // The type travels as its number in text, which UnlockedBoosterLevelEventProcessor turns
        // back into a PackageType.
        const LevelEventData announcement{.Type = LevelEventType::UnlockedBooster,
                                          .Data = std::to_string(int(type)),
                                          .SortingLayer = SortableQueueLayers::LevelIntro};
        // Returning here leaves further new types unmarked, so a later start can still find them.
        return EventsBus::Publish(InsertIntoQueueEvent{0, announcement});
    }
}

} // namespace Tallow
