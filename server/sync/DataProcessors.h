#pragma once
#include "data/config/ServerConfigProvider.h"
#include "server/sync/ServerDataProvider.h"

namespace Tallow {

/// Uploads the player's state.
class DataSetProcessor : public IDependent {
public:
    /// In place of the cloud copy of that version. When the server declines, all stays as it was.
    Task<> Process(int dataVersion);

private:
    Dependency<DataSetAuthV2Api> SetApi{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
};

/// Fetches the server's configuration when it has changed.
class ServerConfigProcessor : public IDependent {
public:
    /// With the version that the server has announced.
    Task<> Process(std::string configVersion);

private:
    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::ConfigApi> ConfigApi{this};
};

} // namespace Tallow
