/*
 * Builds workers from their views, registers them and hires them. The public hiring calls differ
 * in the terms they choose and then meet in Hire, which either stores a timer or wakes the worker
 * in the town. Eternal and first-time records have to be written before Hire, because the terms
 * and later pickups depend on them.
 */
#include "town/workers/WorkersController.h"

#include "framework/events/EventsBus.h"
#include "town/workers/BonusGeneratorWorker.h"
#include "town/workers/SupportWorker.h"
#include "town/workers/views/WorkerViewsFactory.h"

namespace Tallow {

/// A worker's template says what kind he is.
static std::shared_ptr<BaseWorker> BuildWorker(const WorkerInfo& info, BaseWorkerView& view) {
    if (auto* generator = dynamic_cast<BonusGeneratorWorkerView*>(&view))
        return std::make_shared<BonusGeneratorWorker>(info, *generator);
    if (auto* walker = dynamic_cast<WalkingWorkerView*>(&view))
        return std::make_shared<WalkingSupportWorker>(info, *walker);
    // Any other view makes a plain support worker; the type in `info` isn't consulted.
    return std::make_shared<SupportWorker>(info, view);
}

void WorkersController::AddWorker(BuildingType building, WorkerType type) {
    const WorkerInfo info{building, type};
    if (HasWorker(info)) throw ArgumentError(Format("The town has a worker {0} already", info.GetKey()));
    const auto worker = BuildWorker(info, WorkerViewsFactory::Build(info));
    DIContainerShell::BuildUp(*worker);
    Workers->AddWorker(worker);
    // The container and this list share the worker. The list is what Dispose goes by, so it
    // touches just the workers that this controller added.
    _added.push_back(worker);
}

void WorkersController::Dispose() {
    // The list is emptied before the first worker is disposed of, so a second call finds nothing
    // to do.
    for (const auto& worker : std::exchange(_added, {})) worker->Dispose();
}

IWorker& WorkersController::WorkerAt(const WorkerInfo& info) const {
    if (!HasWorker(info)) throw NotFoundError(Format("The town has no worker {0}", info.GetKey()));
    return *Workers->GetWorker(info);
}

void WorkersController::ActivateWorkerForTheFirstTime(const WorkerInfo& info, Delegate<void()> callback) {
    // BonusesGenerator reads this flag: the first pickup after it is left out of the achievements
    // and clears it.
    UserData->generalData.SetIsFirstTimeWorkerActivate(true);
    Hire(info, Timers->GetFreeTimerProvider(info), false, std::move(callback));
}

void WorkersController::ActivateWorker(const WorkerInfo& info, bool isGameSession,
                                       Delegate<void()> callback) {
    Hire(info, Timers->GetTimerProvider(info), isGameSession, std::move(callback));
}

void WorkersController::ActivateWorkerEternally(const WorkerInfo& info, bool isGameSession,
                                                Delegate<void()> callback) {
    // This must come before ActivateWorker, which builds the terms at once and asks there whether
    // the worker is eternal.
    UserData->workersData.AddWorkerEternal(info.GetId());
    // Hire does nothing to a worker who is already active in the town, so his running timer has to
    // be replaced here. A missing worker or a generator gives a null cast and is passed over.
    if (auto* worker = dynamic_cast<SupportWorker*>(Workers->GetWorker(info).get())) worker->HideTimer();
    ActivateWorker(info, isGameSession, std::move(callback));
}

void WorkersController::Hire(const WorkerInfo& info, WorkerTimersController::Provider terms,
                             bool isGameSession, Delegate<void()> callback) {
    // The town wakes only those whom the player has met, however he came to hire them.
    UserData->workersData.ShowOpenWorkerWindowTutorial(info.GetId());
    // Inside a level the worker isn't looked up, so he needn't be in the town. Outside one,
    // WorkerAt throws if he is missing.
    if (isGameSession) {
        terms->BuildTimeData();
    } else if (IWorker& worker = WorkerAt(info); !worker.Active()) {
        // The caller's callback runs before the event, so listeners find its work done. Neither
        // happens for a worker who is active already.
        worker.Activate(terms, [info, callback] {
            callback();
            EventsBus::Publish(WorkerActivatingEvent{info});
        });
    }
    UserData->SaveData(UserDataContainer::OnlyChanged);
    // No Activate will report back in a level, so the callback is called here, after the save.
    if (isGameSession) callback();
}

} // namespace Tallow
