#include "framework/logging/ServiceSettings.h"
#include "platform/core/Files.h"

namespace Tallow {

ServiceSettings ServiceSettings::Read() {
    ServiceSettings settings;
    if (auto text = Files::Read(Files::DataFolder() / "services.json"))
        Guarded("Reading services.json", [&] { settings = FromJson<ServiceSettings>(*text); });
    return settings;
}

} // namespace Tallow
