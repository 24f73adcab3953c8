#pragma once
#include "analytics/networks/Clients.h"
#include "server/calls/AccountCalls.h"
#include "server/sync/DataVersionController.h"

namespace Tallow {

/// The deletion of the device's profile, from the player's wish on: the answer to it may be lost. Once it has
/// arrived, the game talks to no server, and every start ends at the window that asks for a new installation.
class ProfileDeletion : public IDependent {
public:
    static constexpr const char* DeleteProfileKey = "DeleteProfileKey";
    static bool IsDone();
    Event<> OnDone;

    /// Before the server is asked.
    void NoteWish();
    static bool IsWished();
    /// The profile is still there.
    void DropWish();
    /// The profile is gone.
    void Finish();
    /// The server has made a new one for this device, because the old one is gone: it goes the same way.
    Task<> FinishWith(std::string newToken);

private:
    Dependency<AuthV2OblivionApi> OblivionApi{this};
    Dependency<IAttributionClient> Attribution{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
};

} // namespace Tallow
