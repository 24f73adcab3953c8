/*
 * Fills the registry of configuration records from a fixed table that pairs each pack's path with
 * a function that reads it. The constructor runs `LoadConfigs` over the whole table; a later call
 * with a file name runs only the entries whose path begins that name. Each function loads through
 * a `DataLoader` and hands its result to `SetData`, which puts a new shared record in the place of
 * the old one, so readers that still hold the old one are not disturbed. The order of the table
 * matters, since the story entry uses the objects record that an earlier entry has set.
 */
#include "data/config/DataHolder.h"

#include "data/config/DataLoader.h"
#include "data/config/packs/AchievementsConfig.h"
#include "data/config/packs/AmuletPricesConfig.h"
#include "data/config/packs/AmuletTextsConfig.h"
#include "data/config/packs/AnalyticsConfig.h"
#include "data/config/packs/AnnouncementEventConfig.h"
#include "data/config/packs/BuildingViewData.h"
#include "data/config/packs/CashVaultConfig.h"
#include "data/config/packs/CharacterLayerPositionOnBuildings.h"
#include "data/config/packs/ColorPolicyConfig.h"
#include "data/config/packs/CookingEventLevelsData.h"
#include "data/config/packs/CumulativeOfferConfig.h"
#include "data/config/packs/DailyBonusConfig.h"
#include "data/config/packs/DaysData.h"
#include "data/config/packs/DecorSkinsConfig.h"
#include "data/config/packs/DecorationAwardTexts.h"
#include "data/config/packs/DecorationsAwardInfo.h"
#include "data/config/packs/DecorationsPerBuildingLevel.h"
#include "data/config/packs/DefaultUserData.h"
#include "data/config/packs/FinalBlastData.h"
#include "data/config/packs/ForbiddenAnalyticsEventsConfig.h"
#include "data/config/packs/ForceSocialConfig.h"
#include "data/config/packs/HelpSystemConfig.h"
#include "data/config/packs/HomeData.h"
#include "data/config/packs/HomeUpgradeData.h"
#include "data/config/packs/LevelAwardData.h"
#include "data/config/packs/LockersDialoguesData.h"
#include "data/config/packs/NewDayDialoguesData.h"
#include "data/config/packs/NotificationsConfig.h"
#include "data/config/packs/ObjectsData.h"
#include "data/config/packs/RainbowData.h"
#include "data/config/packs/RateUsConfig.h"
#include "data/config/packs/ReplacerData.h"
#include "data/config/packs/SpecialRewardConfig.h"
#include "data/config/packs/StartBundleMapData.h"
#include "data/config/packs/StartLevelPackagesData.h"
#include "data/config/packs/SupportBuildingsModificatorsConfig.h"
#include "data/config/packs/TooltipKeysConfig.h"
#include "data/config/packs/TreasureConfig.h"
#include "data/config/packs/TutorialsData.h"
#include "data/config/packs/UnlockedBoostersLevels.h"
#include "data/config/packs/UnlockingBonusesConfig.h"
#include "data/config/packs/UpdateLetterConfig.h"
#include "data/config/packs/WorkerPricesConfig.h"
#include "data/config/packs/WorkerTextsData.h"
#include "data/config/packs/WorkerTimesData.h"
#include "data/config/packs/WorkerTutorialsConfig.h"
#include "data/economy/PaymentConfig.h"
#include "data/story/SavesManager.h"
#include "engine/QuillConfig.h"
#include "platform/core/GameRun.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace {

// One row of the table. `Path` has two uses: `LoadConfigs` compares it with the name of a changed
// file, and `Read` gets it to find the pack. `Read` is a plain function pointer, which lets the
// table be constexpr while each instance of the templates below fixes its own record type.
struct Pack {
    const char* Path;
    void (*Read)(DataHolder& holder, const DataLoader& loader, const char* path);
};

// For packs that are never downloaded. The path goes to the loader as it is, so "Data/analytics"
// is the asset "Data/analytics.json" and does not lie in the folder of the built-in packs.
template <class T>
void BuildIn(DataHolder& holder, const DataLoader& loader, const char* path) {
    holder.SetData(loader.LoadBuildIn<T>(path));
}
// For packs with a downloaded and a built-in copy; the loader chooses between them.
template <class T>
void Config(DataHolder& holder, const DataLoader& loader, const char* path) {
    // The table leaves out the common folder: "common/payments" is loaded as
    // "config/common/payments". Names given to `LoadConfigs` must leave it out too, or they match
    // no entry.
    holder.SetData(loader.Load<T>(std::string("config/") + path));
}
// One file for each building, named after the enum value, all of one record type and therefore
// kept by key.
void BuildingColors(DataHolder& holder, const DataLoader& loader, const char* path) {
    // Each keyed `SetData` copies the present table, replaces one entry and sets the copy. During
    // a new load the buildings not yet reached keep their earlier record, and a table that
    // somebody holds does not change. A building without a file gets a record with defaults.
    for (BuildingType building : EnumValues<BuildingType>())
        holder.SetData(loader.Load<BuildingViewData>(Format("config/{0}/{1}", path, EnumName(building))),
                       building);
}

/// The town's records follow from the level events and the buildings.
void Story(DataHolder& holder, const DataLoader& loader, const char*) {
    // Loaded once and used for both records below, so that they rest on the same level events. The
    // path is not needed here; in the table it serves only to match file names.
    auto levels = DataManager::Load(loader);
    holder.SetData(DataHelper::ParseToEditorLevelEvent(levels));
    // The record is dereferenced without a test, so "common/objects" must stand before
    // "serialized_levels" in the table. It is there even when its file is missing, because `Load`
    // then returns defaults and `Config` sets those.
    holder.SetData(SavesManager::Load(loader, *holder.TryGetData<ObjectsData>(), levels));
}

/// Every pack, and the record that it fills, in the order in which they are read.
constexpr Pack LoaderPathStorage[] = {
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

// The first call builds the holder and with it reads every pack. The reading functions get the
// holder as an argument and must not call `Instance`, since on that first load the constructor has
// not returned yet.
DataHolder& DataHolder::Instance() {
    static PerRun<DataHolder> holder;
    return *holder.Get([] { return new DataHolder; });
}

// Only logs; `TryGetData` then returns null, and the caller has to deal with it. The leading 1
// marks a lookup by type, the 2 below one by key.
void DataHolder::FailAsUnknown(const std::type_info& type) {
    Log().Error("1 Can't get data by type " + TypeName(type));
}

// Reached both when no table of that kind was ever set and when the table lacks the key. The
// message names the key alone, not the record type.
void DataHolder::FailAsUnknown(const std::string& key) { Log().Error("2 Can't get data by type " + key); }

// An empty name reads all packs in the order of the table. Records are replaced one after the
// other, so a reader in between can meet new ones beside old ones.
void DataHolder::LoadConfigs(std::string_view file) {
    DataLoader loader;
    // The pack's path has to be the beginning of the file's name, which covers the extension and
    // whole folders alike: "common/payments.json" matches "common/payments", and any file below
    // "building_colors/" reads all buildings again. A new entry whose path begins another entry's
    // path would be read along with that one.
    for (const Pack& pack : LoaderPathStorage)
        if (file.empty() || file.starts_with(pack.Path)) pack.Read(*this, loader, pack.Path);
}

} // namespace Tallow
