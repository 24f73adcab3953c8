#pragma once

#include "data/WorkerInfo.h"
#include "data/town/SupportState.h"
#include "platform/core/Delegate.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

class NormalizedWorkerTimerProvider;
class BaseWorkerView;

/// A worker of the town. He outlives its scene, and then does without his view.
class IWorker {
public:
    virtual ~IWorker() = default;

    /// Whether he is hired just now.
    virtual bool Active() const = 0;
    virtual const Tallow::WorkerInfo& WorkerInfo() const = 0;
    /// None away from the town.
    virtual BaseWorkerView* WorkerView() const = 0;
    virtual void Init() = 0;
    virtual void StartTimer() = 0;
    virtual void Activate(std::shared_ptr<NormalizedWorkerTimerProvider> provider,
                          Delegate<void()> callback) = 0;
    virtual void OnClick() = 0;
    virtual void Show() = 0;
    virtual void ShowForTheFirstTime() = 0;
    virtual void Hide() = 0;
    virtual void Dispose() = 0;
};

/// The workers that the town had at the last visit, by their ids. Levels ask it too.
class WorkersContainer {
public:
    /// Begins anew, before the town is restored.
    void Init() { _workers.clear(); }
    /// A second one for the same slot is an error.
    void AddWorker(std::shared_ptr<IWorker> worker);

    /// None for a closed slot.
    std::shared_ptr<IWorker> GetWorker(const WorkerInfo& info) const;
    SupportState GetWorkerState(const WorkerInfo& info) const;
    const OrderedMap<int, std::shared_ptr<IWorker>>& Workers() const { return _workers; }
    /// Those that meet the condition. One of them that is no T is an error.
    template <class T, class Condition>
    std::vector<T*> GetWorkers(Condition condition) const {
        std::vector<T*> found;
        for (const auto& [id, worker] : _workers)
            if (condition(*worker)) found.push_back(&dynamic_cast<T&>(*worker));
        return found;
    }

private:
    OrderedMap<int, std::shared_ptr<IWorker>> _workers;
};

} // namespace Tallow
