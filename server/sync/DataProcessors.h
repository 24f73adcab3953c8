#pragma once
#include "data/config/ServerConfigProvider.h"
#include "server/sync/ServerDataProvider.h"

namespace Tallow {

/// Uploads the player's state.
class DataSetProcessor : public IDependent {
public:
    /// In place of that cloud copy. When the server declines, all stays as it was. Throws before anything
    /// leaves the device when the copy or the credentials are another profile's than the town.
    Task<> Process(const DataGetResponse& replaced) {
        return Upload(replaced.userId, replaced.gameDataVersion);
    }

private:
    Task<> Upload(int userId, int dataVersion);

    Dependency<DataSetAuthV2Api> SetApi{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<AccountStanding> Account{this};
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
