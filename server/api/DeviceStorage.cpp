#include "server/api/DeviceStorage.h"

#include "analytics/GAIDResolver.h"
#include "platform/core/Files.h"
#include "platform/core/Json.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/CredentialMask.h"

#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

namespace Tallow {

static std::filesystem::path DeviceStorageFile() { return Files::DataFolder() / "device.json"; }

DeviceStorage::DeviceStorage() {
    try {
        _values = FromJson<Values>(Files::ReadIfThere(DeviceStorageFile()).value_or("{}"));
    } catch (const JsonError&) {
        Log().Error("The device's storage is damaged, and begins anew");
    }
}

std::string DeviceStorage::GetValue(const std::string& key) const {
    auto found = _values.find(key);
    return found == _values.end() ? "" : found->second;
}

void DeviceStorage::SetValue(const std::string& key, const std::string& value) {
    Values values = _values;
    values[key] = value;
    Store(std::move(values));
}

void DeviceStorage::DeleteValue(const std::string& key) {
    Values values = _values;
    if (values.erase(key)) Store(std::move(values));
}

void DeviceStorage::Store(Values values) {
    Preferences::SaveAtOnce(); // the player's state knows first whose credentials follow
    Files::Write(DeviceStorageFile(), ToJson(values));
    _values = std::move(values);
}

std::string PlatformIdOwner::PlatformUserId() {
    std::string id = GAIDResolver::AdvertisingId().value_or("");
    Log().Info(Format(id.empty() ? "generate manual device id: {0}" : "use advertisingIdentifier: {0}",
                      CredentialMask));
    return id.empty() ? to_string(boost::uuids::random_generator()()) : id;
}

} // namespace Tallow
