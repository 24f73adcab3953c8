/*
 * Serialises all work on the cloud copy and the credentials. Public calls go through Run, which
 * hands the work to RunAlone in a scope of its own; _syncInProgress keeps others out, and
 * _isAskedAgain collects their requests for FollowUp. One synchronisation is an Exchange, and
 * where that asks for it, a renewal and a second Exchange. The outcome waits in _result for
 * whoever shows it or takes it.
 */
#include "server/sync/DataSynchronizationService.h"

#include "server/api/ConnectionReachability.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

Task<> DataSynchronizationService::Synchronization() {
    Log().Info("Synchronization Start");
    // An open question about a migration must outlast this call, and SynchronizationWithParams
    // would begin by dropping it.
    if (_result && !_result->Success && _result->AuthV2Migration)
        co_return Log().Warn("Skip data sync to handle migration");
    co_await SynchronizationWithParams(false);
    Log().Info("Synchronization Done");
}

Task<> DataSynchronizationService::LazySynchronization() {
    Log().Info("LazySynchronization");
    // A result that nobody has taken or reset also stops the lazy call, even when the state has
    // changed since.
    if (!UserDataContainer->generalData.DataChanged() || _result) co_return;
    if (_syncInProgress)
        _isAskedAgain |= !IsSkippedLevel(); // it began without the connection that is back, and may fail
    else
        co_await Synchronization();
}

Task<> DataSynchronizationService::SynchronizationWithParams(bool force) {
    Log().Info("start synchronization service");
    // Dropped before the early returns, so that a skipped run doesn't leave an older result
    // looking like its own. The save below also happens without a server.
    _result.reset();
    Guarded("Saving before a synchronisation",
            [&] { UserDataContainer->SaveData(UserDataContainer::OnlyChanged); });
    if (!DefaultServerSettings::HasServer()) co_return;
    if (_syncInProgress) {
        _isAskedAgain |= force || !IsSkippedLevel();
        co_return Log().Error("already running");
    }
    // Force passes over the level interval and nothing else: a missing server or a run under way
    // still ends the call above.
    if (!force && IsSkippedLevel()) co_return;
    co_await Run([this] { return SynchronizeAlone(); });
}

Task<bool> DataSynchronizationService::Upload() {
    // Without this wait, a run under way would turn the forced call into a mere request, and the
    // result read below could be missing.
    co_await UntilIdle();
    co_await SynchronizationWithParams(true);
    // A declined upload also ends in Success, but its fingerprint stays noted, so both are asked.
    co_return _result && _result->Success && !DataVersionController->IsUploadUnanswered();
}

void DataSynchronizationService::SetData(SynchronizationResult result) {
    if (!result.Success) DataVersionController->NoteNewerCopy();
    _result = std::move(result);
}

Task<std::optional<SynchronizationResult>> DataSynchronizationService::TakeConflict() {
    if (Account->State() == AccountState::Asking) {
        co_await UntilIdle();
        if (!_result) co_await SynchronizationWithParams(true);
    }
    if (!_result || _result->Success) co_return std::nullopt;
    // Moves the question out, so that two callers can't both put it to the player.
    co_return std::exchange(_result, std::nullopt);
}

Task<bool> DataSynchronizationService::RenewToken(std::string refused) {
    // Read before the wait, as the account may change during it; another user's token is no
    // renewal of this one. If two calls were refused with token A, the first renews it to B, and
    // the second finds B and returns true without renewing again.
    const int userId = AuthorizationService->GetCurrentUserId();
    co_await UntilIdle();
    const auto token = [this] { return AuthorizationService->GetCurrentAccessToken(); };
    if (token() == refused) // nobody has renewed it meanwhile
        co_await Run([this]() -> Task<> { co_await RenewCredentials(); });
    co_return !token().empty() && token() != refused && AuthorizationService->GetCurrentUserId() == userId;
}

// Must not be awaited from inside a run's own work: the flag stays set until that work ends, so
// neither would finish. RenewToken and InPlaceOfRuns wait here too.
Task<> DataSynchronizationService::UntilIdle() const {
    while (_syncInProgress) co_await NextFrame();
}

Task<> DataSynchronizationService::InPlaceOfRuns(std::function<Task<>()> work) {
    co_await UntilIdle();
    co_await Run(std::move(work));
}

