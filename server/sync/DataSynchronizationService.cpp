#include "server/sync/DataSynchronizationService.h"

#include "server/api/ConnectionReachability.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

Task<> DataSynchronizationService::Synchronization() {
    Log().Info("Synchronization Start");
    if (_result && !_result->Success && _result->AuthV2Migration)
        co_return Log().Warn("Skip data sync to handle migration");
    co_await SynchronizationWithParams(false);
    Log().Info("Synchronization Done");
}

Task<> DataSynchronizationService::LazySynchronization() {
    Log().Info("LazySynchronization");
    if (UserDataContainer->generalData.DataChanged() && !_result && !_syncInProgress)
        co_await Synchronization();
}

Task<> DataSynchronizationService::SynchronizationWithParams(bool force) {
    Log().Info("start synchronization service");
    _result.reset();
    Guarded("Saving before a synchronisation",
            [&] { UserDataContainer->SaveData(UserDataContainer::OnlyChanged); });
    if (!DefaultServerSettings::HasServer()) co_return;
    if (_syncInProgress) co_return Log().Error("already running");
    if (!force && IsSkippedLevel()) co_return;
    Completion<> end;
    _runs.Run(Run(end));
    co_await end;
}

Task<> DataSynchronizationService::UntilIdle() const {
    while (_syncInProgress) co_await NextFrame();
}

bool DataSynchronizationService::IsSkippedLevel() const {
    const auto& config = ServerConfigProvider->ServerConfig().data;
    int interval = config && config->general ? config->general->serverDataSyncInterval : 0;
    int level = MapProgression->GetCurrentLevel();
    if (interval < 1 || level % interval == 0) return false;
    Log().Info(Format("Skip data sync. CurrentLevel: {0}, serverDataSyncInterval: {1}", level, interval));
    return true;
}

Task<> DataSynchronizationService::Run(Completion<> end) {
    _syncInProgress = true;
    bool needsRenewal = co_await Exchange();
    if (needsRenewal) co_await RenewCredentials();
    _syncInProgress = false;
    end.Set();
}

Task<bool> DataSynchronizationService::Exchange() {
    AuthorizationPlatforms platform = AuthorizationService->GetCurrentPlatform();
    try {
        if (Trim(CredentialsService->GetCredentials().AccessTokenAuthV2).empty())
            throw NotFoundAccessTokenException(
                Format("Not found access token {0} on DataSynchronizationService", int(platform)));
        _result = co_await AuthV2Synchronization->Synchronization();
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), Format("Synchronization CurrentPlatform: {0}. e: ", EnumName(platform)));
        co_return true;
    } catch (const ApiResponseException& refusal) {
        using namespace ServerErrorCodes;
        std::int64_t code = refusal.ErrorCode;
        NoteRefusal(UserDataContainer->generalData, code);
        co_return code == GoToMaster || code == RequestSignMismatch || code == InvalidAuthToken;
    } catch (...) {
        ReportFailure(Log(), "SynchronizationWithParams Exception. ");
    }
    co_return false;
}

Task<> DataSynchronizationService::RenewCredentials() {
    if (!ConnectionReachability::InternetConnectionOn())
        co_return Log().Warn("RenewCredentials no internet connection");
    try {
        bool isKept = co_await ValidateCredentialsService->Validate();
        if (isKept) {
            AccessTokenReseter->ResetDeviceToken(); // the validation has renewed an external one
            co_await AuthorizationService->Authorise();
        }
        co_await Exchange();
    } catch (...) {
        ReportFailure(Log(), "RenewCredentials ");
    }
}

} // namespace Tallow
