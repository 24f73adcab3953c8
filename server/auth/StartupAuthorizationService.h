#pragma once
#include "data/progress/LevelProvider.h"
#include "server/sync/DataSynchronizationService.h"

namespace Tallow {

/// Brings the player's identity and state into line with the server, once at the start. When that fails the
/// game goes on with what the device has; a demanded update or a ban is left in `GeneralData`.
class StartupAuthorizationService : public IDependent {
public:
    /// The sign-ins must have been started. Nothing that the server does is raised.
    Task<> Initialize();

private:
    enum class NextStep { Nothing, RenewToken, StartAgain };

    Task<> SocialModuleReady();
    Task<> MeetServer();
    Task<NextStep> RunMainSequence();
    Task<> RequestsInitializations();
    /// Once: offers a profile that was bound to the social network under the older scheme of tokens.
    Task<> AuthV2Migration();
    void SetupCompleteSynchronization();

    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::DataSynchronizationService> DataSynchronizationService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<ILocalizationService> LocalizationService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<Tallow::DataGetSocialApi> DataGetSocialApi{this};
    Dependency<Tallow::FbDecorator> FbDecorator{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<Tallow::ValidateCredentialsService> ValidateCredentialsService{this};
    Dependency<AccountStanding> Account{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
};

} // namespace Tallow
