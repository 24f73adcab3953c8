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
};

/// Until when he has what runs out.
std::vector<std::int64_t> EndsIn(const UserDataContainer& town) {
    std::vector<std::int64_t> ends{town.playerData.GetProperty(GamePropertyNames::InfinityLivesEnd)};
    for (const PackageType booster : EnumValues<PackageType>())
        ends.push_back(town.boostersData.GetBoosterTimer(int(booster)));
    const auto& timers = town.workersData.Workers();
    for (const BuildingType building : EnumValues<BuildingType>()) {
        const int support = WorkerInfo{building, WorkerType::Support}.GetId();
        const bool isHired = timers.contains(support) && timers.at(support).Duration != TimerData::Eternal;
        ends.push_back(isHired ? town.workersData.GetEndTimeWorker(support) : 0);
    }
    return ends;
}

/// A visit moves a finished order from the worker's timer to the bonuses that wait for the player.
void AddOrders(JsonArray& all, const UserDataContainer& town) {
    for (const BuildingType building : EnumValues<BuildingType>()) {
        const int generator = WorkerInfo{building, WorkerType::BonusGenerator}.GetId();
        all.push_back(town.bonusesData.GetGeneratorsCount(building) +
                      town.workersData.Workers().contains(generator));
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
    constexpr int Day = 24 * 60 * 60;
    const PlayerData& player = town.playerData;
    JsonArray all{player.GetLevel(), player.GetProperty(GamePropertyNames::Gold), KitchenStep(town, other),
                  town.dailyBonusData.GetRewardTime() / Day}; // each device gives him the day's present
    AddOrders(all, town);
    AddAchievements(all, town);
    const JsonValue state = town.ReportedState();
    for (const char* path : Kept) all.push_back(state.at_pointer(path));
    return all;
}

} // namespace

bool HoldTheSame(const UserDataContainer& own, const UserDataContainer& copy) {
    const auto lastsAsLong = [now = std::int64_t(ServerTime::ToUnixTimeSeconds())](auto inOwn, auto inCopy) {
        return inCopy <= std::max(inOwn, now);
    };
    return std::ranges::equal(EndsIn(own), EndsIn(copy), lastsAsLong) &&
           BelongingsIn(own, copy) == BelongingsIn(copy, own);
}

} // namespace Tallow
