#include "data/state/UserDataContainer.h"

#include "data/config/DataHolder.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"UserDataContainer">;

namespace {

constexpr const char* VersionKey = "version";
constexpr const char* TutorialsKey = "finishedTutorialIds";

std::string WriteIds(const std::vector<int>& ids) {
    std::vector<std::string> texts;
    for (int id : ids) texts.push_back(std::to_string(id));
    return Join(texts, ",");
}

std::vector<int> ReadIds(std::string_view text) {
    std::vector<int> ids;
    for (const std::string& part : Split(text, ','))
        if (!part.empty()) Guarded("A finished tutorial", [&] { ids.push_back(ParseInt(part)); });
    return ids;
}

} // namespace

std::vector<UserDataContainer::KeyedSection> UserDataContainer::SectionsOf(UserDataContainer& c) {
    constexpr bool Shared = false, Local = true;
    return {
        {"generalData", "generalData", c.generalData, Shared},
        {"playerData", "playerData", c.playerData, Shared},
        {"offersData", "offers", c.offers, Shared},
        {"achievementsData", "achievements", c.achievements, Shared},
        {"workersData", "workersData", c.workersData, Shared},
        {"bonusesData", "bonusesData", c.bonusesData, Shared},
        {"boostersData", "boostersData", c.boostersData, Shared},
        {"freeAmuletsData", "freeAmuletsData", c.freeAmuletsData, Shared},
        {"freeSupportWorkersData", "freeSupportWorkersData", c.freeSupportWorkersData, Shared},
        {"dailyBonusData", "dailyBonusData", c.dailyBonusData, Shared},
        {"analyticsData", "analyticsData", c.analyticsData, Shared},
        {"paymentsData", "paymentsData", c.paymentsData, Shared},
        {"notificationsData", "notificationsData", c.notificationsData, Local},
        {"socialData", "socialData", c.socialData, Local},
        {"unlockedBoostersData", "unlockedBoostersData", c.unlockedBoostersData, Local},
        {"workingCharacterBehaviourData", "workingCharacterBehaviourData", c.workingCharacterBehaviourData,
         Local},
        {"episodeData", "episodeData", c.episodeData, Local},
        {"boosterEventData", "boosterEventData", c.boosterEventData, Local},
        {"cookingEventData", "cookingEventData", c.cookingEventData, Shared},
        {"cashVaultData", "cashVaultData", c.cashVaultData, Shared},
        {"winnersGoldEventData", "winnersGoldEventData", c.winnersGoldEventData, Local},
        {"profileData", "profileData", c.profileData, Local},
        {"decorationSkinsData", "decorationSkinsData", c.decorationSkinsData, Shared},
        {"cumulativeOfferData", "cumulativeOfferData", c.cumulativeOfferData, Shared},
        {"announcementEventData", "announcementEventData", c.announcementEventData, Shared},
    };
}

void UserDataContainer::LoadDataFromSave() {
    if (_dataLoaded) {
        Log().Error("LoadDataFromSave already done!");
        Subscribe(false);
    }
    _defaultUserData = DataHolder::Instance().TryGetData<DefaultUserData>();
    version = Preferences::GetInt(VersionKey);
    finishedTutorialIds = ReadIds(Preferences::GetString(TutorialsKey));
    for (const KeyedSection& section : Sections()) LoadSection(section);
    Log().Info(Format("LoadData GdprAccept: {0}", generalData.GdprAccept()));
    _dataLoaded = true;
    RepairProperties();
    if (version == 0) {
        version = CurrentDataVersion;
        SaveData(All);
    }
    Migration();
    Subscribe(true);
}

void UserDataContainer::LoadSection(const KeyedSection& section) {
    std::string text = Preferences::GetString(section.Key);
    try {
        section.Section.FromJson(text);
    } catch (const Exception& error) {
        Log().Error(Format("The section {0} can't be read: {1}", section.Key, error.Message()));
        Preferences::SetString(section.Key + std::string(".damaged"), text);
        Preferences::Save(); // before anything overwrites it
    }
}

void UserDataContainer::Migration() {
    if (version == CurrentDataVersion) return;
    int playerLevel = playerData.GetLevel();
    workersData.Migrate(playerLevel);
    decorationSkinsData.Migrate(playerLevel);
    if (_defaultUserData) bonusesData.Migrate(version, _defaultUserData->Bonuses);
    version = CurrentDataVersion;
    SaveData(All);
}

