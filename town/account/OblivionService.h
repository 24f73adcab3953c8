#pragma once
#include "analytics/networks/Clients.h"
#include "analytics/notifications/NotificationController.h"
#include "server/auth/AuthorizationService.h"
#include "server/sync/DataSynchronizationService.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Deletes the player's account on the server, and asks for a new installation then.
class OblivionService : public IDependent {
public:
    void OnInjected() override;

    /// Analytics and reports forget the player whatever the server answers. A call that fails is raised;
    /// after that, as after a refusal, he plays on the profile that he was on.
    Task<> Oblivion();

private:
    Task<> DeleteOrReturn();
    Task<> DeleteOwnProfile(AccessCredentionals credentials);
    void ReturnTo(const AccessCredentionals& before, bool wasExternal);
    Task<> DeleteProfile(int userId);

    Dependency<AuthV2OblivionApi> OblivionApi{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::NotificationController> NotificationController{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<ProfileDeletion> Deletion{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<IAttributionClient> Attribution{this};
    Subscription _end;
};

} // namespace Tallow
