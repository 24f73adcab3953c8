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

    /// Before the server is asked. The wish names the profile, and lies with the credentials: without them
    /// nothing could tell whether it has arrived. Throws when it can't be saved.
    void NoteWish();
    bool IsWished() const;
    /// The server gives the device another profile than the one that was to go: so that one is gone.
    bool IsProvenBy(int userId) const;
    /// The profile is still there.
    void DropWish();
    /// The profile is gone.
    void Finish();
    /// The new one that the server has made for this device goes the same way.
    Task<> FinishWith(std::string newToken);

    void OnInjected() override;

private:
    Dependency<AuthV2OblivionApi> OblivionApi{this};
    Dependency<IAttributionClient> Attribution{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<DeviceStorage> Storage{this};
};

} // namespace Tallow
