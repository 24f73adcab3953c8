#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "server/auth/AccessTokenReseter.h"
#include "server/auth/AccountStanding.h"

namespace Tallow {

/// How often a refused token is renewed in a row; then the game goes on by itself.
inline constexpr int MostRenewals = 3;

/// Notes a server's demand for a newer game, or its ban, where the start-up finds them. Other codes are
/// ignored.
void NoteRefusal(GeneralData& general, std::int64_t errorCode);

/// Makes sure that the device has a token for its own profile on the chosen server.
class AuthorizationService : public IDependent {
public:
    /// A device that comes from another server begins as a new player. A refusal is logged and noted, and
    /// leaves it without a token; any other failure is raised.
    Task<> Authorise();
    /// Asks for a new token of the device's own profile, and stays on the current one. Empty after a refusal.
    Task<std::string> RenewDeviceToken();
    /// Makes a call with that profile's token, whichever he plays on; with a new one when it is refused,
    /// unless the profile turns out to be deleted.
    Task<> WithDeviceToken(std::function<Task<>(std::string token)> call);
    /// A deletion whose answer was lost has arrived if the profile's token no longer holds. Afterwards it is
    /// finished, or the player has his account as before.
    Task<> SettleDeletion();

    /// Empty when there is none.
    std::string GetCurrentAccessToken() const;
    AuthorizationPlatforms GetCurrentPlatform() const;
    /// -1 when there is none.
    int GetCurrentUserId() const;

private:
    void CheckServer();
    void RemoveUserData();
    void BuildCredentials();
    /// Gives the code of a refusal, if there was one. Where a deletion has no answer yet, this tells.
    Task<std::optional<std::int64_t>> RequestToken(AuthorizationPlatforms platformAfterwards);

    Dependency<AuthorizationV2Api> AuthorizationApi{this};
    Dependency<Tallow::GetProgressListApi> GetProgressListApi{this};
    Dependency<AccountStanding> Account{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<ILocalizationService> LocalizationService{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<ProfileDeletion> Deletion{this};
};

} // namespace Tallow
