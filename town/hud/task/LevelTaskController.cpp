/*
 * Draws the last level's reward into the task view when the town starts, and puts the task into
 * the event queue. A ShowLevelTaskEvent then runs PopUp, which waits for the floating points and
 * hands over to ShowTask. An opened window reaches a running show through the shared stop source
 * `_display`.
 */
#include "town/hud/task/LevelTaskController.h"

#include "data/progress/Match3Progression.h"
#include "data/progress/StoryEnd.h"
#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/CommonExtensions.h"
#include "platform/core/Waits.h"
#include "town/windows/start/LevelRewardContainers.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

LevelTaskController::LevelTaskController() : Progression(this), Rewards(this), StoryEnd(this) {}

void LevelTaskController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void LevelTaskController::OnStart() {
    _taskView = &Views->Get();
    if (auto* reward = Rewards->BuildLevelRewardContainer(Progression->GetLastLevel()))
        reward->Draw(_taskView->Content());
    const LevelEventData task{.Type = LevelEventType::ShowLevelTask,
                              .SortingLayer = SortableQueueLayers::OnEnd};
    EventsBus::Publish(InsertIntoQueueEvent{std::numeric_limits<int>::max(), task});
    _windows = EventsBus::Listen<OpenWindowEvent>([this] { _display.request_stop(); });
    _changes = EventsBus::Listen<ChangeLevelTaskEvent>([] {});
    _requests = EventsBus::Listen<ShowLevelTaskEvent>([this] { Tasks().Run(PopUp()); });
}

void LevelTaskController::OnStop() {
    _windows.End();
    _changes.End();
    _requests.End();
    _display.request_stop();
}

Task<> LevelTaskController::PopUp() {
    // The controllers are asked for anew each frame; with none of them the condition holds at
    // once.
    while (!std::ranges::all_of(DIContainerShell::GetControllersByBaseType<IShowFloatingPoints>(),
                                &IShowFloatingPoints::Appeared))
        co_await NextFrame();
    // This way out leaves `_completed` false, while a story at its end skips the show and still
    // sets it.
    if (Progression->GetLastLevel() <= 2 && Progression->Scope() == GameScope::Simple) co_return;
    if (!StoryEnd->IsReached()) co_await ShowTask();
    _completed = true;
}

Task<> LevelTaskController::ShowTask() {
    constexpr float HideTaskDelay = 2, ClosingTime = 0.3f;
    // A stop source once asked to stop stays so; without a fresh one, an earlier window would end
    // this show at once.
    _display = {};
    if (_taskView) _taskView->Show();
    co_await CommonExtensions::MuteCancelableTask(HideTaskDelay, _display.get_token());
    // The view may have gone during the wait, hence the second check.
    if (_taskView) _taskView->Hide();
    co_await Seconds(ClosingTime);
}

} // namespace Tallow
