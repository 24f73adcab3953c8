/*
 * Adds to the common hire what a worker with a support building needs: an activation on first
 * opening, sounds, a window on a tap and a farewell. Init looks for a worker marked as opened in
 * the general data and passes him to ActivateOpenedWorker. When the timer ends, OnTimerExpired
 * closes his window, starts the remarks and runs SayFarewell. The walking kind adds a path, and
 * holds its animation back through CanStartAnimations, which BaseWorker asks in OnTimerStart.
 */
#include "town/workers/SupportWorker.h"

#include "data/progress/Match3Progression.h"
#include "data/town/BuildingsContainer.h"
#include "data/town/UnlockedHelpers.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/buildings/BuildingSoundPlayer.h"
#include "town/map/buildings/BuildingViews.h"
#include "town/workers/WorkersController.h"
#include "town/workers/views/WorkerViewsFactory.h"
#include "ui/windows/HelperWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

void SupportWorker::Init() {
    BaseWorker::Init();
    // This is asked after the base has taken up a stored hire, so a worker who is already active
    // isn't activated again.
    if (!Active() && UserData->generalData.OpenedSupportWorker() == int(workerInfo.ForBuilding))
        ActivateOpenedWorker();
}

void SupportWorker::ActivateOpenedWorker() {
    // The mark is cleared before he is activated, so that a later Init doesn't take him up once
    // more.
    UserData->generalData.SetOpenedSupportWorker(-1);
    ShowForTheFirstTime();
    // The garden's worker is hired for good and never reaches the container below.
    if (workerInfo.ForBuilding == BuildingType::Gardenbed)
        return InTown<WorkersController>()->ActivateWorkerEternally(workerInfo, false);
    InTown<FreeSupportWorkersContainer>()->Add(workerInfo.GetId(), workerInfo);
    InTown<WorkersController>()->ActivateWorker(workerInfo, false);
}

void SupportWorker::OnClick() {
    InTown<BuildingSoundPlayer>()->PlayMain(workerInfo.ForBuilding);
    InTown<IOpenWindowCommand>()->Execute<SupportWorkerWindowModel>(
        {.WorkerInfo = workerInfo, .Source = "map"});
}

void SupportWorker::HideTimer() {
    NormalizedWorkerTimerProvider forGood(workerInfo, TimerData::Eternal, true);
    // With an eternal timer in place, ShowTimer returns early and doesn't bring the hidden badge
    // back.
    timer = forGood.Get(*this); // it needs no start: there is nothing to count
    if (timerView) timerView->Hide();
}

void SupportWorker::OnSettingToWork(double) {
    InTown<BuildingSoundPlayer>()->PlayMain(workerInfo.ForBuilding);
}

void SupportWorker::OnTimerExpired() {
    BaseWorker::OnTimerExpired();
    if (!workerView) return;
    CloseWindow<SupportWorkerWindowModel>();
    StartRepeatingTexts();
    // The farewell runs in leisure, so a new hire cuts it short.
    leisure.Run(SayFarewell());
}

// Waits frame by frame until IsOnHisWay is false, and only then asks MaySpeak. If a window or
// another line is up at that moment, the farewell is left out.
Task<> SupportWorker::SayFarewell() {
    while (IsOnHisWay()) co_await NextFrame();
    if (!MaySpeak()) co_return;
    const DialogueData line{.Data = FinishedKey(workerInfo),
                            .Position = workerView->TooltipPosition(),
                            .Time = 5,
                            .RightOriented = true};
    co_await IShowDialogueCommand::ExecuteAwaitable(line);
}

SceneObject& SupportWorker::TimerRoot() const {
    const auto buildings = InTown<BuildingsContainer>();
    // ForBuilding is the building he works for; the badge hangs at his support building, whose
    // type is looked up first.
    const BuildingType own = buildings->GetSupportBuildingDataForBuilding(workerInfo.ForBuilding)->Type;
    return buildings->GetBuilding<SupportBuilding>(own).TimerRoot();
}

WalkingSupportWorker::WalkingSupportWorker(const Tallow::WorkerInfo& info, WalkingWorkerView& view)
    : SupportWorker(info, view), _walkingView(&view) {
    view.SetWalkingPath(WalkingWorkersPathProvider::Get(info));
}

void WalkingSupportWorker::RestartWalking() {
    // While he is still starting, OnTimerStart will set him going after his words.
    // CanStartAnimations isn't asked here, so this also sends off a worker who was held back then.
    if (Active() && !IsStarting() && _walkingView) _walkingView->SetActivated(true);
}

void WalkingSupportWorker::ForceStop() {
    if (_walkingView) _walkingView->ForceStop();
}

/// At the level after his first, the garden's worker waits at the well: he has something to say.
bool WalkingSupportWorker::CanStartAnimations() const {
    // He is held back only if all three hold: he is the garden's, the level is new, and he was the
    // first unlocked on the previous one. For a worker of another building the first test settles
    // it, and nothing is looked up.
    return workerInfo.ForBuilding != BuildingType::Gardenbed ||
           !InTown<Match3ProgressionWrapper>()->IsNewLevel() ||
           InTown<UnlockedWorkersContainer>()->GetFirstUnlockedOnPrevLevel() != workerInfo;
}

} // namespace Tallow
