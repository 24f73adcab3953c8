/*
 * Holds the configuration in memory and as JSON in the preferences, from which the next start
 * restores it.
 */
#include "data/config/ServerConfigProvider.h"

#include "platform/core/Preferences.h"

namespace Tallow {

ServerConfigProvider::ServerConfigProvider() {
    std::string stored = Preferences::GetString(FieldName);
    if (stored.empty()) return;
    Guarded("Reading the server's configuration", [&] { _config = FromJson<Tallow::ServerConfig>(stored); });
}

void ServerConfigProvider::SetConfig(Tallow::ServerConfig config) {
    _config = std::move(config);
    Preferences::SetString(FieldName, ToJson(_config));
    // A failed save is caught here, so listeners still hear of the change.
    Guarded("Saving the server's configuration", [] { Preferences::Save(); });
    ConfigChanged.Raise();
}

} // namespace Tallow
