/*
 * Builds queues in which each step shows one dialogue, and runs them with or without a camera move
 * first. Lines become ShowDialogueExecutable steps at a shared position; a step waits for its
 * dialogue to hide and then calls back, which lets the queue go on.
 */
#include "town/dialogues/ShowDialogueQueueCommand.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/TaskUtils.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Waits.h"

namespace Tallow {

void ShowDialogueExecutable::Execute(QueueCallback callback) {
    // The result is dropped, so a cancelled show completes the step just as a hidden one does.
    _waiting.Run(CompleteAfter(AsTask(IShowDialogueCommand::ExecuteAwaitable(_data)), std::move(callback)));
}

bool ShowDialogueExecutable::OnContinue(QueueCallback callback) {
    Execute(std::move(callback));
    return true;
}

void ShowDialogueExecutable::OnStop() {
    // The wait goes first: otherwise the hide published next would answer it and complete a step
    // that is being paused or stopped.
    _waiting.Clear();
    EventsBus::Publish(HideDialogueEvent{true});
}

ShowDialogueQueueCommand::ShowDialogueQueueCommand() { DIContainerShell::BuildUp(*this); }

ShowDialogueQueueCommand::Runner ShowDialogueQueueCommand::GetQueueRunner(glm::vec2 position, Lines lines,
                                                                          std::function<void()> callback) {
    BaseQueueRunner::Queue steps;
    for (DialogueData& line : lines) {
        // Replaces whatever position the line came with.
        line.Position = position;
        auto step = std::make_shared<ShowDialogueExecutable>();
        step->SetData(std::move(line));
        steps.push_back(std::move(step));
    }
    return QueueRunnersFactory().Build(std::move(steps), std::move(callback));
}

ShowDialogueQueueCommand::Runner ShowDialogueQueueCommand::ShowDialogueQueue(glm::vec2 position, Lines lines,
                                                                             std::function<void()> callback) {
    Runner runner = GetQueueRunner(position, std::move(lines), std::move(callback));
    runner->Run();
    return runner;
}

Task<> ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(glm::vec2 position, Lines lines,
                                                            std::stop_token token) {
    // This local pointer keeps the queue alive while the loop below polls it once a frame.
    const Runner runner = ShowDialogueQueue(position, std::move(lines));
    while (runner->Running() && !token.stop_requested()) co_await NextFrame();
    runner->Stop();
}

Task<> ShowDialogueQueueCommand::FocusAndShowDialogueQueueAwaitable(glm::vec2 position, Lines lines) {
    // Only the camera move reads a member; the queue after it is started by a static method.
    co_await TownCamera->MoveToAwaitable(position, CameraZoom::Middle, CameraSpeed::Fast);
    co_await ShowDialogueQueueAwaitable(position, std::move(lines));
}

static Task<> CallAfter(float seconds, Delegate<void()> callback) {
    co_await TaskExtensions::DelayInSec(seconds);
    callback();
}

void ShowDialogueQueueCommand::FocusAndShowDialogueQueueAsync(glm::vec2 position, Lines lines,
                                                              Delegate<void()> callback) {
    float total = 0;
    // Summed before the lines are moved away below. Times of 2, 3 and 2.5 bring the callback 7.5 s
    // after this call, and the camera's move counts within them.
    for (const DialogueData& line : lines) total += line.Time;
    TaskScope& town = TownCamera->Tasks(); // both end with the scene
    town.Run(FocusAndShowDialogueQueueAwaitable(position, std::move(lines)));
    town.Run(CallAfter(total, std::move(callback)));
}

} // namespace Tallow