void UserDataContainer::SaveData(bool onlyChanged) {
    if (!_dataLoaded)
        return Log().Error("SaveData _dataLoaded: False"); // the stored state would be overwritten
    RepairProperties();

    if (!onlyChanged) {
        Preferences::SetInt(VersionKey, version);
        Preferences::SetString(TutorialsKey, WriteIds(finishedTutorialIds));
    }
    for (const KeyedSection& section : Sections()) {
        if (onlyChanged && !section.Section.NeedSave()) continue;
        Preferences::SetString(section.Key, section.Section.ToJson());
        section.Section.MarkAsSaved();
    }
    Preferences::Save();
    Log().Info(Format("SaveData GdprAccept: {0}, MaxLivesCount: {1}, level {2}", generalData.GdprAccept(),
                      playerData.GetProperty(GamePropertyNames::MaxLivesCount), playerData.GetLevel()));
}

void UserDataContainer::RepairProperties() {
    if (playerData.GetProperty(GamePropertyNames::MaxLivesCount) != 0 || generalData.RunCounter == 0) return;
    Log().Error("maxLivesCount == 0");
    if (!_defaultUserData) return;
    playerData.AddMissingProperties(_defaultUserData->PlayerData);
    if (const int* lives = _defaultUserData->PlayerData.TryGet(GamePropertyNames::MaxLivesCount))
        playerData.SetProperty(GamePropertyNames::MaxLivesCount, *lives);
}

void UserDataContainer::SaveChangedData() {
    if (generalData.DataChanged()) SaveData(All);
}

void UserDataContainer::UpdateData() {
    generalData.UpdateData(playerData.GetLevel());
    analyticsData.UpdateData();
    notificationsData.UpdateData();
}

void UserDataContainer::SetDefaults() {
    const DefaultUserData defaults = _defaultUserData ? *_defaultUserData : DefaultUserData();
    playerData.SetDefaultProperties(defaults.PlayerData);
    for (const auto& [bonus, count] : defaults.Bonuses) {
        if (auto building = BonusDataHelper::ConvertBonusTypeToBuildingType(bonus))
            bonusesData.AddBonus(*building, count);
        else
            bonusesData.AddBonus(bonus, count);
    }
    generalData.CreateData();
}

void UserDataContainer::SetDefaultUserData() {
    if (!_dataLoaded) Log().Error("SetDefaultUserData _dataLoaded: False");
    SetDefaults();
    SaveData(All);
    Log().Info(Format("SetDefaultUserData GdprAccept: {0}", generalData.GdprAccept()));
}

void UserDataContainer::ClearData(bool oblivion) {
    Log().Info("ClearData");
    Subscribe(false);
    for (const KeyedSection& section : Sections()) section.Section.Clear(oblivion);
    finishedTutorialIds.clear();
    SetDefaultUserData();
    Subscribe(true);
}

void UserDataContainer::SetContainer(const UserDataContainer* dataContainer) {
    if (!dataContainer) return Log().Error("SetContainer dataContainer == null");
    Log().Info("SetContainer dailyBonusData: " + dataContainer->dailyBonusData.ToJson());
    auto mine = Sections(), theirs = dataContainer->Sections();
    for (size_t i = 0; i < mine.size(); ++i)
        if (!mine[i].IsLocal) mine[i].Section.Adopt(theirs[i].Section);
    version = dataContainer->version;
    SaveData(All);
    Migration();
}

std::string UserDataContainer::GetDataJson() const {
    return PrintJson(ReportedState(), JsonLayout::Indented);
}

JsonValue UserDataContainer::ReportedState() const {
    JsonObject data;
    data["version"] = version;
    for (const KeyedSection& section : Sections())
        if (!section.IsLocal) data[section.Name] = ParseJson(section.Section.ToJson());
    return data;
}

void UserDataContainer::ReadDataJson(std::string_view json) {
    JsonValue data = ParseJson(json);
    const JsonObject& object = Detail::ReadObject(data);
    if (const JsonValue* stored = object.if_contains("version")) ReadJson(*stored, version);
    for (const KeyedSection& section : Sections())
        if (const JsonValue* stored = object.if_contains(section.Name);
            stored && !section.IsLocal && !stored->is_null())
            section.Section.FromJson(PrintJson(*stored));
}

void UserDataContainer::Subscribe(bool isOn) {
    for (const KeyedSection& section : Sections()) {
        auto handler = Bind(this, &UserDataContainer::OnDataChanged);
        if (isOn)
            section.Section.DataChanged += handler;
        else
            section.Section.DataChanged -= handler;
    }
}

void UserDataContainer::OnDataChanged(const std::type_info& type) {
    generalData.SetDataChanged(true);
    Log().Trace("OnDataChanged: " + TypeName(type));
}

} // namespace Tallow
