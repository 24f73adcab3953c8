#pragma once
#include "data/state/AbstractUserData.h"
#include "platform/core/Numbers.h"

namespace Tallow {

/// The days of the daily bonus that the player has taken.
class DailyBonusData : public UserData<DailyBonusData> {
public:
    USER_PROPERTY(bool, IsAcivated, isAcivated)
    USER_PROPERTY(int, SpendDay, spendDay)
    USER_PROPERTY(bool, IsGettingCurrent, isGettingCurrent)
    int GetRewardTime() const { return getRewardTime; }
    /// The day that is rewarded next, from 1.
    int GetCurrentDay() const { return LimitedSum(spendDay, 1); }
    void GetReward();
    void KeepInReach() override;

private:
    int spendDay = 0, getRewardTime = 0, isGettingCurrent = 0, isAcivated = 0;
    BOOST_DESCRIBE_CLASS(DailyBonusData, (), (), (), (spendDay, getRewardTime, isGettingCurrent, isAcivated))
};

} // namespace Tallow
