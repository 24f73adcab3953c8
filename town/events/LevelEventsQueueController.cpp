/*
 * Builds the queue for the current level, takes in later insertions, and blocks input on the town
 * from the start, freeing it at the latest when the queue ends. A second controller watches
 * windows and pauses or continues the queue. The two share no state and meet only through events
 * on the bus.
 */
#include "town/events/LevelEventsQueueController.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/input/InputSystem.h"
#include "ui/windows/IWindowModel.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

void LevelEventsQueueController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void LevelEventsQueueController::OnStart() {
    EventsBus::Publish(BlockInputClickEvent{true});
    EventsBus::Publish(BlockInputMovementEvent{true});
    _runner = QueueRunnersFactory().Build<BaseSortableQueueRunner>(
        {}, Bind(this, &LevelEventsQueueController::OnQueueExecuted));
    _pauses = EventsBus::Listen<PauseLevelEventsEvent>([this] { _runner->Pause(); });
    _continues = EventsBus::Listen<ContinueLevelEventsEvent>([this] { _runner->Continue(); });

    // What a processor asks for as it is made finds its place once the level's own are all there.
    std::vector<InsertIntoQueueEvent> early;
    Subscription collecting = EventsBus::Listen<InsertIntoQueueEvent>(
        [&](const InsertIntoQueueEvent& event) { early.push_back(event); });
    std::vector<std::shared_ptr<BaseLevelEventProcessor>> processors;
    for (const LevelEventData& record : Events->Get(MapProgression->GetCurrentLevel()))
        if (auto processor = Build(record)) processors.push_back(processor);
    _runner->SetQueue({processors.begin(), processors.end()});
    // The collector must end before the lasting listener starts. Otherwise a request made during
    // the last loop below would be inserted and also grow the vector that the loop is walking
    // through.
    collecting.End();

    _inserts =
        EventsBus::Listen<InsertIntoQueueEvent>(Bind(this, &LevelEventsQueueController::InsertIntoQueue));
    // The queue is set and the listener is in place by now, so a processor that asks for another
    // event here gets it inserted straight away.
    for (const auto& processor : processors) processor->OnAddedToTheQueue();
    for (const InsertIntoQueueEvent& event : early) InsertIntoQueue(event);
}

void LevelEventsQueueController::OnStop() {
    _inserts.End();
    _pauses.End();
    _continues.End();
    if (_runner) _runner->OnStop();
}

void LevelEventsQueueController::OnDispose() {
    // The member is emptied before the runner is disposed, so a second call finds nothing to do.
    if (_runner) std::exchange(_runner, nullptr)->OnDispose();
}

std::shared_ptr<BaseLevelEventProcessor>
LevelEventsQueueController::Build(const LevelEventData& record) const {
    std::shared_ptr<BaseLevelEventProcessor> processor;
    // A record that throws leaves the pointer null, just like one without a row: that event is
    // left out and the others are still built.
    Guarded(Format("Reading the level event {0} \"{1}\"", EnumName(record.Type), record.Data),
            [&] { processor = Factory->Build(MapProgression->GetCurrentLevel(), record); });
    return processor;
}

void LevelEventsQueueController::InsertIntoQueue(const InsertIntoQueueEvent& event) {
    const auto processor = Build(event.EventData);
    if (!processor) return;
    Log().Info(Format("Insert level event: {0} into {1} of {2}", TypeName(typeid(*processor.get())),
                      event.Index, EnumName(event.EventData.SortingLayer)));
    // After the end nothing more is inserted, but the processor is still told that it was added.
    if (!_isDone) _runner->Insert(event.Index, processor);
    processor->OnAddedToTheQueue();
}

void LevelEventsQueueController::OnQueueExecuted() {
    // Set before the event goes out, so that a listener which asks for a level event in answer
    // doesn't reach into a queue that has ended.
    _isDone = true;
    // Guarded, so that a listener that throws can't keep the input blocked.
    Guarded("The end of the level events", [] { EventsBus::Publish(LevelEventsDoneEvent{}); });
    EventsBus::Publish(BlockInputClickEvent{false});
    EventsBus::Publish(BlockInputMovementEvent{false});
}

void LevelEventsInterrupterController::OnStart() {
    _opens =
        EventsBus::Listen<OpenWindowEvent>(Bind(this, &LevelEventsInterrupterController::OnWindowOpened));
    // One that is dropped with others, or closed before it was shown, never hides.
    _closes = EventsBus::Listen<WindowClosedEvent>([this](const WindowClosedEvent& event) {
        if (_interrupter && event.WindowModel.get() == _interrupter) OnWindowClosed();
    });
}

void LevelEventsInterrupterController::OnWindowOpened(const OpenWindowEvent& event) {
    IWindowModel& window = *event.WindowModel;
    // One window holds the pause at a time. If A pauses the queue and B opens above it and closes,
    // the pointer is still A's, and nothing continues until A is gone.
    if (_interrupter || !window.IsOnStack() ||
        window.Is<ActivateAmuletWindowModel, NewDecorationWindowModel>())
        return;
    _interrupter = &window;
    _hides = window.OnHide_Event.Subscribe([this] { OnWindowClosed(); });
    EventsBus::Publish(PauseLevelEventsEvent{});
}

void LevelEventsInterrupterController::OnWindowClosed() {
    // Pointer and subscription are cleared first. A hide and a close of the same window then
    // continue the queue once, and a window opened in answer to the event can pause it again.
    _interrupter = nullptr;
    _hides.End();
    EventsBus::Publish(ContinueLevelEventsEvent{});
}

} // namespace Tallow
