/*
 * Works out from the saved time of the last present whether another is due, and at which step. A
 * new day shows in the saved state only after CheckCurrentDay has run.
 */
#include "town/gifts/daily/DailyBonusService.h"

#include "data/config/DataHolder.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

std::shared_ptr<const DailyBonusConfig> DailyBonusService::Config() {
    auto config = DataHolder::Instance().TryGetData<DailyBonusConfig>();
    if (!config) throw NotFoundError("DailyBonus config not found");
    return config;
}

void DailyBonusService::Init() {
    constexpr int LastLevelOfTheIntroduction = 11;
    // Makes a missing config fail at the start, whatever the player's level.
    Config();
    if (Level() > LastLevelOfTheIntroduction && !IsAcivated()) Activate();
    if (IsAcivated()) CheckCurrentDay();
}

void DailyBonusService::Activate() {
    Saved().SetIsAcivated(true);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void DailyBonusService::CheckCurrentDay() {
    using std::chrono::days;
    const std::chrono::sys_seconds taken{std::chrono::seconds(Saved().GetRewardTime())};
    // Counts from the midnight, in UTC, after the last present. Taken on Monday at 15:00, it gives
    // 9 hours on Tuesday at 09:00, so the next step is due. From Wednesday 00:00 it is a full day
    // or more, and the ladder starts anew.
    const auto sinceNextDay = ServerTime::UtcNow() - (std::chrono::floor<days>(taken) + days(1));
    if (sinceNextDay <= days(0)) return;
    Saved().SetIsGettingCurrent(false);
    if (sinceNextDay >= days(1) || GetCurrentDay() >= Config()->StepsCount) Saved().SetSpendDay(-1);
}

bool DailyBonusService::IsCanGetReward() {
    if (!IsAcivated()) return false;
    CheckCurrentDay();
    return !IsGettingCurrent();
}

void DailyBonusService::GetRewardFromCurrentDay() {
    if (IsGettingCurrent()) return;
    const int day = GetCurrentDay();
    const std::vector<PackageContent> rewards = Config()->GetContentFromDay(day);
    Log().Info("GetRewardFromCurrentDay rewards: " + ToJson(rewards));
    Saved().GetReward(); // first: a grant saves, and must not reach the disk without its mark
    try {
        for (const PackageContent& content : rewards)
            ContentService->AddContentWithSource(content, Format("dailybonus_{0}", day));
    } catch (...) {
        // Puts the step back: if step 3 failed, 2 is again the last one spent.
        Saved().SetSpendDay(day - 1);
        Saved().SetIsGettingCurrent(false);
        throw;
    }
    Log().Info("dailyBonusData: " + ToJson(Saved()));
    Synchronization->StartSynchronization();
}

} // namespace Tallow
