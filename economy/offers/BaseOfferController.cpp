/*
 * Keeps what a filling offer needs during one stay in the town: a stop source that tells its tasks
 * to end, and the flag that the level's task waits for.
 */
#include "economy/offers/BaseOfferController.h"

#include "framework/scenes/SceneLoader.h"

namespace Tallow {

void BaseOfferController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void BaseOfferController::OnStart() {
    // A stopped source can't be used again, so every start makes a new one.
    Cts = {};
    _sceneChanges = EventsBus::Listen<LoadSceneEvent>([this](const LoadSceneEvent& event) {
        if (event.SceneType == SceneType::Loading) Cts.request_stop();
    });
}

void BaseOfferController::OnStop() {
    _sceneChanges.End();
    Cts.request_stop();
}

void BaseOfferController::QueueLevelEvent(LevelEventType type, SortableQueueLayers layer) {
    EventsBus::Publish(InsertIntoQueueEvent{0, {.Type = type, .SortingLayer = layer}});
}

Task<> BaseOfferController::Appear() {
    // This way out doesn't set _appeared, since the town is already being left.
    if (Cts.stop_requested()) co_return;
    const Subscription however([this] { _appeared = true; }); // also after an error: the level's task waits
    co_await TryShowFloatingPoints();
}

} // namespace Tallow
