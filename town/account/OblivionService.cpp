#include "town/account/OblivionService.h"

#include "framework/helpers/CommonExtensions.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/DefaultServerSettings.h"
#include "ui/loading/ScreenLock.h"

namespace Tallow {

bool OblivionService::IsProfileDeleted() { return Preferences::GetString(DeleteProfileKey) == "true"; }

Task<> OblivionService::Oblivion() {
    const ScreenLock lock;
    co_await Synchronization->UntilIdle(); // its upload would bring the account back
    const AccessCredentionals before = CredentialsService->GetCredentials();
    const bool wasExternal = UserDataContainer->profileData.ExternalProfile();
    try {
        co_await DeleteOwnProfile(before);
    } catch (...) {
        ReturnTo(before, wasExternal);
        throw;
    }
    if (!IsProfileDeleted()) ReturnTo(before, wasExternal);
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
    }
    AccessTokenReseter->ResetToken();
    co_await AuthorizationService->Authorise();
    co_await DeleteProfile(credentials.UserIdAuthV2);
}

Task<> OblivionService::DeleteProfile(int userId) {
    Log().Info("DeleteProfile");
    NotificationController->CheckAndClearNotifications();
    AnalyticsService->Anonymize();
    CrashReportInit::Anonymize();
    LogIniter::ClearUserProperties();

    const OblivionResponseData response = co_await OblivionApi->Execute(Attribution->DeviceId());
    Log().Info(response.success ? "DeleteProfile success" : "DeleteProfile failed");
    AmplitudeEventsProvider->ProfileDelete(response.success, userId);
    if (!response.success) co_return;
    Preferences::SetString(DeleteProfileKey, "true");
    Preferences::Save();
    DefaultServerSettings::ChooseNone(); // the next synchronisation would bring the account back
    CredentialsService->DeleteCredentials();
    DataVersionController->Oblivion();
    OpenWindowCommand->Execute<ReinstallAppWindowModel>();
}

} // namespace Tallow
