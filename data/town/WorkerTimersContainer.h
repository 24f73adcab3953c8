#pragma once

#include "data/state/UserDataContainer.h"
#include "framework/timers/TimerData.h"

namespace Tallow {

/// When each worker was hired and for how long, as the player's state keeps it.
class WorkerTimersContainer : public IDependent {
public:
    /// The empty one for a worker without a timer.
    TimerData GetTimerData(const WorkerInfo& info) const;
    /// In place of the one before.
    void InsertTimer(int id, const TimerData& timer) { Saved().AddTimer(timer.ToWorkerTimer(id)); }
    void AddTimerData(const WorkerInfo& info, const TimerData& timer) { InsertTimer(info.GetId(), timer); }
    void RemoveTimerData(const WorkerInfo& info);

private:
    WorkersData& Saved() const { return UserDataContainer->workersData; }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
