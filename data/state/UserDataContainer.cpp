/*
 * Keeps the player's state in memory and moves it between the preferences, the server's JSON and
 * another container. Nearly all of it runs over `_sections`, a table with each section's key, JSON
 * name and whether it is local. `LoadDataFromSave` comes first: until it has set `_dataLoaded`,
 * `SaveData` refuses to write. From then on a change in a section reaches `OnDataChanged`, which
 * raises a flag in `generalData`; `SaveChangedData` goes by that flag, while
 * `SaveData(OnlyChanged)` asks each section itself.
 */
#include "data/state/UserDataContainer.h"

#include "data/config/DataHolder.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace {

constexpr const char* VersionKey = "version";
constexpr const char* TutorialsKey = "finishedTutorialIds";
constexpr const char* LostTownKey = "LostTown";

/// Where the text of a section is kept that could not be read.
std::string DamagedKey(std::string key) { return key + ".damaged"; }

std::string WriteIds(const std::vector<int>& ids) {
    std::vector<std::string> texts;
    for (int id : ids) texts.push_back(std::to_string(id));
    return Join(texts, ",");
}

// Empty parts are skipped, so "3,,17" gives 3 and 17. Each part is parsed in a guarded call of its
// own, and one that throws adds no id.
std::vector<int> ReadIds(std::string_view text) {
    std::vector<int> ids;
    for (const std::string& part : Split(text, ','))
        if (!part.empty()) Guarded("A finished tutorial", [&] { ids.push_back(ParseInt(part)); });
    return ids;
}

} // namespace

// Here, so that only this file compiles the JSON of all sections.
UserDataContainer::UserDataContainer() = default;
UserDataContainer::~UserDataContainer() = default;

// Loading, saving, clearing, `SetContainer` and the JSON all go through this list, so a section
// left out is neither stored nor sent. The first string is the preferences key, the second the
// JSON name; they can differ, as `offersData` and `offers` do. Changing either cuts the section
// off from what is already stored under it.
std::vector<UserDataContainer::KeyedSection> UserDataContainer::KeySections() {
    constexpr bool Shared = false, Local = true;
    return {
        {"generalData", "generalData", generalData, Shared},
        {"playerData", "playerData", playerData, Shared},
        {"offersData", "offers", offers, Shared},
        {"achievementsData", "achievements", achievements, Shared},
        {"workersData", "workersData", workersData, Shared},
        {"bonusesData", "bonusesData", bonusesData, Shared},
        {"boostersData", "boostersData", boostersData, Shared},
        {"freeAmuletsData", "freeAmuletsData", freeAmuletsData, Shared},
        {"freeSupportWorkersData", "freeSupportWorkersData", freeSupportWorkersData, Shared},
        {"dailyBonusData", "dailyBonusData", dailyBonusData, Shared},
        {"analyticsData", "analyticsData", analyticsData, Shared},
        {"paymentsData", "paymentsData", paymentsData, Shared},
        {"notificationsData", "notificationsData", notificationsData, Local},
        {"socialData", "socialData", socialData, Local},
        {"unlockedBoostersData", "unlockedBoostersData", unlockedBoostersData, Local},
        {"workingCharacterBehaviourData", "workingCharacterBehaviourData", workingCharacterBehaviourData,
         Local},
        {"episodeData", "episodeData", episodeData, Local},
        {"boosterEventData", "boosterEventData", boosterEventData, Local},
        {"cookingEventData", "cookingEventData", cookingEventData, Shared},
        {"cashVaultData", "cashVaultData", cashVaultData, Shared},
        {"winnersGoldEventData", "winnersGoldEventData", winnersGoldEventData, Local},
        {"profileData", "profileData", profileData, Local},
        {"decorationSkinsData", "decorationSkinsData", decorationSkinsData, Shared},
        {"cumulativeOfferData", "cumulativeOfferData", cumulativeOfferData, Shared},
        {"announcementEventData", "announcementEventData", announcementEventData, Shared},
        {"wonLevelData", "wonLevelData", wonLevelData, Local},
    };
}

