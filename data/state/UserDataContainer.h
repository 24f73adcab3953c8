#pragma once
#include "data/config/packs/DefaultUserData.h"
#include "data/state/sections/AchievementsData.h"
#include "data/state/sections/AnalyticsData.h"
#include "data/state/sections/AnnouncementEventData.h"
#include "data/state/sections/BonusData.h"
#include "data/state/sections/BoosterData.h"
#include "data/state/sections/CashVaultData.h"
#include "data/state/sections/CookingEventData.h"
#include "data/state/sections/CumulativeOfferData.h"
#include "data/state/sections/DailyBonusData.h"
#include "data/state/sections/DecorationSkinsData.h"
#include "data/state/sections/EpisodeData.h"
#include "data/state/sections/FreeAmuletsData.h"
#include "data/state/sections/FreeSupportWorkersData.h"
#include "data/state/sections/GeneralData.h"
#include "data/state/sections/GroupEventData.h"
#include "data/state/sections/NotificationsData.h"
#include "data/state/sections/OffersData.h"
#include "data/state/sections/PaymentsData.h"
#include "data/state/sections/PlayerData.h"
#include "data/state/sections/ProfileData.h"
#include "data/state/sections/SocialData.h"
#include "data/state/sections/UnlockedBoostersData.h"
#include "data/state/sections/WonLevelData.h"
#include "data/state/sections/WorkersData.h"
#include "data/state/sections/WorkingCharacterBehaviourData.h"

namespace Tallow {

/// All that is saved of the player: a version, the tutorials he finished, and a section for each matter,
/// every one under its own key of the preferences. Sections keep their address for the whole run.
///
/// A section marks itself when it changes. Whoever must not lose a change calls `SaveData(OnlyChanged)` after
/// it.
class UserDataContainer : public Trackable, public IReportedState {
public:
    static constexpr int CurrentDataVersion = 8;
    enum Which : bool { All = false, OnlyChanged = true };

    int version = 0;
    GeneralData generalData;
    PlayerData playerData;
    OffersData offers;
    AchievementsData achievements;
    WorkersData workersData;
    BonusData bonusesData;
    BoosterData boostersData;
    FreeAmuletsData freeAmuletsData;
    FreeSupportWorkersData freeSupportWorkersData;
    DailyBonusData dailyBonusData;
    AnalyticsData analyticsData;
    PaymentsData paymentsData;
    std::vector<int> finishedTutorialIds;
    NotificationsData notificationsData;
    SocialData socialData;
    UnlockedBoostersData unlockedBoostersData;
    WorkingCharacterBehaviourData workingCharacterBehaviourData;
    EpisodeData episodeData;
    GroupEventData boosterEventData;
    CookingEventData cookingEventData;
    CashVaultData cashVaultData;
    GroupEventData winnersGoldEventData;
    ProfileData profileData;
    DecorationSkinsData decorationSkinsData;
    CumulativeOfferData cumulativeOfferData;
    AnnouncementEventData announcementEventData;
    WonLevelData wonLevelData;

    UserDataContainer();
    UserDataContainer(const UserDataContainer&) = delete;
    ~UserDataContainer() override;

    /// Once, at the start. What can't be read of a section is as new, and the section's text is kept aside.
    void LoadDataFromSave();
    /// Whether the load found one, or only what is left of a damaged save.
    bool HasPlayer() const { return _hasPlayer; }
    /// The town was in neither of the damaged files, and the player hasn't been told. A cloud copy ends that.
    bool IsTownLost() const;
    void SetTownLost(bool isLost);
    /// Does nothing before the state is loaded.
    void SaveData(bool onlyChanged);
    /// Saves all when something is waiting to be sent to the server.
    void SaveChangedData();
    /// A session begins.
    void UpdateData();
    /// After each change of the server's clock. Does nothing while the start-up waits for it.
    void KeepInReach();

    /// As for a new player. `oblivion`: the account is being deleted.
    void ClearData(bool oblivion);
    void SetDefaultUserData();
    /// Takes over another container's shared sections; those that it lacks become as new, the local ones
    /// stay.
    void SetContainer(const UserDataContainer* dataContainer);

    /// The shared part as one JSON object, as the server keeps it.
    std::string GetDataJson() const;
    void ReadDataJson(std::string_view json);
    JsonValue ReportedState() const override;

private:
    /// A section with its key in the preferences and its name in the container's JSON. Local ones are never
    /// sent.
    struct KeyedSection {
        const char* Key;
        const char* Name;
        AbstractUserData& Section;
        bool IsLocal;
    };
    std::vector<KeyedSection> KeySections();

    void LoadSection(const KeyedSection& section);
    void Migration();
    void SetDefaults();
    /// A profile without room for lives has lost properties: those become a new player's.
    void RepairProperties();
    void OnDataChanged(const std::type_info& type);
    void Subscribe(bool isOn);

    const std::vector<KeyedSection> _sections = KeySections();
    std::shared_ptr<const DefaultUserData> _defaultUserData = std::make_shared<DefaultUserData>();
    bool _dataLoaded = false, _hasPlayer = false;
};

} // namespace Tallow
