/*
 * Takes the player from the news of a reached stage to the place where its award is claimed: first
 * the announcement, then a camera move to the home, then the home window opened for that
 * achievement. The stage is marked as announced between the two windows, and the event lasts until
 * any claim has finished.
 */
#include "town/achievements/AchievementDoneLevelEventProcessor.h"

#include "town/achievements/AchievementDoneWindow.h"
#include "town/map/camera/MoveToBuildingCommand.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

Task<> AchievementDoneLevelEventProcessor::ExecuteView() {
    const int id = data.AchievementId;
    constexpr int Windows = 2;
    // The stage may have been claimed since it was queued. Room is asked for both windows at once,
    // so that the announcement is not left without the home window it leads to.
    if (!Progress->IsUnannounced(id) || !Visit->HasRoom(Windows)) co_return;

    Analytics->LogAchievementClaimEvent(id, "popup(auto)");
    co_await OpenWindowCommand->ExecuteAndWaitClosed<AchievementsDoneWindowModel>({id});
    Progress->OnAnnounced(id);
    UserData->SaveData(UserDataContainer::OnlyChanged);
    MoveToBuildingCommand camera;
    co_await camera.MoveTo(BuildingType::Home, CameraZoom::Middle, CameraSpeed::Medium, true);

    // Both subscriptions live to the end of this coroutine, so an award's outcome is logged even
    // after the home window has closed.
    const Subscription claims = EventsBus::Listen<AwardGivingEvent>(
        [this, id] { Analytics->LogAchievementsOpenEvent("receive", id); });
    const Subscription refusals =
        EventsBus::Listen<AwardCloseEvent>([this, id] { Analytics->LogAchievementsOpenEvent("close", id); });
    co_await OpenWindowCommand->ExecuteAndWaitClosed<HomeWindowModel>(id);
    co_await WhileSceneLasts(
        [this] { return !List->IsClaiming() && WindowsController::Current()->IsIdle(); });
}

} // namespace Tallow
