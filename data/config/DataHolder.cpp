#include "data/config/DataHolder.h"

#include "data/config/AchievementsConfigs.h"
#include "data/config/AnalyticsConfigs.h"
#include "data/config/BoardConfigs.h"
#include "data/config/EventsConfigs.h"
#include "data/config/GiftsConfigs.h"
#include "data/config/LevelConfigs.h"
#include "data/config/NotificationsConfig.h"
#include "data/config/TownConfigs.h"
#include "data/config/TutorialsData.h"
#include "data/config/WorkersConfigs.h"
#include "data/state/UserDataContainer.h"
#include "data/story/SavesManager.h"
#include "engine/QuillConfig.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"DataHolder">;

namespace {

struct Pack {
    const char* Path;
    void (*Read)(DataHolder& holder, const DataLoader& loader, const char* path);
};

template <class T>
void BuildIn(DataHolder& holder, const DataLoader& loader, const char* path) {
    holder.SetData(loader.LoadBuildIn<T>(path));
}
template <class T>
void Config(DataHolder& holder, const DataLoader& loader, const char* path) {
    holder.SetData(loader.Load<T>(std::string("config/") + path));
}
void BuildingColors(DataHolder& holder, const DataLoader& loader, const char* path) {
    for (BuildingType building : EnumValues<BuildingType>())
        holder.SetData(loader.Load<BuildingViewData>(Format("config/{0}/{1}", path, EnumName(building))),
                       building);
}

/// The town's records follow from the level events and the buildings.
void Story(DataHolder& holder, const DataLoader& loader, const char*) {
    auto levels = DataManager::Load(loader);
    holder.SetData(DataHelper::ParseToEditorLevelEvent(levels));
    holder.SetData(SavesManager::Load(loader, *holder.TryGetData<ObjectsData>(), levels));
}

/// Every pack, and the record that it fills.
constexpr Pack Packs[] = {
    {"Data/analytics", BuildIn<AnalyticsConfig>},
    {"Data/defaultUserData", BuildIn<DefaultUserData>},
    {"common/homeLevelsData", Config<HomeData>},
    {"achievements/achievements", Config<AchievementsConfig>},
    {"common/startBoosterPackages", Config<StartLevelPackagesData>},
    {"common/daysData", Config<DaysData>},
    {"common/tooltipKeysData", Config<TooltipKeysConfig>},
    {"workers/workerPrices", Config<WorkerPricesConfig>},
    {"amulets/amuletTexts", Config<AmuletTextsConfig>},
    {"amulets/amuletPrices", Config<AmuletPricesConfig>},
    {"workers/workerTexts", Config<WorkerTextsData>},
    {"common/objects", Config<ObjectsData>},
    {"serialized_levels", Story},
    {"common/newDayDialogues", Config<NewDayDialoguesData>},
    {"workers/workingTimes", Config<WorkerTimesData>},
    {"common/rainbow", Config<RainbowData>},
    {"settings/slot_replacer", Config<ReplacerData<SlotType>>},
    {"settings/cell_replacer", Config<CellViewReplacerData>},
    {"achievements/awardTexts", Config<DecorationAwardTexts>},
    {"achievements/decorationsPerHomeLevel", Config<DecorationsPerBuildingLevel>},
    {"achievements/awardInfos", Config<DecorationsAwardInfo>},
    {"common/decorSkinsData", Config<DecorSkinsConfig>},
    {"common/supportBuildingsModificators", Config<SupportBuildingsModificatorsConfig>},
    {"common/awards", Config<LevelAwardData>},
    {"common/payments", Config<PaymentConfig>},
    {"common/notifications", Config<NotificationsConfig>},
    {"common/unlockingBonuses", Config<UnlockingBonusesConfig>},
    {"common/unlockingBoosters", Config<UnlockedBoostersLevels>},
    {"common/lockersDialoguesData", Config<LockersDialoguesData>},
    {"common/dailybonus", Config<DailyBonusConfig>},
    {"common/finalBlast", Config<FinalBlastData>},
    {"common/startBundleMapData", Config<StartBundleMapData>},
    {"common/specialreward", Config<SpecialRewardConfig>},
    {"common/tutorial", Config<TutorialsData>},
    {"common/colorPolicy", Config<ColorPolicyConfig>},
    {"common/forceSocial", Config<ForceSocialConfig>},
    {"common/helpsystem", Config<HelpSystemConfig>},
    {"common/rateus", Config<RateUsConfig>},
    {"common/treashure", Config<TreasureConfig>},
    {"common/forbiddenAnalyticsEvents", Config<ForbiddenAnalyticsEventsConfig>},
    {"common/updateletter", Config<UpdateLetterConfig>},
    {"common/characterLayerPositionOnBuildings", Config<CharacterLayerPositionOnBuildings>},
    {"common/cashVault", Config<CashVaultConfig>},
    {"common/eventLevelsData", Config<CookingEventLevelsData>},
    {"common/homeUpgradeData", Config<HomeUpgradeData>},
    {"common/cumulativeOffer", Config<CumulativeOfferConfig>},
    {"settings/settings", Config<QuillEngine::QuillSettings>},
    {"workers/workerTutorials", Config<WorkerTutorialsConfig>},
    {"common/announcementEvent", Config<AnnouncementEventConfig>},
    {"building_colors", BuildingColors},
};

} // namespace

DataHolder& DataHolder::Instance() {
    static DataHolder holder;
    return holder;
}

std::shared_ptr<const void> DataHolder::Find(std::type_index type) const {
    auto* found = _data.TryGet(type);
    return found ? *found : nullptr;
}

void DataHolder::FailAsUnknown(const std::type_info& type) {
    Log().Error("1 Can't get data by type " + TypeName(type));
}

void DataHolder::LoadConfigs() {
    DataLoader loader;
    for (const Pack& pack : Packs) pack.Read(*this, loader, pack.Path);
}

} // namespace Tallow
