#pragma once
#include "data/state/UserDataContainer.h"
#include "server/api/Credentials.h"

namespace Tallow {

/// Drops a token that has turned out to be of no use.
class AccessTokenReseter : public IDependent {
public:
    /// From an external profile the device goes back to its own; if that is another one, the state is marked
    /// as `ExternalProfile`, and the next synchronisation replaces it. On its own profile the device loses
    /// its token, and the next `Authorise` asks for a new one.
    void ResetToken();
    /// Only the latter: an external profile stays as it is.
    void ResetDeviceToken();

private:
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
