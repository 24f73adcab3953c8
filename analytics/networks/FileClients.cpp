/*
 * Turns the calls of three network clients into journal lines, each with a call's name and its
 * arguments under fixed keys. The clients share names where the calls match: an event is "Event"
 * and a user's id is "SetUserId" in whichever file it lands. A call is added whether the journal
 * is on or off, so one made too early waits in memory and is written after the switch. `Start` and
 * `Stop` also work that switch for attribution.
 */
#include "analytics/networks/FileClients.h"

#include "platform/core/Preferences.h"

#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

namespace Tallow {

// ---- Product analytics ----

void FileProductAnalyticsClient::LogEvent(const std::string& name) {
    // Has no "parameters" key, unlike the overload below, which writes one even for an empty set.
    _journal.Add("Event", {{"name", name}});
}

void FileProductAnalyticsClient::LogEvent(const std::string& name, const EventParameters& parameters) {
    _journal.Add("Event", {{"name", name}, {"parameters", parameters}});
}

void FileProductAnalyticsClient::SetUserProperties(const EventParameters& properties) {
    _journal.Add("SetUserProperties", {{"properties", properties}});
}

void FileProductAnalyticsClient::SetUserId(const std::string& id) { _journal.Add("SetUserId", {{"id", id}}); }

void FileProductAnalyticsClient::UnsetUserProperty(const std::string& key) {
    _journal.Add("UnsetUserProperty", {{"key", key}});
}

// ---- Attribution ----

void FileAttributionClient::SetIsDebug(bool isDebug) { _journal.Add("SetIsDebug", {{"on", isDebug}}); }

void FileAttributionClient::SendEvent(const std::string& name, const Properties& values) {
    _journal.Add("Event", {{"name", name}, {"parameters", WriteJson(values)}});
}

void FileAttributionClient::SetCustomerUserId(const std::string& id) {
    _journal.Add("SetUserId", {{"id", id}});
}

// Makes the id when it is first asked for and keeps it in the preferences, so later calls and
// later runs give the same one. Though const, the first call writes a preference.
std::string FileAttributionClient::DeviceId() const {
    if (!Preferences::HasKey(DeviceIdKey))
        Preferences::SetString(DeviceIdKey, to_string(boost::uuids::random_generator()()));
    return Preferences::GetString(DeviceIdKey);
}

void FileAttributionClient::Start() {
    _isStopped = false;
    // The line is added while the journal may still be off. It waits behind the calls made before
    // the start and is written with them, in order.
    _journal.Add("Start");
    _journal.SetOn(true);
}

void FileAttributionClient::Stop() {
    _isStopped = true;
    // Must come before `SetOn(false)`, which flushes while the journal is still on. The other way
    // round, the line would stay in memory until the next `Start`.
    _journal.Add("Stop");
    _journal.SetOn(false);
}

// ---- The social network ----

void FileSocialEventsClient::LogAppEvent(const std::string& name, float valueToSum,
                                         const EventParameters& parameters) {
    _journal.Add("Event", {{"name", name}, {"value", WriteJson(valueToSum)}, {"parameters", parameters}});
}

void FileSocialEventsClient::SetUserId(const std::string& id) {
    // Kept besides the journal line, since `UserId` answers from memory. It is empty until the
    // first call and isn't restored in a new run.
    _userId = id;
    _journal.Add("SetUserId", {{"id", id}});
}

void FileSocialEventsClient::UpdateUserProperties(const Properties& properties) {
    _journal.Add("SetUserProperties", {{"properties", WriteJson(properties)}});
}

void FileSocialEventsClient::LogPurchase(float amount, const std::string& currency,
                                         const EventParameters& parameters) {
    _journal.Add("Purchase",
                 {{"amount", WriteJson(amount)}, {"currency", currency}, {"parameters", parameters}});
}

void FileSocialEventsClient::SetDataProcessingOptions(const std::vector<std::string>& options) {
    _journal.Add("SetDataProcessingOptions", {{"options", WriteJson(options)}});
}

void FileSocialEventsClient::SetAdvertiserIdCollectionEnabled(bool isEnabled) {
    _journal.Add("SetAdvertiserIdCollection", {{"on", isEnabled}});
}

} // namespace Tallow
