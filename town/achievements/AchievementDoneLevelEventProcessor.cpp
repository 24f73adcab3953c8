#include "town/achievements/AchievementDoneLevelEventProcessor.h"

#include "town/achievements/AchievementDoneWindow.h"
#include "town/map/camera/MoveToBuildingCommand.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

Task<> AchievementDoneLevelEventProcessor::ExecuteView() {
    const int id = data.AchievementId;
    const auto* unwatched = Unwatched->UnwatchedCurrentSessionAchievements.TryGet(id);
    if (!unwatched || unwatched->Appeared) co_return;
    constexpr int Windows = 2, PerhapsAResult = 1;
    if (!Visit->HasRoom(Windows + PerhapsAResult)) co_return; // its award waits at home

    Analytics->LogAchievementClaimEvent(id, "popup(auto)");
    co_await OpenWindowCommand->ExecuteAndWaitClosed<AchievementsDoneWindowModel>({id});
    MoveToBuildingCommand camera;
    co_await camera.MoveTo(BuildingType::Home, CameraZoom::Middle, CameraSpeed::Medium, true);

    const Subscription claims = EventsBus::Listen<AwardGivingEvent>(
        [this, id] { Analytics->LogAchievementsOpenEvent("receive", id); });
    const Subscription refusals =
        EventsBus::Listen<AwardCloseEvent>([this, id] { Analytics->LogAchievementsOpenEvent("close", id); });
    co_await OpenWindowCommand->ExecuteAndWaitClosed<HomeWindowModel>(id);
    co_await WhileSceneLasts(
        [this] { return !List->IsClaiming() && WindowsController::Current()->IsIdle(); });
}

} // namespace Tallow
