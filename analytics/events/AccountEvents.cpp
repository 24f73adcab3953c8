/*
 * Sends the events of profiles, logins and the windows around them. Each function puts its
 * arguments under the keys the network expects and calls Send once, with no state kept between
 * calls. Where a caller cannot supply a value, such as the device's model or the player's
 * lifetime, it is read at the moment of the call.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

#include "framework/helpers/DeviceInfo.h"

namespace Tallow {

// ---- The account ----

void AmplitudeEventsProvider::LogAuthorizationEvent(bool success) {
    Send("Authorization", {{"success", success}});
}

void AmplitudeEventsProvider::CreateProfile(int profileId, const std::string& source) {
    const DeviceInfo& device = DeviceInfo::Current();
    // Only two outcomes exist for the event: whatever is not Cellular goes out as "wi-fi".
    bool isCellular = device.Connection() == NetworkReachability::Cellular;
    Send("Registration", {{"source", source},
                          {"id", profileId},
                          {"model", device.Model},
                          {"os_version", device.OperatingSystem},
                          {"network_type", isCellular ? "cellular" : "wi-fi"}});
}

void AmplitudeEventsProvider::EnterName(const std::string& name) { Send("Enter Name", {{"name", name}}); }

void AmplitudeEventsProvider::UpdateProfile(int profileId, const std::string& reason, bool isWasSocial,
                                            const std::string& fbId) {
    const DeviceInfo& device = DeviceInfo::Current();
    // The parameters are a named object and not a list inside the call, because one of them is
    // added conditionally below. The device's model is "new_model" here but "model" in the
    // Registration event.
    EventParameters parameters{{"reason", reason},
                               {"id", profileId},
                               {"new_model", device.Model},
                               {"os_version", device.OperatingSystem}};
    // For a profile that was not social the key is absent altogether, not sent with an empty
    // value.
    if (isWasSocial) parameters["fb_id"] = fbId;
    Send("Update Profile", parameters);
}

void AmplitudeEventsProvider::FacebookLogin(const std::string& source, int session,
                                            const std::string& socialId) {
    // The source goes out as "interface" in the login and logout events, while Registration keeps
    // it as "source".
    Send("Facebook Login", {{"interface", source}, {"session_number", session}, {"fb_id", socialId}});
}

void AmplitudeEventsProvider::AppleLogin(const std::string& source, int session, const std::string& appleId) {
    Send("Apple Login", {{"interface", source}, {"session_number", session}, {"apple_id", appleId}});
}

void AmplitudeEventsProvider::FacebookLogout(const std::string& source, int session,
                                             const std::string& socialId) {
    Send("Facebook Logout", {{"interface", source}, {"session_number", session}, {"fb_id", socialId}});
}

void AmplitudeEventsProvider::ProfileDelete(bool deleteSuccess, int profileId) {
    Send("Profile Delete", {{"delete_success", deleteSuccess}, {"profile_id", profileId}});
}

void AmplitudeEventsProvider::ProfileSync(const std::string& selectedProfile, const std::string& profileId) {
    // The id is text here and a number in Profile Delete, though both use the key "profile_id".
    Send("Profile Sync", {{"selected_profile", selectedProfile}, {"profile_id", profileId}});
}

// ---- Settings and windows ----

void AmplitudeEventsProvider::ShowSettingsWindow() { Send("Show Settings Window"); }

void AmplitudeEventsProvider::LogShowSynchronizationWindowEvent() { Send("Show Syncronization Window"); }

void AmplitudeEventsProvider::SettingsAction(const std::string& action) {
    Send("Settings Action", {{"action", action}});
}

void AmplitudeEventsProvider::LogShowDailyMissionWindowEvent(int day, const std::string& source) {
    Send("Show Daily Mission Window", {{"day", day}, {"source", source}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogShowLivesWindowEvent(const std::string& source) {
    Send("Show Lives Window", {{"source", source}});
}

void AmplitudeEventsProvider::LogDialogShowEvent(const std::string& key, int time) {
    Send("Dialog Show", {{"key", key}, {"time", time}});
}

} // namespace Tallow
