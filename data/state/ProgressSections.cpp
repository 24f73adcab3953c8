/*
 * Records achievements and their awards, hired workers with their tutorials, and the skins of
 * decorations. Timed workers are judged against the server's time, while eternal and used ones are
 * plain sets of ids. The two Migrate methods read a configuration from DataHolder and fill in what
 * a player of the given level should already have; without that configuration they log an error
 * and change nothing. WorkersDataHelper links bonuses to workers through one table, read in both
 * directions.
 */
#include "data/state/ProgressSections.h"

#include "data/config/DataHolder.h"
#include "data/config/TownConfigs.h"
#include "data/config/WorkersConfigs.h"
#include "data/state/TownSections.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/helpers/StaticSettings.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"WorkersData">;

void AchievementsData::UpdateAchievement(const Achievement& data) {
    if (Achievement* known = achievements.TryGet(data.Id)) {
        // Value is an increment and CurrentStage an absolute number: a known 10 at stage 2,
        // updated with 5 at stage 1, becomes 15 at stage 2. AwardsGot isn't taken from the update
        // here, only when the achievement is new.
        known->Value += data.Value;
        known->CurrentStage = std::max(known->CurrentStage, data.CurrentStage);
    } else {
        achievements[data.Id] = data;
    }
    Invalidate();
}

void AchievementsData::ResetAchievementProgress(int achievementId) {
    if (Achievement* known = achievements.TryGet(achievementId)) Store(known->Value, 0);
}

int AchievementsData::GetCurrentAchievementStage(int achievementId) const {
    const Achievement* known = achievements.TryGet(achievementId);
    return known ? known->CurrentStage : 0;
}

void AchievementsData::AddAchievementAward(int achievementId, const AchievementAward& award) {
    // An award id counts once in rewardCounter, and its first type is kept. AwardsGot goes up at
    // each call, provided the achievement is known.
    if (achievementAwards.TryAdd(award.Id, award.Type)) ++rewardCounter;
    if (Achievement* known = achievements.TryGet(achievementId)) ++known->AwardsGot;
    Invalidate();
}

void WorkersData::RemoveTimer(int timerId) {
    if (workers.erase(timerId)) Invalidate();
}

std::int64_t WorkersData::GetEndTimeWorker(int workerId) const {
    const WorkerTimer& timer = workers.at(workerId);
    // Widened before the addition, because the sum may not fit an int: 2000000000 + 200000000 is
    // above 2147483647. The at() above needs an existing timer.
    return std::int64_t(timer.StartTime) + timer.Duration;
}

bool WorkersData::IsActiveWorker(int workerId) const {
    // The check for a timer has to come first, as GetEndTimeWorker requires one. A timer from 1000
    // lasting 60 is active at 1059 and no longer at 1060; its entry stays until RemoveTimer.
    return workers.contains(workerId) && GetEndTimeWorker(workerId) > ServerTime::ToUnixTimeSeconds();
}

void WorkersData::AddWorkerEternal(int workerId) {
    // The map serves as a set, with the id as both key and value, so adding an id twice changes
    // nothing.
    if (internalWorkers.TryAdd(workerId, workerId)) Invalidate();
}

void WorkersData::AddWorkerUsed(int workerId) {
    if (usedWorkers.TryAdd(workerId, workerId)) Invalidate();
}

void WorkersData::ShowOpenWorkerWindowTutorial(int workerId) {
    // A worker without an entry gets one here, with the other step still not shown.
    workerTutorials[workerId].ShowOpenWorkerWindowTutorial();
    Invalidate();
}

void WorkersData::ShowStartWindowTutorial(int workerId) {
    workerTutorials[workerId].ShowStartWindowTutorial();
    Invalidate();
}

bool WorkersData::IsOpenWorkerWindowTutorialShown(int workerId) const {
    const BonusTutorialData* tutorial = workerTutorials.TryGet(workerId);
    return tutorial && tutorial->IsShowOpenWorkerWindowTutorialActed();
}

bool WorkersData::IsStartWindowActed(int workerId) const {
    const BonusTutorialData* tutorial = workerTutorials.TryGet(workerId);
    return tutorial && tutorial->IsStartWindowTutorialActed();
}

