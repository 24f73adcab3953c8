#pragma once
#include "server/auth/AuthorizationService.h"
#include "server/sync/DataProcessors.h"

namespace Tallow {

/// How an exchange with the cloud copy ended.
struct SynchronizationResult {
    /// False: the cloud copy is newer, and the player must choose before anything is uploaded.
    bool Success = false;
    DataGetResponse CloudData;
    AuthorizationPlatforms Platform = AuthorizationPlatforms::AuthV2;
    /// The copy is one of the older scheme of tokens.
    bool AuthV2Migration = false;
};

/// One exchange: reads the cloud copy, and by the versions uploads the state, adopts the copy, or leaves
/// the choice to the player. A failed call is raised.
class AuthV2SynchronizationController : public IDependent {
public:
    Task<SynchronizationResult> Synchronization();

private:
    Task<bool> SynchronizationData(const DataGetResponse& server);
    /// The copy is newer, and yet there is nothing to choose: it came from this device, and its answer never
    /// arrived; or another one has only looked at the town.
    bool IsKnown(const DataGetResponse& server) const;
    Task<> RefreshConfig(const DataGetResponse& server);

    Dependency<Tallow::DataGetAuthV2Api> DataGetAuthV2Api{this};
    Dependency<Tallow::DataSetProcessor> DataSetProcessor{this};
    Dependency<Tallow::ServerConfigProcessor> ServerConfigProcessor{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<AccountStanding> Account{this};
};

} // namespace Tallow
