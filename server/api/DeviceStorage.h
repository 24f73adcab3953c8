#pragma once
#include "platform/core/SummedTexts.h"

namespace Tallow {

/// Texts that belong to the device and not to the player: "device.json" in the data folder, which only its
/// owner can read. Each change is on the disk before it counts; one that can't be written throws. A damaged
/// file counts as lost: a name in it that has changed would lead to another server, or to another profile.
class DeviceStorage {
public:
    /// Throws when the file is there and can't be opened: it would be overwritten, and the profile lost.
    DeviceStorage();

    /// Empty when there is none.
    std::string GetValue(const std::string& key) const;
    void SetValue(const std::string& key, const std::string& value);
    void DeleteValue(const std::string& key);

private:
    void Store(SummedTexts::Texts values);

    SummedTexts::Texts _values;
};

/// What a device is known by when it first meets the server.
namespace PlatformIdOwner {
/// Its advertising id; without one, a new random GUID at each call.
std::string PlatformUserId();
} // namespace PlatformIdOwner

} // namespace Tallow
