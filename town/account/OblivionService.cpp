/*
 * Deletes the account with a request that runs in place of synchronization and carries the
 * device's own token. The wish to delete is noted before the request, then finished or dropped by
 * the answer. Once the deletion reports its end, the window that asks for a new installation
 * opens.
 */
#include "town/account/OblivionService.h"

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
    co_await Synchronization->InPlaceOfRuns([this] { return DeleteOwnProfile(); });
}

/// With the token of that profile, so that nothing has to be put back when it fails.
Task<> OblivionService::DeleteOwnProfile() {
    // Copied before the request, so that the event at the end names the id the profile had until
    // then.
    const AccessCredentionals credentials = CredentialsService->GetCredentials();
    Log().Info(Format("Oblivion CurrentPlatform: {0}", EnumName(credentials.CurrentPlatform)));
    co_await AuthorizationService->WithDeviceToken(
        [this](std::string token) { return DeleteProfile(std::move(token)); });
    AmplitudeEventsProvider->ProfileDelete(ProfileDeletion::IsDone(), credentials.UserIdAuthV2);
}

Task<> OblivionService::DeleteProfile(std::string token) {
    Log().Info("DeleteProfile");
    NotificationController->CheckAndClearNotifications();
    AnalyticsService->Anonymize();
    CrashReportInit::Anonymize();
    LogIniter::ClearUserProperties();

    Deletion->NoteWish();
    // When this throws, neither branch below is reached and the wish stays noted.
    const OblivionResponseData response = co_await OblivionApi->Execute(Attribution->DeviceId(), token);
    if (response.success) co_return Deletion->Finish();
    Log().Info("DeleteProfile failed");
    Deletion->DropWish();
}

} // namespace Tallow
