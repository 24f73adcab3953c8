/*
 * Ties the workers to what happens in the town. Restoring a save adds them again, a new level
 * queues a reminder of a recent unlock, building work halts the walkers, and selecting a support
 * building opens its worker's window. These parts don't call one another: they meet through the
 * worker containers and the events bus.
 */
#include "town/workers/WorkersOnTheMap.h"

#include "data/story/LevelEventData.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/events/EventsBus.h"
#include "toolkit/sprites/ObjectSorters.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/workers/SupportWorker.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(BonusGeneratorObjectMover);

void WorkersSaveRestorer::RestoreData(const SavedLevelData& data, int) {
    // Each worker has a Guarded call of his own, because AddWorker throws for a slot that is
    // already filled.
    for (const WorkerSave& worker : data.Workers)
        Guarded("Restoring a worker", [&] {
            Workers->AddWorker(worker.ForBuilding, worker.WorkerType);
            // He has to be added first, since ShowWorker throws for a worker the town doesn't
            // have. On a level that is to be viewed he stays hidden, and a story event such as
            // AddWorkerLevelEventProcessor shows him.
            if (!ShouldBeViewedOnThisLevel()) Workers->ShowWorker(worker.ForBuilding, worker.WorkerType);
        });
}

void UnlockedHelpersController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void UnlockedHelpersController::OnStart() {
    using enum LevelEventType;
    if (!Progression->IsNewLevel()) return;
    const auto remind = [](LevelEventType type, std::string data) {
        EventsBus::Publish(InsertIntoQueueEvent{
            0, {.Type = type, .Data = std::move(data), .SortingLayer = SortableQueueLayers::Empty}});
    };
    // The worker goes first: if a worker and an amulet were both unlocked on the previous level,
    // the amulet gets no reminder. The worker travels as his id in decimal, which the support
    // processor turns back with WorkerInfo::FromId, and the amulet as the name of its building.
    if (const auto worker = UnlockedWorkers->GetFirstUnlockedOnPrevLevel())
        remind(worker->WorkerType == WorkerType::Support ? PostUnlockedSupportWorker
                                                         : PostUnlockedBonusGenerator,
               std::to_string(worker->GetId()));
    else if (const auto building = UnlockedAmulets->GetFirstUnlockedOnPrevLevel())
        remind(PostUnlockedAmulet, EnumName(*building));
}

void WalkingWorkersController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void WalkingWorkersController::OnStart() {
    _builds = EventsBus::Listen<LevelEventExecutingEvent>([this](const LevelEventExecutingEvent& event) {
        // Other story events leave the walkers alone.
        if (event.Data.Type != LevelEventType::Building) return;
        for (auto* walker : Walkers()) walker->ForceStop();
    });
    _updates = EventsBus::Listen<BuildingViewUpdateEvent>([this](const BuildingViewUpdateEvent& event) {
        // Updates that come before the work is finished are passed over, so the walkers aren't
        // sent off while it is still going on.
        if (!event.Finished) return;
        for (auto* walker : Walkers()) walker->RestartWalking();
    });
}

std::vector<WalkingSupportWorker*> WalkingWorkersController::Walkers() const {
    // The list is made anew for each event, so a walker who was added after OnStart is found too.
    return Workers->GetWorkers<WalkingSupportWorker>(
        [](IWorker& worker) { return dynamic_cast<WalkingSupportWorker*>(&worker) != nullptr; });
}

bool TryOpenSupportWorkerWindow::Run(const BuildingData& building, glm::vec2) {
    const WorkerInfo worker{building.SupportFor, WorkerType::Support};
    // The slot belongs to the building that is served, not to the one selected, so the worker is
    // looked up by SupportFor while the window below gets the selected building's type. At level
    // 0, or before he has come, nothing opens.
    if (!building.SupportBuilding() || building.Level == 0 || !Workers->HasWorker(worker)) return false;
    OpenWindowCommand->Execute<SupportWorkerWindowModel>(
        {.BuildingType = building.Type, .WorkerInfo = worker, .Source = "map"});
    Sounds->PlayMain(worker.ForBuilding);
    Sounds->PlayForWorker(worker);
    return true;
}

void BonusGeneratorObjectMover::Move() {
    const auto worker = DIContainerShell::Container().Resolve<WorkersContainer>()->GetWorker(
        {_forBuilding, WorkerType::BonusGenerator});
    // An empty slot or a worker without a view is no error here; there is just nothing to place.
    if (worker && worker->WorkerView())
        worker->WorkerView()->SetPosition(ObjectSorterUnitily::SortOrthographic(Object().Position()));
}

} // namespace Tallow
