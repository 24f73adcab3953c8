/*
 * Collects what is known of the player and the device into sets of keys and values.
 * `GetUserProperties` fills one JSON object group by group, while `GetUserInfo` and
 * `GetDeviceInfo` return texts only. Nothing is stored between calls, so a result shows the state
 * at the moment of the call. `UserPropertiesHelper` turns such an object into texts and merges two
 * sets of them.
 */
#include "analytics/UserPropertiesProvider.h"

#include "analytics/GAIDResolver.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/helpers/Version.h"
#include "platform/core/AppVersion.h"
#include "toolkit/GameplaySettings.h"

namespace Tallow {

// Takes a date in the integer form that the player's data uses. The default form puts the month
// first and adds the time.
static std::string DateText(int date, const char* form = "%m/%d/%Y %H:%M:%S") {
    return FormatDate(DateTimeExtensions::FromIntDate(date), form);
}

// Whatever is neither unreachable nor cellular is reported as wi-fi.
static const char* ConnectionName(NetworkReachability connection) {
    if (connection == NetworkReachability::NotReachable) return "no_internet";
    return connection == NetworkReachability::Cellular ? "cellular" : "wi-fi";
}

EventParameters UserPropertiesProvider::GetUserProperties(bool includePlayerId, bool includeAdId,
                                                          bool includeSocialId) const {
    // Stands outside the guarded call, so that what was added before an error is still returned.
    // The values of a group are all worked out before its `insert`, so a group that fails adds
    // nothing of itself: an error in `AddProgress` leaves just the entries of `AddSetUp`.
    EventParameters properties;
    Guarded("The user's properties", [&] {
        AddSetUp(properties);
        AddProgress(properties);
        AddHabits(properties);
        if (includePlayerId)
            properties.insert({{"user_name", UserDataContainer->playerData.PlayerName()},
                               {"user_id", std::to_string(Account->GetCurrentUserId())}});
        // The key is set even when the resolver has no id to give.
        if (includeAdId) properties["GAID"] = WriteJson(GAIDResolver::AdvertisingId());
        // Both keys are added for a player who isn't signed in too; `SocialId` then gives an empty
        // text.
        if (includeSocialId)
            properties.insert({{"facebook_ID", SocialId(SignInPlatform::Fb)},
                               {"apple_ID", SocialId(SignInPlatform::Apple)}});
    });
    return properties;
}

void UserPropertiesProvider::AddSetUp(EventParameters& properties) const {
    // `lang` is the game's own language in lower case, `system_lang` the device's, spelled as in
    // its enum.
    properties.insert({{"lang", ToLower(EnumName(LocalizationContainer::CurrentLanguage()))},
                       {"facebook_login", Account->IsSignedIn(SignInPlatform::Fb)},
                       {"apple_login", Account->IsSignedIn(SignInPlatform::Apple)},
                       {"system_lang", EnumName(DeviceInfo::Current().Language)},
                       {"current_version", AppVersion()},
                       {"notifications_enabled", Notifications->IsNotificationEnabled()}});
}

void UserPropertiesProvider::AddProgress(EventParameters& properties) const {
    const AnalyticsData& counters = UserDataContainer->analyticsData;
    const PlayerData& player = UserDataContainer->playerData;
    // The lifetime sums come from the analytics counters, while coins, level and lives are what
    // the player has now.
    properties.insert({{"currency_lifetime_income", counters.CurrencyAllGet()},
                       {"currency_lifetime_purchase", counters.CurrencyAllPurchased()},
                       {"currency_lifetime_spent", counters.CurrencyAllSpend()},
                       {"total_lives_spent", counters.TotalLivesSpend()},
                       {"coins", player.GetProperty(GamePropertyNames::Gold)},
                       {"level", player.GetLevel()},
                       {"lives", player.GetProperty(GamePropertyNames::LivesCount)},
                       {"try_newlevel_count", player.GetProperty(GamePropertyNames::LastLevelAttempt)},
                       {"try_prevlevel_count", player.GetProperty(GamePropertyNames::LastPrevLevelAttempt)}});
}

void UserPropertiesProvider::AddHabits(EventParameters& properties) const {
    const GeneralData& general = UserDataContainer->generalData;
    const BoosterData& boosters = UserDataContainer->boostersData;
    int payments = UserDataContainer->offers.PurchasesCount();
    // Without payments the average is 0, which also avoids a division by zero. Three payments with
    // a sum of 12 give 4.
    float averageCheck = payments > 0 ? UserDataContainer->offers.PurchasesSum() / float(payments) : 0;
    // The registration and synchronization times go out as unformatted numbers.
    // `last_session_time` is the synchronization time once more, as day, month and four-digit year
    // without separators.
    properties.insert({{"session_number", general.RunCounter},
                       {"first_launch_date", general.RegistrationTime},
                       {"initial_version", general.InitialClientVersion},
                       {"lifetime", general.GetLifeTimeMinutes()},
                       {"playtime", general.GetPlayTimeMinutes()},
                       {"active_user", general.IsActiveUser()},
                       {"last_login_time", general.StartSessionTime},
                       {"last_synchronization_time", general.LastSynchronizationTime()},
                       {"last_session_time", DateText(general.LastSynchronizationTime(), "%d%m%Y")},
                       {"music_enabled", GameplaySettings::IsMusicOn()},
                       {"sound_enabled", GameplaySettings::IsSoundOn()},
                       {"payment_count", payments},
                       {"average_check", WriteJson(averageCheck)},
                       {"two_bombs", boosters.GetCountPackages(PackageType::TwoBombs)},
                       {"rainbow", boosters.GetCountPackages(PackageType::Rainbow)},
                       {"rainbow_and_dynamite", boosters.GetCountPackages(PackageType::RainbowAndDynamite)},
                       {"connection_type", ConnectionName(DeviceInfo::Current().Connection())}});
}

std::string UserPropertiesProvider::SocialId(SignInPlatform platform) const {
    return Account->IsSignedIn(platform) ? Account->SocialId(platform) : "";
}

// Has no guard of its own, so an error reaches the caller. The dates are readable text here,
// unlike the numbers in `AddHabits`.
Properties UserPropertiesProvider::GetUserInfo() const {
    const GeneralData& general = UserDataContainer->generalData;
    return {{"UserID", std::to_string(Account->GetCurrentUserId())},
            {"PlayerName", UserDataContainer->playerData.PlayerName()},
            {"ClientVersion", AppVersion()},
            {"BuildNumber", BuildNumber()},
            {"CurrentLevel", std::to_string(UserDataContainer->playerData.GetLevel())},
            {"RegistrationTime", DateText(general.RegistrationTime)},
            {"LastSynchronizationTime", DateText(general.LastSynchronizationTime())},
            {"SystemLanguage", EnumName(DeviceInfo::Current().Language)}};
}

Properties UserPropertiesProvider::GetDeviceInfo() const {
    const DeviceInfo& device = DeviceInfo::Current();
    GraphicsInfo graphics = DeviceInfo::Graphics();
    // Gives an empty text for 0 and below: 8 becomes "8", while 0 and -1 become "". The key is
    // there either way.
    auto number = [](int value) { return value > 0 ? std::to_string(value) : ""; };
    return {{"deviceModel", device.Model},
            {"graphicsDeviceName", graphics.Name},
            {"graphicsMemorySize", number(graphics.MemorySize)},
            {"maxTextureSize", number(graphics.MaxTextureSize)},
            {"operatingSystem", device.OperatingSystem},
            {"processorCount", number(device.ProcessorCount)},
            {"processorType", device.ProcessorType},
            {"systemMemorySize", number(device.MemorySize)}};
}

Properties UserPropertiesHelper::ValuesToString(const EventParameters& source) {
    Properties texts;
    for (const auto& [key, value] : source) {
        // The entry is made before the value's type is looked at, so a null keeps its key, with an
        // empty text.
        std::string& text = texts[key];
        // Strings are read out and not printed, since printed JSON would put quotes around them.
        // What is left, such as whole numbers, is printed as JSON: true gives "True", and 5 gives
        // "5".
        if (value.is_bool())
            text = value.get_bool() ? "True" : "False";
        else if (value.is_string())
            ReadJson(value, text);
        else if (!value.is_null())
            text = value.is_double() ? ToText(value.get_double()) : PrintJson(value);
    }
    return texts;
}

void UserPropertiesHelper::Combine(Properties& first, const Properties& second) {
    // Only `first` changes: a=1, b=2 combined with b=3, c=4 becomes a=1, b=3, c=4.
    for (const auto& [key, value] : second) first[key] = value;
}

} // namespace Tallow
