#pragma once
#include "platform/core/Json.h"

/// What logs and error reports want to know, and who tells it: services of the features above, if they are
/// there.
namespace Tallow {

using Properties = OrderedMap<std::string, std::string>;

class IUserPropertiesProvider {
public:
    virtual ~IUserPropertiesProvider() = default;
    virtual Properties GetUserInfo() const = 0;
    virtual Properties GetDeviceInfo() const = 0;
};

/// The properties of the player, then those of the device; none while nobody provides them.
Properties KnownProperties();

class IPlayerConsent {
public:
    virtual ~IPlayerConsent() = default;
    /// Whether the player allows that their data leave the device.
    virtual bool GdprAccept() const = 0;
};

/// Something whose state belongs in an error report. The player's state is registered as "dump", the log of a
/// running level as "m3log".
class IReportedState {
public:
    virtual ~IReportedState() = default;
    virtual JsonValue ReportedState() const = 0;
};

/// The state that is registered under that name, if there is one.
std::optional<JsonValue> FindReportedState(const char* name);

} // namespace Tallow