bool WorkersData::IsTutorialFinished(int workerId) const {
    const BonusTutorialData* tutorial = workerTutorials.TryGet(workerId);
    return tutorial && tutorial->IsBonusTutorialFinished();
}

void WorkersData::Migrate(int playerLevel) {
    auto tutorials = DataHolder::Instance().TryGetData<WorkerTutorialsConfig>();
    if (!tutorials || tutorials->empty()) return Log().Error("Cant get tutorialsData");
    // Each level has a guarded call of its own, since reading its number or its steps can throw.
    for (const auto& [level, steps] : *tutorials)
        Guarded("The worker tutorial of level " + level, [&] {
            if (CommonExtensions::ToInt(level) <= playerLevel) MigrateTutorial(steps);
        });
}

void WorkersData::MigrateTutorial(const std::string& steps) {
    auto parts = Split(steps, StaticSettings::DataSeparator);
    if (parts.size() < 3) throw FormatError("Expected Building/openWorkerStep/startWindowStep");
    WorkerInfo worker{CommonExtensions::ToEnum<BuildingType>(parts[0]), WorkerType::Support};
    int openWorker = CommonExtensions::ToInt(parts[1]), startWindow = CommonExtensions::ToInt(parts[2]);
    Log().Warn(Format("Migrate data building {0} open worker {1} start window {2}", parts[0], openWorker,
                      startWindow));
    // Replaces the worker's whole entry. The parts Mill, 1 and 0 mark the Mill's support worker as
    // having seen the first step but not the second, so his tutorial isn't finished.
    workerTutorials[worker.GetId()] = {openWorker, startWindow};
}

namespace {

const std::pair<BonusType, WorkerInfo> Generators[] = {
    {BonusType::Basket, {BuildingType::Gardenbed, WorkerType::BonusGenerator}},
    {BonusType::Rooster, {BuildingType::PoultryYard, WorkerType::BonusGenerator}},
    {BonusType::Tractor, {BuildingType::Mill, WorkerType::BonusGenerator}},
};

std::string SkinKey(const std::string& name, int skinIndex) { return name + "_" + std::to_string(skinIndex); }

} // namespace

int WorkersDataHelper::GetWorkerIdFromBonusType(BonusType type) {
    for (const auto& [bonus, worker] : Generators)
        if (bonus == type) return worker.GetId();
    throw NotFoundError(Format("Not found map from bonus {0}", EnumName(type)));
}

// Returns an int rather than a BonusType so that it can also say "none"; the opposite look-up
// throws instead.
int WorkersDataHelper::GetBonusFromWorkerId(int workerId) {
    for (const auto& [bonus, worker] : Generators)
        if (worker.GetId() == workerId) return int(bonus);
    return -1;
}

int DecorationSkinsData::GetSkin(const std::string& name) const {
    // An unknown decoration gives 0 just as one with skin 0 does; HasDecoration tells them apart.
    const int* skin = decorations.TryGet(name);
    return skin ? *skin : 0;
}

bool DecorationSkinsData::IsSkinAvailable(const std::string& name, int skinIndex) const {
    return HasDecoration(name) && skins.contains(SkinKey(name, skinIndex));
}

void DecorationSkinsData::AddSkin(const std::string& name, int skinIndex) {
    // Holds the chosen skin, one for each decoration, while `skins` collects the owned ones under
    // keys such as "Bench_2".
    decorations[name] = skinIndex;
    Store(skins[SkinKey(name, skinIndex)], name);
}

void DecorationSkinsData::Migrate(int playerLevel) {
    auto config = DataHolder::Instance().TryGetData<DecorSkinsConfig>();
    if (!config || config->empty())
        return QLog::LoggerOf<"DecorationSkinsData">().Error("Cant get DecorSkinData");
    // Decorations already known are passed over, because AddSkin also chooses the skin and would
    // set the player's choice back to 0.
    for (const auto& [name, decoration] : *config)
        if (decoration.Level <= playerLevel && !HasDecoration(name) && !skins.contains(SkinKey(name, 0)))
            AddSkin(name, 0);
    Invalidate();
}

} // namespace Tallow
