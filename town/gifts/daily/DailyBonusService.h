#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/config/packs/DailyBonusConfig.h"
#include "data/economy/GameContentService.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

/// The rules of the owl's ladder: one present for each day of the server's calendar, a step higher on each
/// day in a row. A missed day, or the last step, starts it anew.
class DailyBonusService : public IDependent {
public:
    /// At the start. A player who is well past the owl's introduction gets the bonus without it.
    void Init();

    bool IsAcivated() const { return Saved().IsAcivated(); }
    bool IsCanActivated() const { return !IsAcivated() && Level() >= GetActivationLevel(); }
    void Activate();

    /// Notices a new day. Nothing else does: there is no timer.
    void CheckCurrentDay();
    bool IsCanGetReward();
    /// Once a day.
    void GetRewardFromCurrentDay();

    /// Today's present has been taken.
    bool IsGettingCurrent() const { return Saved().IsGettingCurrent(); }
    /// The step that is taken next, from 0.
    int GetCurrentDay() const { return Saved().GetCurrentDay(); }
    int GetSpendedDay() const { return Saved().SpendDay(); }
    static std::vector<std::vector<PackageContent>> GetAllContent() { return Config()->Rewards; }
    static int GetActivationLevel() { return Config()->ActivationLevel; }

private:
    static std::shared_ptr<const DailyBonusConfig> Config();
    DailyBonusData& Saved() const { return UserData->dailyBonusData; }
    int Level() const { return UserData->playerData.GetLevel(); }

    Dependency<UserDataContainer> UserData{this};
    Dependency<IGameContentService> ContentService{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
};

} // namespace Tallow
