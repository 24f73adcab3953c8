/*
 * Reads and removes the workers' timers in the player's state, where each is kept under the
 * worker's id.
 */
#include "data/town/WorkerTimersContainer.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

TimerData WorkerTimersContainer::GetTimerData(const WorkerInfo& info) const {
    const WorkerTimer* timer = Saved().Workers().TryGet(info.GetId());
    return timer ? TimerData::FromWorkerTimer(*timer) : TimerData();
}

void WorkerTimersContainer::RemoveTimerData(const WorkerInfo& info) {
    // Without a timer nothing is removed and the log stays silent.
    if (!Saved().Workers().contains(info.GetId())) return;
    Saved().RemoveTimer(info.GetId());
    Log().Info(Format("Worker timer with id:{0} was removed!", info.GetId()));
}

} // namespace Tallow
