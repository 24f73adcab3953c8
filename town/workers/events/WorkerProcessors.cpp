/*
 * Plays the story events in which workers appear, are offered for hire or are brought up again.
 * OnInit reads the worker from the event's fields; ExecuteView later finds him in the town and
 * passes him and his view to Present, which moves the camera, shows lines and waits for a window
 * to close. The hire isn't made here, so after the window the introductions ask whether the worker
 * is active. Those events that lock the play button rely on LevelEventsDoneEvent to free it,
 * unless they do so earlier.
 */
#include "town/workers/events/WorkerProcessors.h"

#include "framework/controllers/BaseController.h"
#include "framework/events/EventsBus.h"
#include "toolkit/input/InputSystem.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"
#include "town/map/buildings/BuildingSoundPlayer.h"
#include "town/workers/BonusGeneratorWorker.h"
#include "town/workers/SupportWorker.h"
#include "town/workers/WorkerTables.h"
#include "town/workers/windows/WorkerWindowsData.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

Task<> BaseWorkerEventProcessor::ExecuteView() {
    // The shared pointer lives in this coroutine until Present is done, so the worker can't be
    // destroyed during its waits.
    const auto worker = std::dynamic_pointer_cast<BaseWorker>(Workers->GetWorker(workerInfo));
    // Present takes references, so a missing worker or view has to be stopped here. The event then
    // ends with a warning and the story can go on.
    if (!worker || !worker->WorkerView())
        co_return Log().Warn(Format("The town has no worker {0}", workerInfo.GetKey()));
    co_await Present(*worker, *worker->WorkerView());
}

void BaseWorkerEventProcessor::ReadWorker(const DataFields& fields) {
    workerInfo = {fields.Enum<BuildingType>(0), fields.Enum<WorkerType>(1)};
    // The third field is optional; without it the view isn't flipped.
    flippedX = fields.Has(2) && fields.Bool(2);
}

void BaseWorkerEventProcessor::LockPlayButton() {
    PlayButton->SetClickLocked(true);
    // The listener frees the button even if Present ends early or is never reached because the
    // worker is missing.
    _end = EventsBus::Listen<LevelEventsDoneEvent>([this] { UnlockPlayButton(); });
}

void BaseWorkerEventProcessor::UnlockPlayButton() {
    PlayButton->SetClickLocked(false);
    _end.End();
}

// Only the workers named in `steps` are logged. With {{300, 56}, {500, 63}, {700, 80}}, id 500
// logs 63 and id 301 logs nothing.
void BaseWorkerEventProcessor::LogStep(const Steps& steps, const char* reason) {
    if (steps.contains(workerInfo.GetId())) Analytics->LogTutorialEvent(steps.at(workerInfo.GetId()), reason);
}

Task<> BaseWorkerEventProcessor::LookAt(glm::vec2 place, CameraSpeed speed) {
    co_await TownCamera->MoveToAwaitable(place, CameraZoom::Middle, speed);
}

std::vector<DialogueData> BaseWorkerEventProcessor::AppearLines() const {
    std::vector<DialogueData> lines;
    for (const std::string& key : WorkerTextsContainer::GetAppearTexts(workerInfo.GetKey()))
        lines.push_back({.Data = key, .Time = 5});
    return lines;
}

void BaseWorkerEventProcessor::CountActivation() {
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetActivateGeneratorsCount(counters.ActivateGeneratorsCount() + 1);
}

// Looks once a frame and returns at once for a worker who isn't starting, so it can also follow a
// window that was closed without a hire.
static Task<> UntilAtWork(const BaseWorker& worker) {
    while (worker.IsStarting()) co_await NextFrame();
}

void AddWorkerLevelEventProcessor::OnInit(const DataFields& fields) {
    ReadWorker(fields);
    // WorkersController::Hire sets this mark, so a worker who was hired before, even from inside a
    // level, isn't introduced again and the play button stays free.
    _isWorkerWindowShown = UserData->workersData.IsOpenWorkerWindowTutorialShown(workerInfo.GetId());
    if (_isWorkerWindowShown) return;
    // Notes whose introduction is due. Present puts back -1 as its first step.
    UserData->generalData.SetOpenedSupportWorker(int(workerInfo.ForBuilding));
    LockPlayButton();
}

