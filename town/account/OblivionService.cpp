#include "town/account/OblivionService.h"

#include "framework/helpers/CommonExtensions.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

bool OblivionService::IsProfileDeleted() { return Preferences::GetString(DeleteProfileKey) == "true"; }

Task<> OblivionService::Oblivion() {
    const AccessCredentionals credentials = CredentialsService->GetCredentials();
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

    const OblivionResponseData response = co_await OblivionApi->Execute();
    Log().Info(response.success ? "DeleteProfile success" : "DeleteProfile failed");
    AmplitudeEventsProvider->ProfileDelete(response.success, userId);
    if (!response.success) co_return;
    Preferences::SetString(DeleteProfileKey, "true");
    Preferences::Save();
    DefaultServerSettings::ChooseNone(); // the next synchronisation would bring the account back
    CredentialsService->DeleteCredentials();
    OpenWindowCommand->Execute<ReinstallAppWindowModel>();
}

} // namespace Tallow
