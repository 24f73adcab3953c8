/*
 * Books a daily reward by moving the day counter on by one and noting the server time.
 */
#include "data/state/sections/DailyBonusData.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

void DailyBonusData::GetReward() {
    spendDay = GetCurrentDay();
    getRewardTime = ServerTime::ToUnixTimeSeconds();
    Store(isGettingCurrent, 1);
}

// A reward date can't lie in the future.
void DailyBonusData::KeepInReach() { Limit(getRewardTime, ServerTime::ToUnixTimeSeconds()); }

} // namespace Tallow
