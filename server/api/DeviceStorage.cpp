/*
 * Keeps the device's texts in memory and in one file with a checksum. The constructor loads the
 * file; each later change is made on a copy and goes through Store, which writes the file before
 * the copy replaces the values in memory.
 */
#include "server/api/DeviceStorage.h"

#include "analytics/GAIDResolver.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/CredentialMask.h"

#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

namespace Tallow {

static std::filesystem::path DeviceStorageFile() { return Files::DataFolder() / "device.json"; }

DeviceStorage::DeviceStorage() {
    const auto content = Files::ReadIfThere(DeviceStorageFile());
    if (!content) return;
    // A file that fails the check leaves the storage empty, and it is overwritten at the next
    // change.
    if (!SummedTexts::Read(*content, _values)) {
        _values.clear();
        Log().Error("The device's storage is damaged, and begins anew");
    } else if (SummedTexts::Print(_values) != *content) { // an older version's, without a checksum
        Guarded("Giving the device's storage a checksum", [this] { Store(_values); });
    }
}

std::string DeviceStorage::GetValue(const std::string& key) const { return _values.ValueOr(key, ""); }

void DeviceStorage::SetValue(const std::string& key, const std::string& value) {
    // Working on a copy means that a failed write leaves the values as they were.
    SummedTexts::Texts values = _values;
    values[key] = value;
    Store(std::move(values));
}

void DeviceStorage::DeleteValue(const std::string& key) {
    SummedTexts::Texts values = _values;
    // Deleting a key that isn't there writes nothing.
    if (values.erase(key)) Store(std::move(values));
}

void DeviceStorage::Store(SummedTexts::Texts values) {
    Preferences::SaveAtOnce(); // the player's state knows first whose credentials follow
    // If this throws, the line below is not reached, and memory still agrees with the last
    // successful write.
    Files::Write(DeviceStorageFile(), SummedTexts::Print(values));
    _values = std::move(values);
}

std::string PlatformIdOwner::PlatformUserId() {
    std::string id = GAIDResolver::AdvertisingId().value_or("");
    // The log gets the mask in place of the id and tells only which kind was used.
    Log().Info(Format(id.empty() ? "generate manual device id: {0}" : "use advertisingIdentifier: {0}",
                      CredentialMask));
    return id.empty() ? to_string(boost::uuids::random_generator()()) : id;
}

} // namespace Tallow