Task<> AddWorkerLevelEventProcessor::Present(BaseWorker& worker, BaseWorkerView& view) {
    UserData->generalData.SetOpenedSupportWorker(-1);
    // A support worker who still needs his introduction isn't shown yet, because Introduce does it
    // once the camera has reached him.
    if (_isWorkerWindowShown || workerInfo.WorkerType != WorkerType::Support) worker.Show();
    if (workerInfo.WorkerType != WorkerType::Support)
        co_return Log().Warn(
            Format("The event of {0} doesn't name its kind of generator", workerInfo.GetKey()));
    if (!_isWorkerWindowShown) co_await Introduce(worker, view);
    // At a new level the story has an arrow of its own.
    if (!MapProgression->IsNewLevelOpened() && !UserData->workersData.IsStartWindowActed(workerInfo.GetId()))
        EventsBus::Publish(ShowPlayBtnArrowEvent{});
}

Task<> AddWorkerLevelEventProcessor::Introduce(BaseWorker& worker, BaseWorkerView& view) {
    const Steps steps{{300, 56}, {500, 63}, {700, 80}};
    LogStep(steps, TutorialReason::start);
    // This has to come before the window opens: the terms of a hire made there look into
    // FreeWorkers and so give him a timer without an end.
    FreeWorkers->Add(workerInfo.GetId(), workerInfo);
    view.SetFlippedX(flippedX);
    co_await LookAt(view.TooltipPosition(), CameraSpeed::Fast);
    worker.ShowForTheFirstTime();

    // All his lines but the first wait until he is hired.
    std::vector<DialogueData> first = AppearLines(), rest;
    // The rest is copied before the first list is cut. Three lines become one now and two for
    // later; a single line leaves `rest` empty.
    if (first.size() > 1) {
        rest.assign(first.begin() + 1, first.end());
        first.resize(1);
    }
    co_await ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(view.TooltipPosition(), first);
    const SupportWorkerWindowModelData window{.WorkerInfo = workerInfo,
                                              .Source = "map",
                                              .OkButtonText = "advantage_activate_key",
                                              .CloseButtonDisabled = true};
    co_await Windows->ExecuteAndWaitClosed<SupportWorkerWindowModel>(window);
    LogStep(steps, TutorialReason::finish);
    // Without a hire the remaining lines are dropped and no activation is counted. With one, he
    // has to finish starting before he speaks again.
    if (worker.Active()) {
        co_await UntilAtWork(worker);
        co_await ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(view.TooltipPosition(), rest);
        CountActivation();
    }
    // The flip lasts only for the introduction and is taken back whether or not he was hired.
    view.SetFlippedX(false);
}

Task<> BaseAddBonusGeneratorEventProcessor::Present(BaseWorker& anyWorker, BaseWorkerView& anyView) {
    using enum WorkerTypeLevelEvent;
    // A visit that was cut short may have been the level's first.
    if (UserData->workersData.IsOpenWorkerWindowTutorialShown(workerInfo.GetId())) co_return;
    // The casts are to references, so a worker or view of another kind throws std::bad_cast here,
    // before anything is logged or shown.
    auto& worker = dynamic_cast<BonusGeneratorWorker&>(anyWorker);
    auto& view = dynamic_cast<BonusGeneratorWorkerView&>(anyView);
    const Steps steps{{301, 86}};
    LogStep(steps, TutorialReason::start);
    view.SetFlippedX(flippedX);
    view.QuietAnimationActive = true;
    co_await LookAt(view.CameraRoot().Position(), CameraSpeed::Fast);
    worker.ShowForTheFirstTime();
    co_await ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(view.TooltipPosition(), AppearLines());

    const BonusGeneratorWindowModelData window{
        .WorkerInfo = workerInfo, .CloseButtonDisabled = true, .OkButtonText = "advantage_activate_key"};
    co_await Windows->ExecuteAndWaitClosed<BonusGeneratorWindowModel>(window);
    if (worker.Active()) {
        co_await UntilAtWork(worker);
        if (data.WorkerType == PoultryBonusGenerator || data.WorkerType == LivestockBonusGenerator)
            co_await LookAt(view.CameraRoot().Position(), CameraSpeed::Fast);
        // Unlike a support worker's introduction, this one logs its finish only after a hire, and
        // before the player has used the generator.
        LogStep(steps, TutorialReason::finish);
        co_await AwaitFirstUse(worker);
        CountActivation();
    }
    view.SetFlippedX(false);
    if (data.WorkerType == LivestockBonusGenerator) co_await Seconds(3);
}

