#pragma once
#include "data/town/FreeContentContainers.h"
#include "framework/timers/TimerModels.h"

namespace Tallow {

/// The terms of one hire, from which its timer is made.
class NormalizedWorkerTimerProvider : public IDependent {
public:
    NormalizedWorkerTimerProvider(const WorkerInfo& info, int duration, bool eternal);

    /// Stores a timer that begins now. A generator who is hired for good still works in rounds.
    TimerData BuildTimeData();
    /// The same, with a model that waits for its start.
    std::unique_ptr<BaseTimerModel> Get(ITimerDependent<float>& dependent);

private:
    Dependency<WorkerTimersContainer> Timers{this};
    WorkerInfo _info;
    int _length;
};

/// How long the workers stay, and the timers of those who are hired.
class WorkerTimersController : public IDependent {
public:
    using Provider = std::shared_ptr<NormalizedWorkerTimerProvider>;

    Provider GetTimerProvider(const WorkerInfo& info) const { return ProviderOf(info, GetLength(info)); }
    /// For the first hire, which is a gift.
    Provider GetFreeTimerProvider(const WorkerInfo& info) const;

    /// Not yet started; none for a worker without a stored timer.
    std::unique_ptr<BaseTimerModel> GetTimer(const WorkerInfo& info, ITimerDependent<float>& dependent) const;
    /// The same after his hire was put off by so many seconds.
    std::unique_ptr<BaseTimerModel> Postpone(const WorkerInfo& info, double seconds,
                                             ITimerDependent<float>& dependent) const;
    /// When his hire ends, as an int date; 0 without one.
    int GetEntTime(const WorkerInfo& info) const;
    /// Seconds of a paid hire.
    static int GetLength(const WorkerInfo& info);
    void RemoveTimerData(const WorkerInfo& info) { Timers->RemoveTimerData(info); }

private:
    Provider ProviderOf(const WorkerInfo& info, int duration) const;

    Dependency<WorkerTimersContainer> Timers{this};
    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
