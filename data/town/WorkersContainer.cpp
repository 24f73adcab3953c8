/*
 * Keeps the town's workers by id and derives their state from presence and activity.
 */
#include "data/town/WorkersContainer.h"

namespace Tallow {

void WorkersContainer::AddWorker(std::shared_ptr<IWorker> worker) {
    const WorkerInfo& info = worker->WorkerInfo();
    // The pointer isn't moved in, as info may refer into the worker and the message still reads
    // it.
    if (!_workers.TryAdd(info.GetId(), worker))
        throw ArgumentError(Format("The town has a worker {0} already", info.GetKey()));
}

std::shared_ptr<IWorker> WorkersContainer::GetWorker(const WorkerInfo& info) const {
    return _workers.ValueOr(info.GetId(), nullptr);
}

SupportState WorkersContainer::GetWorkerState(const WorkerInfo& info) const {
    const auto worker = GetWorker(info);
    // Absence means Closed, so Active is asked only of a worker that exists.
    if (!worker) return SupportState::Closed;
    return worker->Active() ? SupportState::Activated : SupportState::Opened;
}

} // namespace Tallow
