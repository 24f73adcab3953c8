/*
 * Takes the game through its start: it puts the saved account right, authorises, settles an open
 * deletion, validates, synchronises and brings over an older social copy. `RunMainSequence` turns
 * each failure into a `NextStep`, and `MeetServer` acts on it by starting again, renewing the
 * token or giving up. Whatever comes of that, the local set-up follows, so the game also starts
 * without a server.
 */
#include "server/auth/StartupAuthorizationService.h"

#include "framework/core/ServerTime.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

Task<> StartupAuthorizationService::Initialize() {
    Log().Info("Initialize");
    try {
        // Comes first, because what follows relies on the town's owner and the current profile. If
        // it throws, the server isn't asked at all.
        Account->PutRight();
        if (DefaultServerSettings::HasServer()) co_await MeetServer();
    } catch (...) {
        ReportFailure(Log(), "Initialize Exception. ");
    }
    // Stands outside the `try`, so it runs after a failure too.
    SetupCompleteSynchronization();
    Log().Info("Initialize Done");
}

Task<> StartupAuthorizationService::SocialModuleReady() {
    constexpr double Patience = 5; // seconds
    // Looks once a frame, and after five seconds goes on without the module and without an error.
    for (double end = Clock::RealTime() + Patience; !FbDecorator->IsInited() && Clock::RealTime() < end;)
        co_await NextFrame();
}

Task<> StartupAuthorizationService::MeetServer() {
    co_await SocialModuleReady();
    NextStep next = co_await RunMainSequence();
    // One run and up to three repeats. If the last one still says `StartAgain`, nothing more is
    // tried.
    for (int renewals = 0; next == NextStep::StartAgain && renewals < MostRenewals; ++renewals) {
        AccessTokenReseter->ResetDeviceToken();
        next = co_await RunMainSequence();
    }
    // `RenewToken` may come from the first run or from a repeat, so this is asked after the loop.
    if (next == NextStep::RenewToken) co_await RequestsInitializations();
}

auto StartupAuthorizationService::RunMainSequence() -> Task<NextStep> {
    NextStep next = NextStep::Nothing;
    try {
        co_await AuthorizationService->Authorise();
        co_await AuthorizationService->SettleDeletion();
        // Nothing may be validated or synchronised for a deleted profile, and no authorisation
        // event is logged.
        if (ProfileDeletion::IsDone()) co_return next;
        co_await ValidateCredentialsService->Validate();
        co_await DataSynchronizationService->SynchronizationWithParams(true);
        co_await AuthV2Migration();
        AmplitudeEventsProvider->LogAuthorizationEvent(true);
        co_return next;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), "Initialize NotFoundAccessTokenException. ");
        next = NextStep::RenewToken;
    } catch (const ApiResponseException& refusal) {
        using namespace ServerErrorCodes;
        ReportFailure(Log(), "Initialize ApiResponseException. ");
        // `Authorise` notes its own refusals; this one catches those of the calls that follow it.
        NoteRefusal(UserDataContainer->generalData, refusal.ErrorCode);
        if (refusal.ErrorCode == InvalidAuthToken) next = NextStep::RenewToken;
        if (refusal.ErrorCode == GoToMaster || refusal.ErrorCode == RequestSignMismatch)
            next = NextStep::StartAgain;
    } catch (...) {
        ReportFailure(Log(), "Initialize Exception. ");
    }
    // Logged for each failed run, so a start with repeats may log it several times.
    AmplitudeEventsProvider->LogAuthorizationEvent(false);
    co_return next;
}

Task<> StartupAuthorizationService::RequestsInitializations() {
    bool isKept = co_await ValidateCredentialsService->Validate();
    if (!isKept) co_return;
    // `Authorise` asks the server only if the device's token is empty, so the refused one has to
    // go first. On an external profile this changes nothing.
    AccessTokenReseter->ResetDeviceToken();
    co_await AuthorizationService->Authorise();
    co_await DataSynchronizationService->Synchronization();
}

Task<> StartupAuthorizationService::AuthV2Migration() {
    if (UserDataContainer->generalData.MigrationAuthV2Done()) co_return;
    Log().Info("AuthV2Migration");
    // Three cases: without a result the migration goes on as after a success, and only a plain
    // false stops it below.
    std::optional<bool> success;
    if (const SynchronizationResult* result = DataSynchronizationService->Result()) success = result->Success;

    std::optional<DataGetResponse> socialCopy;
    bool hasFbToken = !CredentialsService->GetCredentials().AccessTokenFb.empty();
    if (hasFbToken) {
        socialCopy = co_await DataGetSocialApi->Execute();
        // Only once the copy has arrived. If that call throws, he stays signed in and the
        // migration isn't marked as done, so a later start tries again.
        if (FbDecorator->IsLoggedIn()) FbDecorator->Logout();
    }
    Log().Info(Format("Success: {0}, has a social token: {1}, social copy: {2}",
                      success ? Format("{0}", *success) : "", hasFbToken,
                      socialCopy ? socialCopy->Summary() : "null"));
    // Leaves the migration unmarked, so that it is taken up again later.
    if (success == false) co_return; // that conflict comes first

    if (socialCopy && socialCopy->HasState()) {
        Log().Info("DataSynchronizationService");
        // From here on it is a copy of the profile that he plays on, to take the last one's place.
        socialCopy->userId = CredentialsService->GetCurrentUserId();
        socialCopy->gameDataVersion = DataVersionController->GetVersionFromPlatform();
        // `MigrationAuthV2Done` isn't set on this path; the data carries the `AuthV2Migration`
        // flag instead.
        DataSynchronizationService->SetData({.CloudData = std::move(*socialCopy), .AuthV2Migration = true});
    } else {
        // There is no social state to bring over, so later starts skip the migration.
        UserDataContainer->generalData.SetMigrationAuthV2Done(true);
        UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    }
}

void StartupAuthorizationService::SetupCompleteSynchronization() {
    Log().Info("SetupCompleteSynchronization");
    // Comes after the synchronisation, which may have replaced the state.
    LevelProvider->Init();
    LocalizationService->SetupAfterInitAppData();
    UserDataContainer->generalData.SetLastSynchronizationTime(ServerTime::ToUnixTimeSeconds());
}

} // namespace Tallow
