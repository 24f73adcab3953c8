#pragma once
#include "server/auth/AccountStanding.h"
#include "server/calls/DataCalls.h"
#include "server/sync/LivesProvider.h"

namespace Tallow {

/// Between the player's state and the form in which the server has it.
class ServerDataProvider : public IDependent {
public:
    /// The shared part of the state as it is now.
    ServerDataContainer CollectData() const { return {UserDataContainer->ReportedState()}; }
    /// Whether there is nothing to choose between that copy and the town. A damaged one isn't the same.
    bool IsSameTown(const DataGetResponse& copy) const;
    /// The state becomes the cloud copy of the profile that is played on; where there is none, that of
    /// another profile gives way to a new player's. A damaged copy, or another's, throws before anything has
    /// changed.
    void ApplyServerData(const DataGetResponse& response);
    /// Takes the player to another profile. The copy was read before, so that credentials and state change
    /// within a moment: whatever fails until then leaves him where he was.
    void MoveTo(const AccessCredentionals& credentials, const DataGetResponse& copy);
    /// Takes over only what comes beside the copy: payments, lives and the clock.
    void UpdateServerData(const DataGetResponse& response);

private:
    void Adopt(const DataGetResponse& response);
    void PutClockRight(const DataGetResponse& response);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<AccountStanding> Account{this};
    Dependency<Tallow::LivesProvider> LivesProvider{this};
};

} // namespace Tallow
