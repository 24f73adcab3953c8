#include "data/state/Belongings.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/AchievementsConfig.h"
#include "data/state/UserDataContainer.h"
#include "framework/core/ServerTime.h"

namespace Tallow {
namespace {

/// In the reported state: what is his for good.
constexpr const char* Kept[] = {
    "/bonusesData/bonuses",
    "/bonusesData/amulets",
    "/boostersData/boosters",
    "/workersData/internalWorkers",
    "/decorationSkinsData/skins",
    "/decorationSkinsData/decorations",
    "/achievements/achievementAwards",
    "/paymentsData/transactions",
    "/dailyBonusData/getRewardTime",
};

/// Until when he has something. What has ended is as good as none.
std::int64_t StillLasting(std::int64_t end) { return end > ServerTime::ToUnixTimeSeconds() ? end : 0; }

void AddHelpers(JsonArray& all, const UserDataContainer& town) {
    const auto& timers = town.workersData.Workers();
    for (const BuildingType building : EnumValues<BuildingType>()) {
        const int support = WorkerInfo{building, WorkerType::Support}.GetId();
        const bool isHired = timers.contains(support) && timers.at(support).Duration != TimerData::Eternal;
        all.push_back(isHired ? StillLasting(town.workersData.GetEndTimeWorker(support)) : 0);
        // A visit moves a finished order from the worker's timer to the bonuses that wait for the player.
        const int generator = WorkerInfo{building, WorkerType::BonusGenerator}.GetId();
        all.push_back(town.bonusesData.GetGeneratorsCount(building) + timers.contains(generator));
    }
}

void AddAchievements(JsonArray& all, const UserDataContainer& town) {
    const auto config = DataHolder::Instance().TryGetData<AchievementsConfig>();
    if (!config) return;
    for (const AchievementData& achievement : config->data) {
        const Achievement reached =
            town.achievements.Achievements().ValueOr(achievement.Id, {.CurrentStage = -1});
        const bool countsVisits = achievement.ConditionType == ConditionType::Retention;
        all.push_back({countsVisits ? 0 : reached.Value, reached.CurrentStage, reached.AwardsGot});
    }
}

/// The step of an event that is over counts no longer. A visit may have ended it on the other device alone.
int KitchenStep(const UserDataContainer& town, const UserDataContainer& other) {
    constexpr int First = 1; // 0 until he has been there
    if (other.cookingEventData.IsFinished(town.cookingEventData.GetLastUnfinishedEvent())) return First;
    return std::max(town.playerData.GetProperty(GamePropertyNames::CookingEventLevel), First);
}

JsonArray BelongingsIn(const UserDataContainer& town, const UserDataContainer& other) {
    const PlayerData& player = town.playerData;
    JsonArray all{player.GetLevel(), player.GetProperty(GamePropertyNames::Gold), KitchenStep(town, other),
                  StillLasting(player.GetProperty(GamePropertyNames::InfinityLivesEnd))};
    for (const PackageType booster : EnumValues<PackageType>())
        all.push_back(StillLasting(town.boostersData.GetBoosterTimer(int(booster))));
    AddHelpers(all, town);
    AddAchievements(all, town);
    const JsonValue state = town.ReportedState();
    for (const char* path : Kept) all.push_back(state.at_pointer(path));
    return all;
}

} // namespace

bool HoldTheSame(const UserDataContainer& one, const UserDataContainer& other) {
    return BelongingsIn(one, other) == BelongingsIn(other, one);
}

} // namespace Tallow
