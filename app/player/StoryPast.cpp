/*
 * Writes a believable history into a player's data. Give derives it from the level: it reads the
 * configuration for finished lessons, boosters and the discount, then replays the story events
 * level by level to hand out workers and amulets. SettleGreetings stands apart and needs no level.
 * Both change the container they are given and leave saving to the caller.
 */
#include "app/player/StoryPast.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/config/packs/UnlockedBoostersLevels.h"
#include "data/economy/PaymentConfig.h"
#include "data/story/DataFields.h"
#include "data/story/LevelEventsGetter.h"
#include "framework/core/ServerTime.h"
#include "framework/timers/TimerData.h"

namespace Tallow::StoryPast {

std::vector<int> LessonsBefore(int level) {
    std::vector<int> lessons;
    // The comparison is strict: for level 5 a lesson triggered by level 4 counts as finished,
    // while the one for level 5 is still to come. Lessons with another trigger or a non-zero scope
    // are left out.
    for (const TutorialData& lesson : DataHolder::Instance().TryGetData<TutorialsData>()->Tutorials)
        if (lesson.TriggerType == TriggerType::StartLevel && lesson.LevelScope == 0 &&
            lesson.TriggerId < level)
            lessons.push_back(lesson.Id);
    return lessons;
}

static void MeetWorker(UserDataContainer& player, const DataFields& fields) {
    const WorkerInfo worker{fields.Enum<BuildingType>(0), fields.Enum<WorkerType>(1)};
    WorkersData& workers = player.workersData;
    workers.ShowOpenWorkerWindowTutorial(worker.GetId());
    // A bonus generator is only marked as used: it gets neither the start window's tutorial nor
    // the gift below.
    if (worker.WorkerType == WorkerType::BonusGenerator) return workers.AddWorkerUsed(worker.GetId());
    workers.ShowStartWindowTutorial(worker.GetId());
    if (worker.ForBuilding != BuildingType::Gardenbed) return;
    workers.AddWorkerEternal(worker.GetId()); // a gift
    workers.AddTimer({worker.GetId(), ServerTime::ToUnixTimeSeconds(), TimerData::Eternal});
}

/// The first is a gift; the others are his to buy.
static void MeetAmulet(UserDataContainer& player, const DataFields& fields) {
    const auto building = fields.Enum<BuildingType>(0);
    if (building == BuildingType::Gardenbed) player.bonusesData.AddAmulet(int(building));
}

void Give(UserDataContainer& player, int level) {
    player.playerData.SetPlayerName("Robin"); // he was asked for one
    player.finishedTutorialIds = LessonsBefore(level);
    player.decorationSkinsData.Migrate(level);
    if (level > DataHolder::Instance().TryGetData<PaymentConfig>()->StartDiscountLevel)
        player.offers.SetCompleteDiscount(true);
    for (const auto& [booster, first] :
         DataHolder::Instance().TryGetData<UnlockedBoostersLevels>()->Container) {
        // A booster that first appears at level 7 is unlocked for a player at level 7, but its
        // tutorial counts as done only from level 8 on.
        if (first.Level <= level) player.unlockedBoostersData.OnBoosterUnlocked(int(booster));
        if (first.Level < level) player.unlockedBoostersData.OnBoosterTutorialDone();
    }
    // The level itself is included, unlike in LessonsBefore, so events attached to it have
    // happened too. At level 3 the events of 1, 2 and 3 are replayed in that order.
    for (int past = 1; past <= level; ++past)
        for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(past)) {
            if (event.Type == LevelEventType::AddWorker) MeetWorker(player, DataFields(event.Data));
            if (event.Type == LevelEventType::OpenAmulet) MeetAmulet(player, DataFields(event.Data));
            if (event.Type == LevelEventType::DecorationTutorial2)
                for (int step : {1, 2}) player.decorationSkinsData.FinishTutorial(step);
        }
}

void SettleGreetings(UserDataContainer& player) {
    player.generalData.SetIsGettingTreasure(true);
    player.generalData.SetIsCompelteRateApp(true);
    player.generalData.SetFirstForceComplete(true);
    player.generalData.SetNextTimeForce(std::numeric_limits<int>::max());
    // A daily bonus that is already active stays as it is, so a second call takes no further
    // reward.
    if (player.dailyBonusData.IsAcivated()) return;
    player.dailyBonusData.SetIsAcivated(true);
    player.dailyBonusData.SetSpendDay(-1);
    player.dailyBonusData.GetReward();
}

} // namespace Tallow::StoryPast
