#include "town/account/OblivionService.h"

#include "framework/helpers/CommonExtensions.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/QLog/LogManager.h"
#include "ui/loading/ScreenLock.h"

namespace Tallow {

void OblivionService::OnInjected() {
    _end = Deletion->OnDone.Subscribe([this] { OpenWindowCommand->Execute<ReinstallAppWindowModel>(); });
}

Task<> OblivionService::Oblivion() {
    const ScreenLock lock;
    // A run's upload would bring the account back.
    co_await Synchronization->InPlaceOfRuns([this] { return DeleteOrReturn(); });
}

Task<> OblivionService::DeleteOrReturn() {
    const AccessCredentionals before = CredentialsService->GetCredentials();
    const bool wasExternal = UserDataContainer->profileData.ExternalProfile();
    try {
        co_await DeleteOwnProfile(before);
    } catch (...) {
        ReturnTo(before, wasExternal);
        throw;
    }
    if (!ProfileDeletion::IsDone()) ReturnTo(before, wasExternal);
}

void OblivionService::ReturnTo(const AccessCredentionals& before, bool wasExternal) {
    if (!IsExternal(before.CurrentPlatform)) return;
    AccessCredentionals credentials = CredentialsService->GetCredentials(); // its own token may be a new one
    credentials.UseExternalProfile(before.CurrentPlatform, before.UserIdAuthV2External,
                                   before.AccessTokenAuthV2External);
    CredentialsService->SetCredentials(credentials);
    UserDataContainer->profileData.SetExternalProfile(wasExternal);
    UserDataContainer->SaveData(UserDataContainer::All);
}

Task<> OblivionService::DeleteOwnProfile(AccessCredentionals credentials) {
    Log().Info(Format("Oblivion CurrentPlatform: {0}", EnumName(credentials.CurrentPlatform)));
    try {
        if (IsExternal(credentials.CurrentPlatform)) AccessTokenReseter->ResetToken();
        co_return co_await DeleteProfile(credentials.UserIdAuthV2);
    } catch (const NotFoundAccessTokenException&) {
        Log().Info("Oblivion " + CommonExtensions::Aggregate(std::current_exception()));
    } catch (const ApiResponseException& refusal) {
        if (refusal.ErrorCode != ServerErrorCodes::InvalidAuthToken) throw;
        Log().Info("Oblivion " + CommonExtensions::Aggregate(std::current_exception()));
    }
    AccessTokenReseter->ResetToken();
    co_await AuthorizationService->Authorise(); // an earlier attempt, whose answer was lost, may have arrived
    if (ProfileDeletion::IsDone())
        AmplitudeEventsProvider->ProfileDelete(true, credentials.UserIdAuthV2);
    else
        co_await DeleteProfile(credentials.UserIdAuthV2);
}

Task<> OblivionService::DeleteProfile(int userId) {
    Log().Info("DeleteProfile");
    NotificationController->CheckAndClearNotifications();
    AnalyticsService->Anonymize();
    CrashReportInit::Anonymize();
    LogIniter::ClearUserProperties();

    Deletion->NoteWish();
    const OblivionResponseData response = co_await OblivionApi->Execute(Attribution->DeviceId());
    AmplitudeEventsProvider->ProfileDelete(response.success, userId);
    if (response.success) co_return Deletion->Finish();
    Log().Info("DeleteProfile failed");
    Deletion->DropWish();
}

} // namespace Tallow
