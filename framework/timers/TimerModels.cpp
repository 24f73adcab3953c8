/*
 * Drives a countdown by the manager's tick. Each time, the seconds left are computed anew from the
 * server's clock, put into the form shown by UpdateLeftTime, and then told to the dependent. Start
 * subscribes to the tick; Stop or running out ends that.
 */
#include "framework/timers/TimerModels.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

BaseTimerModel::BaseTimerModel() { DIContainerShell::BuildUp(*this); }

void BaseTimerModel::Compute() {
    const DateTime now = ServerTime::UtcNow();
    Data.StartTime = std::min(Data.StartTime, now); // the clock may have been ahead, and then put right
    SecondsLeft = Data.TimeLeft(now);
}

void BaseTimerModel::SetStartTime(TimerData timerData) {
    Data = timerData;
    Compute();
}

void BaseTimerModel::Start() {
    Compute();
    UpdateLeftTime();
    // A timer that has already run out tells only its end: no start, and no subscription.
    if (SecondsLeft <= 0) return TellExpired();
    Manager->OnSecondTick += Bind(this, &BaseTimerModel::OnSecondPast);
    TellStart();
}

void BaseTimerModel::Stop() { Manager->OnSecondTick -= Bind(this, &BaseTimerModel::OnSecondPast); }

void BaseTimerModel::OnSecondPast() {
    Compute();
    // Comes before the telling, so that a dependent which starts the model again when told of the
    // end keeps its new subscription.
    if (SecondsLeft <= 0) Stop();
    UpdateLeftTime();
    SecondsLeft > 0 ? TellTick() : TellExpired();
}

void NormalizedTimerModelWithDependency::SetStartTime(TimerData timerData) {
    BaseTimerModelWithDependency::SetStartTime(timerData);
    TimeLeft = 1;
}

void NormalizedTimerModelWithDependency::UpdateLeftTime() {
    TimeLeft = std::clamp(float(SecondsLeft) / float(Data.Length), 0.f, 1.f);
}

void StringTimerModel::SetFormat(std::string minutesFormat, std::string hoursFormat) {
    _minutesFormat = std::move(minutesFormat);
    _hoursFormat = std::move(hoursFormat);
}

void StringTimerModel::UpdateLeftTime() {
    auto seconds = std::int64_t(SecondsLeft);
    // 3725 seconds give 1 hour and 2 minutes; 125 give 2 minutes and 5 seconds.
    std::int64_t minutes = seconds % 3600 / 60;
    TimeLeft = seconds >= 3600 ? Format(_hoursFormat, seconds / 3600, minutes)
                               : Format(_minutesFormat, minutes, seconds % 60);
}

} // namespace Tallow
