#pragma once
#include "data/economy/PaymentConfig.h"
#include "data/state/AbstractUserData.h"

/// Sections about the town's progress: achievements, workers, decorations. Times are int dates.
namespace Tallow {

struct Achievement {
    int Id = 0, Value = 0, AwardsGot = 0, CurrentStage = 0;
};
BOOST_DESCRIBE_STRUCT(Achievement, (), (Id, Value, AwardsGot, CurrentStage))

struct AchievementAward {
    int Id = 0, Type = 0;
};
BOOST_DESCRIBE_STRUCT(AchievementAward, (), (Id, Type))

class AchievementsData : public UserData<AchievementsData> {
public:
    const OrderedMap<int, Achievement>& Achievements() const { return achievements; }
    const OrderedMap<int, int>& AchievementAwards() const { return achievementAwards; }
    const OrderedMap<int, int>& AchievementTimings() const { return achievementTimings; }
    /// How many different awards were given.
    int RewardCounter() const { return rewardCounter; }

    /// Adds the progress to what is known; a stage never goes down.
    void UpdateAchievement(const Achievement& data);
    void ResetAchievementProgress(int achievementId);
    int GetCurrentAchievementStage(int achievementId) const;
    void AddAchievementAward(int achievementId, const AchievementAward& award);
    /// Written with the section's next change.
    void SetAchievementTiming(int achievementId, int time) { achievementTimings[achievementId] = time; }

private:
    OrderedMap<int, Achievement> achievements;
    OrderedMap<int, int> achievementAwards, achievementTimings;
    int rewardCounter = 0;
    BOOST_DESCRIBE_CLASS(AchievementsData, (), (), (),
                         (achievements, achievementAwards, achievementTimings, rewardCounter))
};

/// A worker hired for a time.
struct WorkerTimer {
    int Id = 0, StartTime = 0, Duration = 0;
};
BOOST_DESCRIBE_STRUCT(WorkerTimer, (), (Id, StartTime, Duration))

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

/// The skins of the town's decorations, by the decorations' names.
class DecorationSkinsData : public UserData<DecorationSkinsData> {
public:
    bool HasDecoration(const std::string& name) const { return decorations.contains(name); }
    int GetSkin(const std::string& name) const;
    bool IsSkinAvailable(const std::string& name, int skinIndex) const;
    /// The skin is owned from now on, and chosen.
    void AddSkin(const std::string& name, int skinIndex);

    /// There are two steps, 1 and 2.
    bool IsTutorialDone(int index) const { return tutorials.contains(index) && tutorials.at(index) == 1; }
    void FinishTutorial(int index) { Store(tutorials[index], 1); }

    /// Players of an older version own the first skin of each decoration behind them.
    void Migrate(int playerLevel);

private:
    OrderedMap<std::string, int> decorations;
    OrderedMap<std::string, std::string> skins;
    OrderedMap<int, int> tutorials{{1, 0}, {2, 0}};
    BOOST_DESCRIBE_CLASS(DecorationSkinsData, (), (), (), (decorations, skins, tutorials))
};

} // namespace Tallow
