#pragma once
#include "data/state/UserDataContainer.h"
#include "server/calls/DataCalls.h"
#include "server/sync/DataVersionController.h"
#include "server/sync/LivesProvider.h"

namespace Tallow {

/// Between the player's state and the form in which the server has it.
class ServerDataProvider : public IDependent {
public:
    /// The shared part of the state as it is now.
    ServerDataContainer CollectData() const { return {UserDataContainer->ReportedState()}; }
    /// The state becomes the cloud copy; where there is none, that of another profile gives way to a new
    /// player's. A damaged copy throws before anything has changed.
    void ApplyServerData(const DataGetResponse& response);
    /// Takes over only what comes beside the copy: payments, lives and the clock.
    void UpdateServerData(const DataGetResponse& response);

private:
    void PutClockRight(const DataGetResponse& response);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<Tallow::LivesProvider> LivesProvider{this};
};

} // namespace Tallow