void UserDataContainer::LoadDataFromSave() {
    if (_dataLoaded) {
        Log().Error("LoadDataFromSave already done!");
        // The handlers of the earlier load are still attached; without this, `Subscribe(true)` at
        // the end would attach them twice.
        Subscribe(false);
    }
    _defaultUserData = DataHolder::Instance().TryGetData<DefaultUserData>();
    version = Preferences::GetInt(VersionKey);
    finishedTutorialIds = ReadIds(Preferences::GetString(TutorialsKey));
    for (const KeyedSection& section : _sections) LoadSection(section);
    Log().Info(Format("LoadData GdprAccept: {0}", generalData.GdprAccept()));
    // Set before the calls below, because `SaveData` writes nothing while it is false.
    _dataLoaded = true;
    // Read before the repair, which can add properties to an empty `playerData` and would make a
    // lost player look present.
    _hasPlayer = !playerData.Properties().empty();
    if (_hasPlayer || !Preferences::IsPatchwork()) RepairProperties(); // a lost town isn't to be mended
    // Version 0 is taken as a new state: it is raised to 8 and saved, so `Migration` then finds
    // nothing to do.
    if (version == 0) {
        version = CurrentDataVersion;
        SaveData(All);
    }
    Migration();
    Subscribe(true);
}

// A failure stays with its section, so the others still load. The earlier saved text is tried if
// there is one and it differs; it is stored only after it could be read. The first unreadable text
// is put aside, and a later one doesn't replace it.
void UserDataContainer::LoadSection(const KeyedSection& section) {
    std::string text = Preferences::GetString(section.Key);
    try {
        section.Section.FromJson(text);
    } catch (const Exception& error) {
        Log().Error(Format("The section {0} can't be read: {1}", section.Key, error.Message()));
        if (auto earlier = Preferences::GetEarlierString(section.Key); earlier && *earlier != text)
            Guarded("The section as it was saved before", [&] {
                section.Section.FromJson(*earlier);
                Preferences::SetString(section.Key, *earlier);
            });
        if (!Preferences::HasKey(DamagedKey(section.Key)))
            Preferences::SetString(DamagedKey(section.Key), text);
        Preferences::Save(); // before anything overwrites it
    }
}

// The key's presence is the answer, whatever its value; so `SetTownLost(false)` deletes it instead
// of writing 0.
bool UserDataContainer::IsTownLost() const { return Preferences::HasKey(LostTownKey); }

void UserDataContainer::SetTownLost(bool isLost) {
    if (isLost)
        Preferences::SetInt(LostTownKey, 1);
    else
        Preferences::DeleteKey(LostTownKey);
    Preferences::Save();
}

// Brings the state to version 8, or returns at once if it is there. `bonusesData` decides by the
// stored version, so `version` is raised only after it, and the full save then writes the sections
// and the new number together.
void UserDataContainer::Migration() {
    if (version == CurrentDataVersion) return;
    int playerLevel = playerData.GetLevel();
    workersData.Migrate(playerLevel);
    decorationSkinsData.Migrate(playerLevel);
    bonusesData.Migrate(version, _defaultUserData->Bonuses);
    version = CurrentDataVersion;
    SaveData(All);
}

void UserDataContainer::SaveData(bool onlyChanged) {
    if (!_dataLoaded)
        return Log().Error("SaveData _dataLoaded: False"); // the stored state would be overwritten
    // Before writing, so that repaired values go out with this very save.
    RepairProperties();

    // Version and tutorials have no mark of their own, so a save of changes leaves them out: after
    // adding to `finishedTutorialIds`, a full save is needed.
    if (!onlyChanged) {
        Preferences::SetInt(VersionKey, version);
        Preferences::SetString(TutorialsKey, WriteIds(finishedTutorialIds));
    }
    for (const KeyedSection& section : _sections) {
        if (onlyChanged && !section.Section.NeedSave()) continue;
        Preferences::SetString(section.Key, section.Section.ToJson());
        section.Section.MarkAsSaved();
    }
    Preferences::Save();
    Log().Info(Format("SaveData GdprAccept: {0}, MaxLivesCount: {1}, level {2}", generalData.GdprAccept(),
                      playerData.GetProperty(GamePropertyNames::MaxLivesCount), playerData.GetLevel()));
}

void UserDataContainer::RepairProperties() {
    using namespace GamePropertyNames;
    // While none of the three is set there is no profile yet; a limit of 0 lives is then no
    // damage.
    const bool hasProfile =
        generalData.RunCounter > 0 || generalData.RegistrationTime != 0 || !playerData.Properties().empty();
    if (!hasProfile) return;
    if (playerData.GetProperty(MaxLivesCount) <= 0) {
        Log().Error("maxLivesCount == 0");
        playerData.AddMissingProperties(_defaultUserData->PlayerData);
        // A limit that is stored as 0 isn't missing, so it is set outright.
        playerData.SetProperty(MaxLivesCount, _defaultUserData->PlayerData.ValueOr(MaxLivesCount, 0));
    }
    // Uses the limit as just repaired: 9 lives with a limit of 5 become 5, while 3 stay 3.
    if (const int room = playerData.GetProperty(MaxLivesCount); playerData.GetProperty(LivesCount) > room)
        playerData.SetProperty(LivesCount, room);
}

