#pragma once
#include "server/auth/AuthorizationService.h"
#include "server/social/SignIns.h"
#include "server/sync/ServerDataProvider.h"
#include "town/account/SelectProfileCommand.h"

namespace Tallow {

/// Binds the player's profile to a sign-in, so that another device can find it, and ends such a binding.
/// A failure is logged, and answers false.
class BindPlatformService : public IDependent {
public:
    /// To the user who is signed in there now, in place of any other.
    Task<bool> BindPlatform(SignInPlatform platform);
    /// The device goes on through the other sign-in if it can, else with its own profile.
    Task<bool> UnbindPlatform(SignInPlatform platform);

private:
    struct Binding {
        int Id = 0; // 0: there is none
        std::string UserId;
    };
    Task<Binding> FindBinding(SignInPlatform platform);
    Task<> Bind(const ISocialDecorator& signIn);
    Task<> Unbind(SignInPlatform platform);
    Task<> EndBinding(SignInPlatform platform, int id);
    /// `ownTown` is the device's own profile's, if he isn't there.
    Task<> GoOnWithout(SignInPlatform platform, std::optional<DataGetResponse> ownTown);
    Task<GetProgressListResponse> ListProfiles();
    /// Logs what the work throws.
    Task<bool> Try(std::string name, Task<> work);

    Dependency<Tallow::BindPlatformApi> BindPlatformApi{this};
    Dependency<Tallow::UnbindPlatformApi> UnbindPlatformApi{this};
    Dependency<Tallow::GetPlatformListApi> GetPlatformListApi{this};
    Dependency<Tallow::GetProgressListApi> GetProgressListApi{this};
    Dependency<Tallow::SetProgressActiveApi> SetProgressActiveApi{this};
    Dependency<ValidateCredentialsService> Validation{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::SelectProfileCommand> SelectProfileCommand{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
};

} // namespace Tallow
