/*
 * Queues a level event for each achievement whose stage has not been announced, once the count of
 * days is up to date. The window itself comes later, when `AchievementDoneLevelEventProcessor`
 * takes the event from the queue and checks the stage again.
 */
#include "town/achievements/AchievementsController.h"

#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"

namespace Tallow {

void AchievementsController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void AchievementsController::OnStart() {
    // Comes before the loop, so that a stage reached through the day count can be announced in
    // this same visit.
    Achievements->CountDays();
    for (const AchievementData& achievement : Definitions->Achievements())
        if (Progress->IsUnannounced(achievement.Id)) AddAchievementNotificationEvent(achievement);
}

void AchievementsController::AddAchievementNotificationEvent(const AchievementData& achievement) {
    // The largest index asks for a place behind the events already queued.
    EventsBus::Publish(InsertIntoQueueEvent{.Index = std::numeric_limits<int>::max(),
                                            .EventData = {.Type = LevelEventType::AchievementDone,
                                                          .Data = achievement.Title,
                                                          .ImageName = achievement.IconTemplate,
                                                          .SortingLayer = SortableQueueLayers::Empty,
                                                          .AchievementId = achievement.Id}});
}

} // namespace Tallow