void UserDataContainer::SaveChangedData() {
    if (generalData.DataChanged()) SaveData(All);
}

void UserDataContainer::KeepInReach() {
    // A clock before 2025 is taken as one that has lost its date; with 1970, say, the sections
    // would be measured against a false now.
    constexpr DateTime BeforeTheGame = std::chrono::sys_days(std::chrono::year(2025) / 1 / 1);
    const bool hasLostItsDate = ServerTime::UtcNow() < BeforeTheGame;
    if (hasLostItsDate || ServerTime::IsAwaited()) return; // then the device's date is no measure
    for (const KeyedSection& section : _sections) section.Section.KeepInReach();
}

void UserDataContainer::UpdateData() {
    KeepInReach();
    generalData.UpdateData(playerData.GetLevel());
    analyticsData.UpdateData();
    notificationsData.UpdateData();
}

// Bonuses are added to what is held, so 2 held and 3 by default make 5, unless the sections were
// cleared first. A bonus with a building goes through the building overload, which also unlocks
// it.
void UserDataContainer::SetDefaults() {
    playerData.SetDefaultProperties(_defaultUserData->PlayerData);
    for (const auto& [bonus, count] : _defaultUserData->Bonuses) {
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
    // With the handlers off, clearing and refilling the sections doesn't reach `OnDataChanged`.
    Subscribe(false);
    for (const KeyedSection& section : _sections) {
        section.Section.Clear(oblivion);
        if (oblivion) Preferences::DeleteKey(DamagedKey(section.Key));
    }
    finishedTutorialIds.clear();
    SetDefaultUserData();
    // After the defaults are written, so that nothing this save could add to the history outlives
    // it.
    if (oblivion) Preferences::DeleteHistory();
    Subscribe(true);
}

void UserDataContainer::SetContainer(const UserDataContainer* dataContainer) {
    if (!dataContainer) return Log().Error("SetContainer dataContainer == null");
    Log().Info("SetContainer dailyBonusData: " + dataContainer->dailyBonusData.ToJson());
    // Compared before the loop below replaces `playerData`. A level 12 town taking over from level
    // 40 resets the lessons; at an equal or higher level they stay.
    if (dataContainer->playerData.GetLevel() < playerData.GetLevel()) {
        // A younger town has its lessons and the gifts of their levels still to come.
        finishedTutorialIds.clear();
        unlockedBoostersData.Clear(false);
    }
    // Pairs the sections by index, which holds because both tables come from `KeySections` in the
    // same order.
    for (size_t i = 0; i < _sections.size(); ++i)
        if (!_sections[i].IsLocal) _sections[i].Section.Adopt(dataContainer->_sections[i].Section);
    wonLevelData.Clear(false); // it was won in the former town
    // The other container's version comes along, so that `Migration` below can tell an older
    // state.
    version = dataContainer->version;
    SetTownLost(false);
    SaveData(All);
    Migration();
}

std::string UserDataContainer::GetDataJson() const {
    return PrintJson(ReportedState(), JsonLayout::Indented);
}

JsonValue UserDataContainer::ReportedState() const {
    JsonObject data;
    data["version"] = version;
    for (const KeyedSection& section : _sections)
        if (!section.IsLocal) data[section.Name] = ParseJson(section.Section.ToJson());
    return data;
}

// A section that is absent or null keeps what it has, and a local one is ignored even if present.
// Nothing is saved here.
void UserDataContainer::ReadDataJson(std::string_view json) {
    JsonValue data = ParseJson(json);
    const JsonObject& object = Detail::ReadObject(data);
    if (const JsonValue* stored = object.if_contains("version")) ReadJson(*stored, version);
    for (const KeyedSection& section : _sections)
        if (const JsonValue* stored = object.if_contains(section.Name);
            stored && !section.IsLocal && !stored->is_null())
            section.Section.FromJson(PrintJson(*stored));
}

// Each call binds anew, so taking off relies on two bindings of the same object and method being
// equal. On and off have to alternate.
void UserDataContainer::Subscribe(bool isOn) {
    for (const KeyedSection& section : _sections) {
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
