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

    /// Analytics and reports forget the player whatever the server answers. A call that fails is raised, and
    /// so is a wish that can't be saved: without it the server isn't asked.
    Task<> Oblivion();

private:
    Task<> DeleteOwnProfile();
    Task<> DeleteProfile(std::string token);

    Dependency<AuthV2OblivionApi> OblivionApi{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::NotificationController> NotificationController{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<ProfileDeletion> Deletion{this};
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<IAttributionClient> Attribution{this};
    Subscription _end;
};

} // namespace Tallow
