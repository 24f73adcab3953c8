/*
 * Makes the timers of hired workers, from the terms of a new hire or from data already stored. A
 * provider fixes the length when it is built, but reads the server clock only when it is used, so
 * one made early doesn't cost the worker any time. The timer data is stored before a model is
 * built from it, and new and stored timers end in the same kind of model.
 */
#include "town/workers/WorkerTimersController.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/WorkerTimesData.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"

#include <cmath>

namespace Tallow {

static std::unique_ptr<BaseTimerModel> WorkerTimerModel(TimerData timer, ITimerDependent<float>& dependent) {
    return TimerModelsFactory().Build<NormalizedTimerModelWithDependency>(timer, &dependent);
}

// Both conditions must hold for an endless timer. With a duration of 3600 and `eternal` set, a
// support worker gets TimerData::Eternal, while a bonus generator keeps 3600.
NormalizedWorkerTimerProvider::NormalizedWorkerTimerProvider(const WorkerInfo& info, int duration,
                                                             bool eternal)
    : _info(info),
      _length(eternal && info.WorkerType == WorkerType::Support ? TimerData::Eternal : duration) {
    DIContainerShell::BuildUp(*this);
}

TimerData NormalizedWorkerTimerProvider::BuildTimeData() {
    const TimerData timer{ServerTime::UtcNow(), _length};
    Timers->AddTimerData(_info, timer);
    return timer;
}

std::unique_ptr<BaseTimerModel> NormalizedWorkerTimerProvider::Get(ITimerDependent<float>& dependent) {
    return WorkerTimerModel(BuildTimeData(), dependent);
}

// The free length is looked up before anyone asks whether the hire is eternal, so the key must be
// in FreeTimes even for a worker who stays for good.
auto WorkerTimersController::GetFreeTimerProvider(const WorkerInfo& info) const -> Provider {
    return ProviderOf(info,
                      DataHolder::Instance().TryGetData<WorkerTimesData>()->FreeTimes.at(info.GetKey()));
}

auto WorkerTimersController::ProviderOf(const WorkerInfo& info, int duration) const -> Provider {
    // Either record is enough. AddWorkerLevelEventProcessor puts a support worker among
    // FreeWorkers before his window opens, so a hire made there has no end.
    const bool eternal =
        UserData->workersData.IsWorkerEternal(info.GetId()) || FreeWorkers->Contains(info.GetId());
    return std::make_shared<NormalizedWorkerTimerProvider>(info, duration, eternal);
}

std::unique_ptr<BaseTimerModel> WorkerTimersController::GetTimer(const WorkerInfo& info,
                                                                 ITimerDependent<float>& dependent) const {
    const TimerData timer = Timers->GetTimerData(info);
    // Default data means that nothing is stored, and the caller gets a null pointer to check for.
    return timer == TimerData() ? nullptr : WorkerTimerModel(timer, dependent);
}

std::unique_ptr<BaseTimerModel> WorkerTimersController::Postpone(const WorkerInfo& info, double seconds,
                                                                 ITimerDependent<float>& dependent) const {
    TimerData timer = Timers->GetTimerData(info);
    if (timer == TimerData()) return nullptr;
    // Only the start moves and the length stays, so 2.6 seconds put the hire off by 3. The changed
    // data is stored before the model is built, so that both agree.
    timer.StartTime += std::chrono::seconds(std::lround(seconds));
    Timers->AddTimerData(info, timer);
    return WorkerTimerModel(timer, dependent);
}

int WorkerTimersController::GetEntTime(const WorkerInfo& info) const {
    const WorkersData& saved = UserData->workersData;
    // The end time is asked only for a worker who is among the saved ones.
    return saved.Workers().contains(info.GetId()) ? int(saved.GetEndTimeWorker(info.GetId())) : 0;
}

int WorkerTimersController::GetLength(const WorkerInfo& info) {
    return DataHolder::Instance().TryGetData<WorkerTimesData>()->Times.at(info.GetKey());
}

} // namespace Tallow
