#pragma once
#include "data/BoardTypes.h"
#include "data/WorkerInfo.h"
#include "data/state/AbstractUserData.h"
#include "framework/timers/TimerData.h"

namespace Tallow {

/// Which of a worker's two tutorial steps were shown.
struct BonusTutorialData {
    int IsOpenWorkerWindowActed = 0, IsStartWindowActed = 0;

    void ShowOpenWorkerWindowTutorial() { IsOpenWorkerWindowActed = 1; }
    void ShowStartWindowTutorial() { IsStartWindowActed = 1; }
    bool IsShowOpenWorkerWindowTutorialActed() const { return IsOpenWorkerWindowActed == 1; }
    bool IsStartWindowTutorialActed() const { return IsStartWindowActed == 1; }
    bool IsBonusTutorialFinished() const {
        return IsShowOpenWorkerWindowTutorialActed() && IsStartWindowTutorialActed();
    }
};
BOOST_DESCRIBE_STRUCT(BonusTutorialData, (), (IsOpenWorkerWindowActed, IsStartWindowActed))

/// The hired workers, by the ids of `WorkerInfo`.
class WorkersData : public UserData<WorkersData> {
public:
    const OrderedMap<int, WorkerTimer>& Workers() const { return workers; }

    void AddTimer(const WorkerTimer& timer) { Store(workers[timer.Id], timer); }
    void RemoveTimer(int timerId);
    bool IsActiveWorker(int workerId) const;
    /// Of a worker that has a timer.
    std::int64_t GetEndTimeWorker(int workerId) const;

    void KeepInReach() override;

    void AddWorkerEternal(int workerId);
    bool IsWorkerEternal(int workerId) const { return internalWorkers.contains(workerId); }
    void AddWorkerUsed(int workerId);
    bool IsWorkerFirstUse(int workerId) const { return !usedWorkers.contains(workerId); }

    void ShowOpenWorkerWindowTutorial(int workerId);
    void ShowStartWindowTutorial(int workerId);
    bool IsOpenWorkerWindowTutorialShown(int workerId) const;
    bool IsStartWindowActed(int workerId) const;
    bool IsTutorialFinished(int workerId) const;

    /// Players of an older version have seen the tutorials of the levels behind them.
    void Migrate(int playerLevel);

private:
    void MigrateTutorial(const std::string& steps);

    OrderedMap<int, WorkerTimer> workers;
    OrderedMap<int, int> internalWorkers, usedWorkers;
    OrderedMap<int, BonusTutorialData> workerTutorials;
    BOOST_DESCRIBE_CLASS(WorkersData, (), (), (), (workers, internalWorkers, usedWorkers, workerTutorials))
};

/// Which worker makes which bonus.
namespace WorkersDataHelper {

int GetWorkerIdFromBonusType(BonusType type);
/// -1 for a worker who makes none.
int GetBonusFromWorkerId(int workerId);

} // namespace WorkersDataHelper

} // namespace Tallow
