#pragma once
#include "data/config/ServerConfigs.h"
#include "platform/core/Delegate.h"

namespace Tallow {

/// The server's configuration as it was last fetched. It outlives the run, and so serves offline too.
class ServerConfigProvider {
public:
    static constexpr const char* FieldName = "serverConfig";

    /// A stored text that can't be read counts as none.
    ServerConfigProvider();

    /// Good until the next `SetConfig`: keep nothing of it across a wait.
    const Tallow::ServerConfig& ServerConfig() const { return _config; }
    void SetConfig(Tallow::ServerConfig config);
    Event<> ConfigChanged;

private:
    Tallow::ServerConfig _config;
};

} // namespace Tallow
