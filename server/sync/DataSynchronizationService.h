#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/progress/MapProgression.h"
#include "server/auth/ValidateCredentialsService.h"
#include "server/sync/AuthV2SynchronizationController.h"

namespace Tallow {

/// The one way to the cloud copy: one run at a time. Calls during it return at once, and one more run follows
/// for all of them, as their changes may have come too late. A run renews the credentials at most once, and
/// its result stays until the next begins or somebody takes it.
class DataSynchronizationService : public IDataSynchronizationService,
                                   public ITokenRenewal,
                                   public IDependent {
public:
    Task<> Synchronization() override;
    Task<> LazySynchronization() override;
    Task<> SynchronizationWithParams(bool force) override;
    bool IsTownSettled() const override { return Account->State() == AccountState::Settled; }
    Task<bool> RenewToken(std::string refused) override;
    /// For who is about to change the credentials or the state that a run works with.
    Task<> UntilIdle() const;
    /// Work on the account that no run may meet half done: once the one under way has ended, and to its end
    /// also when the caller is gone. Raises what it does.
    Task<> InPlaceOfRuns(std::function<Task<>()> work);
    /// A forced run after the one under way, which may have missed the last change. True when the cloud has
    /// the town as it is then.
    Task<bool> Upload();
    /// For calls that don't renew a void token themselves: when it is refused, they are made once more with a
    /// new one.
    Task<> WithRenewedToken(std::function<Task<>()> calls);

    /// None when the last run failed or was skipped.
    const SynchronizationResult* Result() const { return _result ? &*_result : nullptr; }
    void ResetData() { _result.reset(); }
    void SetData(SynchronizationResult result);
    /// The newer copy that the player has to choose about, for whoever asks him now. Where a later call has
    /// dropped it, it is read anew. None when there is no question, or the server doesn't answer.
    Task<std::optional<SynchronizationResult>> TakeConflict();

private:
    bool IsSkippedLevel() const;
    /// Alone, and to its end also when the caller is gone.
    Task<> Run(std::function<Task<>()> work);
    Task<> RunAlone(std::function<Task<>()> work, Completion<> end);
    /// For those who have called during the work.
    Task<> FollowUp();
    Task<> SynchronizeAlone();
    /// Tells whether the credentials need renewing.
    Task<bool> Exchange();
    /// False when they are as they were.
    Task<bool> RenewCredentials();

    Dependency<AuthV2SynchronizationController> AuthV2Synchronization{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::MapProgression> MapProgression{this};
    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::ValidateCredentialsService> ValidateCredentialsService{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<AccountStanding> Account{this};

    bool _syncInProgress = false, _isAskedAgain = false;
    std::optional<SynchronizationResult> _result;
    TaskScope _runs; // an upload that ended with its caller would look like another device's
};

} // namespace Tallow
