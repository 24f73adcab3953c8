/*
 * Reads the settings of outside services from the data folder; without the file, the defaults
 * hold.
 */
#include "framework/logging/ServiceSettings.h"
#include "platform/core/Files.h"

namespace Tallow {

ServiceSettings ServiceSettings::Read() {
    ServiceSettings settings;
    auto file = Files::DataFolder() / "services.json";
    if (!std::filesystem::exists(file)) return settings;
    // Set after the lambda has replaced the whole struct, so parsing can't reset it.
    settings.IsUnreadable = !Guarded("Reading services.json", [&] {
        settings = FromJson<ServiceSettings>(Files::Read(file).value_or(""));
    });
    return settings;
}

} // namespace Tallow
