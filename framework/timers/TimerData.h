#pragma once
#include "platform/core/Clock.h"
#include <boost/describe.hpp>
#include <limits>

namespace Tallow {

/// A worker's timer as it is saved.
struct WorkerTimer {
    int Id = 0;
    int StartTime = 0; // an int date
    int Duration = 0;  // seconds
};
BOOST_DESCRIBE_STRUCT(WorkerTimer, (), (Id, StartTime, Duration))

/// Start and length of a countdown on the server's clock. Default-made, it means that there is none.
struct TimerData {
    /// The length of a timer that never runs out.
    static constexpr int Eternal = std::numeric_limits<int>::max();

    DateTime StartTime = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
    int Length = 0; // seconds

    /// Seconds, negative once it has run out.
    double TimeLeft(DateTime currentTime) const;
    bool IsActive() const;

    static TimerData FromWorkerTimer(const WorkerTimer& workerTimer);
    WorkerTimer ToWorkerTimer(int workerId) const;

    friend bool operator==(const TimerData&, const TimerData&) = default;
};

} // namespace Tallow
