/*
 * Collects data for logs and error reports from services looked up at each call; an unregistered
 * service gives an empty result.
 */
#include "framework/logging/ReportSources.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

Properties KnownProperties() {
    auto provider = DIContainerShell::Container().TryResolve<IUserPropertiesProvider>();
    if (!provider) return {};
    Properties properties = (*provider)->GetUserInfo();
    // For a key that both know, the device's value wins.
    for (const auto& [key, value] : (*provider)->GetDeviceInfo()) properties[key] = value;
    return properties;
}

std::optional<JsonValue> FindReportedState(const char* name) {
    auto source = DIContainerShell::Container().TryResolve<IReportedState>(name);
    if (!source || !*source) return std::nullopt;
    return (*source)->ReportedState();
}

} // namespace Tallow
