/*
 * Keeps what the save knows of the workers in maps by worker id: timers, eternal workers, those
 * already used and the tutorial steps shown. IsActiveWorker looks at the timers alone, so an
 * eternal worker has to be asked for separately. Migrate fills in tutorial steps from the config
 * by the player's level. The helpers at the end translate between a bonus and its worker's id,
 * both from one table.
 */
#include "data/state/sections/WorkersData.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/WorkerTutorialsConfig.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/helpers/StaticSettings.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void WorkersData::RemoveTimer(int timerId) {
    if (workers.erase(timerId)) Invalidate();
}

std::int64_t WorkersData::GetEndTimeWorker(int workerId) const {
    const WorkerTimer& timer = workers.at(workerId);
    // Added in 64 bits: a start of 2,000,000,000 and a duration of 200,000,000 give 2,200,000,000,
    // more than an int holds.
    return std::int64_t(timer.StartTime) + timer.Duration;
}

bool WorkersData::IsActiveWorker(int workerId) const {
    // The timer is looked for first because GetEndTimeWorker needs one. In the very second of its
    // end a worker is no longer active.
    return workers.contains(workerId) && GetEndTimeWorker(workerId) > ServerTime::ToUnixTimeSeconds();
}

void WorkersData::KeepInReach() {
    for (auto& [id, timer] : workers) // a shift that lasts longer does no harm
        if (WorkerInfo::FromId(id).WorkerType == WorkerType::BonusGenerator)
            Limit(timer.StartTime, ServerTime::ToUnixTimeSeconds());
}

void WorkersData::AddWorkerEternal(int workerId) {
    if (internalWorkers.TryAdd(workerId, workerId)) Invalidate();
}

void WorkersData::AddWorkerUsed(int workerId) {
    if (usedWorkers.TryAdd(workerId, workerId)) Invalidate();
}

void WorkersData::ShowOpenWorkerWindowTutorial(int workerId) {
    // A worker without an entry gets one here with both steps unshown, and then this step is
    // marked.
    workerTutorials[workerId].ShowOpenWorkerWindowTutorial();
    Invalidate();
}

void WorkersData::ShowStartWindowTutorial(int workerId) {
    workerTutorials[workerId].ShowStartWindowTutorial();
    Invalidate();
}

bool WorkersData::IsOpenWorkerWindowTutorialShown(int workerId) const {
    // No entry means that no step was shown, and asking doesn't create one.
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
    for (const auto& [level, steps] : *tutorials)
        Guarded("The worker tutorial of level " + level, [&] {
            // The level is a text key, so it is parsed inside the guard like the steps. At player
            // level 10 the entry of level 10 is still migrated, that of 11 is not.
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
    // Written only once every part has been parsed, and over whatever the worker had before. Steps
    // of 1 and 0 mean that the worker's window was shown and the start window was not.
    workerTutorials[worker.GetId()] = {openWorker, startWindow};
}

// Both lookups below search these rows, so a new row serves both directions.
static const std::pair<BonusType, WorkerInfo> Generators[] = {
    {BonusType::Basket, {BuildingType::Gardenbed, WorkerType::BonusGenerator}},
    {BonusType::Rooster, {BuildingType::PoultryYard, WorkerType::BonusGenerator}},
    {BonusType::Tractor, {BuildingType::Mill, WorkerType::BonusGenerator}},
};

int WorkersDataHelper::GetWorkerIdFromBonusType(BonusType type) {
    for (const auto& [bonus, worker] : Generators)
        if (bonus == type) return worker.GetId();
    // A bonus without a row is an error, while a worker without one is an ordinary case and gives
    // -1.
    throw NotFoundError(Format("Not found map from bonus {0}", EnumName(type)));
}

int WorkersDataHelper::GetBonusFromWorkerId(int workerId) {
    for (const auto& [bonus, worker] : Generators)
        if (worker.GetId() == workerId) return int(bonus);
    return -1;
}

} // namespace Tallow
