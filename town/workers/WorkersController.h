#pragma once
#include "data/town/WorkersContainer.h"
#include "town/workers/WorkerTimersController.h"

namespace Tallow {

class BaseWorker;

/// A worker has said his first words and set to work.
struct WorkerActivatingEvent {
    Tallow::WorkerInfo WorkerInfo;
};

/// Brings the workers into the town, and hires them: there, or from inside a level (`isGameSession`), where
/// only the timer is stored. A hire is saved before the call returns.
class WorkersController : public IDependent {
public:
    void Init() { Workers->Init(); }
    /// The town ends; its workers stay known without it.
    void Dispose();

    /// He is out of sight until he is shown. A slot that nobody can fill is an error.
    void AddWorker(BuildingType building, WorkerType type);
    bool HasWorker(const WorkerInfo& info) const { return Workers->GetWorker(info) != nullptr; }
    void ShowWorker(BuildingType building, WorkerType type) { WorkerAt({building, type}).Show(); }
    void ShowWorkerForTheFirstTime(BuildingType building, WorkerType type) {
        WorkerAt({building, type}).ShowForTheFirstTime();
    }

    // The callback comes once he works. For one who works already it doesn't.
    void ActivateWorkerForTheFirstTime(const WorkerInfo& info, Delegate<void()> callback = {});
    void ActivateWorker(const WorkerInfo& info, bool isGameSession, Delegate<void()> callback = {});
    void ActivateWorkerEternally(const WorkerInfo& info, bool isGameSession, Delegate<void()> callback = {});

private:
    IWorker& WorkerAt(const WorkerInfo& info) const;
    void Hire(const WorkerInfo& info, WorkerTimersController::Provider terms, bool isGameSession,
              Delegate<void()> callback);

    Dependency<WorkersContainer> Workers{this};
    Dependency<WorkerTimersController> Timers{this};
    Dependency<UserDataContainer> UserData{this};
    std::vector<std::shared_ptr<IWorker>> _added;
};

} // namespace Tallow
