#include "framework/timers/TimerModels.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

TimerModelBase::TimerModelBase() { DIContainerShell::BuildUp(*this); }

void TimerModelBase::Compute() { SecondsLeft = Data.TimeLeft(ServerTime::UtcNow()); }

void TimerModelBase::SetStartTime(TimerData timerData) {
    Data = timerData;
    Compute();
}

void TimerModelBase::Start() {
    Compute();
    Manager->OnSecondTick += Bind(this, &TimerModelBase::OnSecondPast);
    UpdateLeftTime();
    if (SecondsLeft > 0) return TellStart();
    TellExpired();
    Stop();
}

void TimerModelBase::Stop() { Manager->OnSecondTick -= Bind(this, &TimerModelBase::OnSecondPast); }

void TimerModelBase::OnSecondPast() {
    Compute();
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
    std::int64_t minutes = seconds % 3600 / 60;
    TimeLeft = seconds >= 3600 ? Format(_hoursFormat, seconds / 3600, minutes)
                               : Format(_minutesFormat, minutes, seconds % 60);
}

} // namespace Tallow
