/*
 * Works out what is left of a countdown, and turns it into its saved form and back.
 */
#include "framework/timers/TimerData.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"

namespace Tallow {
using namespace DateTimeExtensions;

double TimerData::TimeLeft(DateTime currentTime) const {
    return Length - std::chrono::duration<double>(currentTime - StartTime).count();
}

bool TimerData::IsActive() const {
    // Counts in whole seconds: a length of 60 begun at second 1000 is active through 1059 and no
    // longer at 1060.
    return std::int64_t(ServerTime::ToUnixTimeSeconds()) - ToIntDate(StartTime) < Length;
}

TimerData TimerData::FromWorkerTimer(const WorkerTimer& workerTimer) {
    return {FromIntDate(workerTimer.StartTime), workerTimer.Duration};
}

WorkerTimer TimerData::ToWorkerTimer(int workerId) const { return {workerId, ToIntDate(StartTime), Length}; }

} // namespace Tallow