// Waits until the player has used the generator once. The order matters: clicks are let through
// for as long as the first-use mark stands, then blocked again while the worker finishes what he
// is busy with and gets back to work.
Task<> BaseAddBonusGeneratorEventProcessor::AwaitFirstUse(BonusGeneratorWorker& worker) {
    EventsBus::Publish(BlockInputClickEvent{false});
    while (UserData->workersData.IsWorkerFirstUse(workerInfo.GetId())) co_await NextFrame();
    EventsBus::Publish(BlockInputClickEvent{true});
    while (worker.IsBusy()) co_await NextFrame();
    co_await UntilAtWork(worker);
}

void PostUnlockedSupportWorkerLevelEventProcessor::OnInit(const DataFields& fields) {
    // The event carries a single id, as UnlockedHelpersController wrote it, and not the two enum
    // fields that ReadWorker expects.
    workerInfo = WorkerInfo::FromId(fields.Int(0));
    LockPlayButton();
}

Task<> PostUnlockedSupportWorkerLevelEventProcessor::Present(BaseWorker& worker, BaseWorkerView& view) {
    const Steps steps{{300, 59}, {500, 65}, {700, 82}};
    LogStep(steps, TutorialReason::start);
    co_await LookAt(view.TooltipPosition(), CameraSpeed::Medium);
    DIContainerShell::Container().Resolve<BuildingSoundPlayer>()->PlayMain(workerInfo.ForBuilding);
    const DialogueData line{.Data = SupportWorker::FinishedKey(workerInfo),
                            .Position = view.TooltipPosition(),
                            .Time = 5,
                            .RightOriented = true};
    // The line is awaited, so the window doesn't open over him while he speaks.
    co_await IShowDialogueCommand::ExecuteAwaitable(line);

    const SupportWorkerWindowModelData window{.WorkerInfo = workerInfo, .Source = "map"};
    co_await Windows->ExecuteAndWaitClosed<SupportWorkerWindowModel>(window);
    // The finish is logged once the window has closed, with or without a new hire.
    LogStep(steps, TutorialReason::finish);
    co_await UntilAtWork(worker);
    if (workerInfo.ForBuilding == BuildingType::Gardenbed && worker.Active()) view.SetActivated(true);
    // Frees the button without waiting for the other events of the level, and ends the listener so
    // that LevelEventsDoneEvent doesn't do it a second time.
    UnlockPlayButton();
}

Task<> PostUnlockedBonusGeneratorLevelEventProcessor::Present(BaseWorker& worker, BaseWorkerView& view) {
    const Steps steps{{301, 90}};
    LogStep(steps, TutorialReason::start);
    // The view has to be a generator's, or the cast throws before the camera moves.
    co_await LookAt(dynamic_cast<BonusGeneratorWorkerView&>(view).CameraRoot().Position(),
                    CameraSpeed::Medium);
    // He may still be at work from an earlier hire, so the window is told his state as it is at
    // this moment.
    const BonusGeneratorWindowModelData window{.WorkerInfo = workerInfo, .WorkerActive = worker.Active()};
    co_await Windows->ExecuteAndWaitClosed<BonusGeneratorWindowModel>(window);
    LogStep(steps, TutorialReason::finish);
    co_await UntilAtWork(worker);
}

void ShowBuildingWindowEventProcessor::OnInit(const DataFields& fields) {
    workerInfo = {fields.Enum<BuildingType>(0), fields.Enum<WorkerType>(1)};
    // The third field counts by being there; its value isn't read. With it the window speaks of an
    // upgrade, without it of a build.
    _isUpdate = fields.Has(2);
}

Task<> ShowBuildingWindowEventProcessor::Present(BaseWorker&, BaseWorkerView& view) {
    const SupportWorkerWindowModelData window{.WorkerInfo = workerInfo,
                                              .Source = "map",
                                              .BuildMode = true,
                                              .OkButtonText = _isUpdate ? "upgrade_now" : "build_x2",
                                              .CloseButtonDisabled = true,
                                              .IsUpdate = _isUpdate};
    // The view is taken out of AutoShowingObjects just for the time the window is open. Remove and
    // Add have to stay on either side of the wait, or the view would be left out afterwards.
    AutoShowingObjects->Remove(view);
    co_await Windows->ExecuteAndWaitClosed<SupportWorkerWindowModel>(window);
    AutoShowingObjects->Add(view);
}

} // namespace Tallow