Task<> DataSynchronizationService::WithRenewedToken(std::function<Task<>()> calls) {
    const std::string token = AuthorizationService->GetCurrentAccessToken();
    // Carries the refusal out of the handler, because co_await isn't allowed inside a catch block.
    // It is raised again when no new token could be had.
    std::exception_ptr failure;
    try {
        co_return co_await calls();
    } catch (const ApiResponseException& refusal) {
        if (refusal.ErrorCode != ServerErrorCodes::InvalidAuthToken) throw;
        failure = std::current_exception();
    }
    const bool isRenewed = co_await RenewToken(token);
    if (!isRenewed) std::rethrow_exception(failure);
    // Everything in calls is made again from the start, including what succeeded before the
    // refusal. A second refusal goes to the caller.
    co_await calls();
}

bool DataSynchronizationService::IsSkippedLevel() const {
    const auto& config = ServerConfigProvider->ServerConfig().data;
    int interval = config && config->general ? config->general->serverDataSyncInterval : 0;
    int level = MapProgression->GetCurrentLevel();
    // An interval below 1 skips nothing, and is tested first to keep the remainder from dividing
    // by zero. With an interval of 5, level 10 synchronises and level 12 is skipped.
    if (interval < 1 || level % interval == 0) return false;
    Log().Info(Format("Skip data sync. CurrentLevel: {0}, serverDataSyncInterval: {1}", level, interval));
    return true;
}

Task<> DataSynchronizationService::Run(std::function<Task<>()> work) {
    Completion<> end;
    // _runs owns the work, and this caller merely waits for its end; dropping the caller therefore
    // doesn't stop the run.
    _runs.Run(RunAlone(std::move(work), end));
    co_await end;
}

Task<> DataSynchronizationService::RunAlone(std::function<Task<>()> work, Completion<> end) {
    _syncInProgress = true;
    std::exception_ptr failure;
    try {
        co_await work();
    } catch (...) {
        // Held back until the follow-up runs are over, so that a failure doesn't cost the other
        // callers theirs.
        failure = std::current_exception();
    }
    co_await FollowUp();
    // Cleared before the end is announced, so that a caller who resumes finds the service idle and
    // can start the next run.
    _syncInProgress = false;
    failure ? end.Fail(failure) : end.Set();
}

Task<> DataSynchronizationService::FollowUp() {
    // The request is cleared before its run starts, so one made during that run brings another
    // round. Without a server it is dropped.
    while (std::exchange(_isAskedAgain, false) && DefaultServerSettings::HasServer()) {
        _result.reset();
        co_await SynchronizeAlone();
    }
}

Task<> DataSynchronizationService::SynchronizeAlone() {
    const bool needsRenewal = co_await Exchange();
    if (!needsRenewal) co_return;
    const bool isRenewed = co_await RenewCredentials();
    // The second answer is ignored, which limits a run to one renewal even if the new credentials
    // are refused as well.
    if (isRenewed) co_await Exchange();
}

Task<bool> DataSynchronizationService::Exchange() {
    AuthorizationPlatforms platform = AuthorizationService->GetCurrentPlatform();
    try {
        // A missing token is raised here rather than sent, and so shares the path to renewal with
        // the handler below.
        if (Trim(CredentialsService->GetCredentials().AccessTokenAuthV2).empty())
            throw NotFoundAccessTokenException(
                Format("Not found access token {0} on DataSynchronizationService", int(platform)));
        co_await AuthorizationService->SettleDeletion();
        if (ProfileDeletion::IsDone()) co_return false;
        // Assigned after everything has succeeded; a failed exchange leaves _result as the start
        // of the run left it, empty.
        _result = co_await AuthV2Synchronization->Synchronization();
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), Format("Synchronization CurrentPlatform: {0}. e: ", EnumName(platform)));
        co_return true;
    } catch (const ApiResponseException& refusal) {
        using namespace ServerErrorCodes;
        std::int64_t code = refusal.ErrorCode;
        NoteRefusal(UserDataContainer->generalData, code);
        // These three refusals can be helped by new credentials. Others are noted and end the
        // exchange without another try.
        co_return code == GoToMaster || code == RequestSignMismatch || code == InvalidAuthToken;
    } catch (...) {
        ReportFailure(Log(), "SynchronizationWithParams Exception. ");
    }
    co_return false;
}

Task<bool> DataSynchronizationService::RenewCredentials() {
    if (!ConnectionReachability::InternetConnectionOn()) {
        Log().Warn("RenewCredentials no internet connection");
        co_return false;
    }
    try {
        bool isKept = co_await ValidateCredentialsService->Validate();
        // When the validation didn't keep the credentials, there is nothing to authorise with
        // them. The answer is still true, as they are no longer what they were, and the exchange
        // is worth repeating.
        if (isKept) {
            AccessTokenReseter->ResetDeviceToken(); // the validation has renewed an external one
            co_await AuthorizationService->Authorise();
        }
        co_return true;
    } catch (...) {
        ReportFailure(Log(), "RenewCredentials ");
    }
    co_return false;
}

} // namespace Tallow
