#pragma once
#include "data/state/AnalyticsData.h"
#include "data/state/EconomySections.h"
#include "data/state/EventSections.h"
#include "data/state/GeneralData.h"
#include "data/state/ItemSections.h"
#include "data/state/NotificationsData.h"
#include "data/state/PlayerData.h"
#include "data/state/ProfileSections.h"
#include "data/state/ProgressSections.h"
#include "data/state/TownSections.h"

namespace Tallow {

/// What a new player starts with.
struct DefaultUserData {
    OrderedMap<std::string, int> PlayerData;
    OrderedMap<BonusType, int> Bonuses;
};
BOOST_DESCRIBE_STRUCT(DefaultUserData, (), (PlayerData, Bonuses))

/// All that is saved of the player: a version, the tutorials he finished, and a section for each matter,
/// every one under its own key of the preferences. Sections keep their address for the whole run.
///
/// A section marks itself when it changes. Whoever must not lose a change calls `SaveData(true)` after it.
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

    /// Once, at the start. What can't be read of a section is as new, and the section's text is kept aside.
    void LoadDataFromSave();
    /// Does nothing before the state is loaded.
    void SaveData(bool onlyChanged);
    /// Saves all when something is waiting to be sent to the server.
    void SaveChangedData();
    /// A session begins.
    void UpdateData();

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
    static std::vector<KeyedSection> SectionsOf(UserDataContainer& container);
    std::vector<KeyedSection> Sections() const { return SectionsOf(const_cast<UserDataContainer&>(*this)); }

    void LoadSection(const KeyedSection& section);
    void Migration();
    void SetDefaults();
    /// A player of an earlier session without a maximum of lives has lost properties: they become a new
    /// player's.
    void RepairProperties();
    void OnDataChanged(const std::type_info& type);
    void Subscribe(bool isOn);

    std::shared_ptr<const DefaultUserData> _defaultUserData;
    bool _dataLoaded = false;
};

} // namespace Tallow
