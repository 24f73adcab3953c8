#pragma once
#include "server/auth/AuthorizationService.h"
#include "server/events/GroupEventsServerProviders.h"
#include "server/social/SignIns.h"
#include "server/sync/AuthV2SynchronizationController.h"

namespace Tallow {

/// Checks that an external profile is still the player's: a sign-in backs it, and the server lists it. A
/// refused token is renewed with the device's own, and nothing else changes until the new one is there: a
/// renewal may break off anywhere.
class ValidateCredentialsService : public IDependent {
public:
    /// The player was taken back to the device's profile, and has its state now.
    Event<> OnStateReplaced;

    /// False when the player was taken back to the device's profile. While it can't be told, or that
    /// one's town can't be read, the profile is kept. Only a failed authorization is raised.
    Task<bool> Validate();
    /// The town of the device's own profile; none when he plays there already.
    Task<std::optional<DataGetResponse>> ReadOwnTown();

private:
    struct ProgressList {
        std::optional<GetProgressListResponse> Response;
        std::string DeviceToken; // with which it was read, when the profile's own was refused
    };
    Task<bool> ValidateProgress(AuthorizationPlatforms platform, int userId);
    Task<ProgressList> GetProgressList();
    Task<> SetActive(AuthorizationPlatforms platform, int userId, std::string deviceToken);
    Task<bool> SwitchToDevice();
    /// To the profile that is being left, unless that is gone.
    Task<> SendLastChanges();

    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<AccountStanding> Account{this};
    Dependency<AuthV2SynchronizationController> CloudCopy{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::DataGetAuthV2Api> DataGetAuthV2Api{this};
    Dependency<Tallow::GetProgressListApi> GetProgressListApi{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::SetProgressActiveApi> SetProgressActiveApi{this};
    Dependency<WinnersEventServerDataProvider> WinnersEvent{this};
    Dependency<BoosterEventServerDataProvider> BoosterEvent{this};
};

} // namespace Tallow
