/*
 * Puts two towns before the player by level and gold and turns his answer into a change of state.
 * Both `Execute` overloads hand `Ask` a pair of actions. The window's buttons start one of them
 * through `CarryOut`, which lets synchronization come to rest, does the work with a renewed token
 * and reloads the map if the other town was taken. When `Validation` reports a replaced state, the
 * scene is reloaded as well.
 */
#include "town/account/SelectProfileCommand.h"

#include "framework/core/Outliving.h"
#include "server/api/ReportFailure.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/loading/ScreenLock.h"

namespace Tallow {

// Whatever throws here, such as a cloud copy without game data, counts as 0, so the window still
// opens, with level 0 beside the device's own level.
static int GetCloudPropertyValue(const DataGetResponse& cloud, const std::string& name) {
    try {
        return cloud.gameData.value().ReadState()->playerData.GetProperty(name);
    } catch (...) {
        ReportFailure(Log(), "GetCloudPropertyValue " + name + ". e: ");
        return 0;
    }
}

void SelectProfileCommand::OnInjected() {
    _switchesToDevice = Validation->OnStateReplaced.Subscribe([this] { ReloadScene(); });
}

Task<bool> SelectProfileCommand::Execute(SynchronizationResult syncResult) {
    Log().Info("Execute after a synchronization");
    return Ask(
        {.level = GetCloudPropertyValue(syncResult.CloudData, GamePropertyNames::Level),
         .gold = GetCloudPropertyValue(syncResult.CloudData, GamePropertyNames::Gold)},
        [=, this] { return OnSelectCloud(syncResult); }, [=, this] { return OnSelectLocal(syncResult); });
}

Task<bool> SelectProfileCommand::Execute(int userId, ProgressData progressData, SignInPlatform platform) {
    Log().Info(Format("Execute userId: {0}", userId));
    return Ask(
        progressData, [=, this] { return SelectCloud(userId, platform); },
        [=, this] { return SelectLocal(platform); });
}

Task<bool> SelectProfileCommand::Ask(ProgressData other, Answer takeOther, Answer keepOwn) {
    // Filled by the button that is pressed and empty until then. The handlers share it by pointer,
    // so it stays valid for them even if this coroutine has gone.
    const auto outcome = std::make_shared<std::optional<Task<bool>>>();
    const PlayerData& own = UserDataContainer->playerData;
    const SyncWindowData choice{
        .Level = other.level,
        .Gold = other.gold,
        .CurrentLevel = own.GetProperty(GamePropertyNames::Level),
        .CurrentGold = own.GetProperty(GamePropertyNames::Gold),
        .OnSelectCloud = [=, this] { outcome->emplace(Outliving(CarryOut(takeOther, false))); },
        .OnSelectLocal = [=, this] { outcome->emplace(Outliving(CarryOut(keepOwn, true))); }};
    // The reload may end the scene before the window has finished closing.
    const bool hasClosed = co_await Quietly(OpenWindowCommand->ExecuteAndWaitClosed<SyncWindowModel>(choice));
    // An answer counts however the window ended. Without one, a window that didn't close properly
    // means cancellation, and one that was closed keeps the device's town.
    if (*outcome) co_return co_await **outcome;
    if (!hasClosed) throw CancelledError();
    co_return true;
}

Task<bool> SelectProfileCommand::CarryOut(Answer answer, bool keepsOwn) {
    try {
        const ScreenLock lock;
        co_await Synchronization->UntilIdle();
        co_await Synchronization->WithRenewedToken(answer); // he may have pondered for long
        if (!keepsOwn) ReloadScene();
        co_return keepsOwn;
    } catch (...) {
        ReportFailure(Log(), "The choice of a profile has failed. ");
    }
    if (!ProfileDeletion::IsDone())
        co_await OpenWindowCommand->ExecuteAndWaitClosed<NoConnectionWindowModel>(ConnectionType::internet);
    co_return true;
}

Task<> SelectProfileCommand::OnSelectCloud(SynchronizationResult conflict) {
    Log().Info("OnSelectCloud");
    ServerDataProvider->ApplyServerData(conflict.CloudData);
    AmplitudeEventsProvider->ProfileSync("cloud", "");
    co_return FinishMigration(conflict);
}

Task<> SelectProfileCommand::OnSelectLocal(SynchronizationResult conflict) {
    Log().Info("OnSelectLocal");
    // Comes before `FinishMigration`, so that a throw here leaves the migration unmarked and the
    // conflict in place.
    co_await DataSetProcessor->Process(conflict.CloudData);
    AmplitudeEventsProvider->ProfileSync("local", "");
    FinishMigration(conflict);
}

void SelectProfileCommand::FinishMigration(const SynchronizationResult& conflict) {
    Log().Info(Format("FinishMigration _authV2Migration: {0}", conflict.AuthV2Migration));
    Synchronization->ResetData(); // a run that met it again has nothing more to ask
    if (!conflict.AuthV2Migration) return;
    UserDataContainer->generalData.SetMigrationAuthV2Done(true);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

Task<> SelectProfileCommand::SelectCloud(int userId, SignInPlatform platform) {
    Log().Info("SelectCloud");
    // Both answers are in hand before `MoveTo` changes anything here, so a request that throws
    // leaves the device with its own town. The token from the first is what the second asks with.
    const SetProgressActiveResponse active = co_await SetProgressActiveApi->Execute(userId);
    const DataGetResponse town = co_await DataGetAuthV2Api->Execute(active.atn);
    co_await Synchronization->UntilIdle();
    // Read after the last wait: from here to `MoveTo` this method doesn't suspend, so the copy
    // can't grow stale in between.
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    credentials.UseExternalProfile(ToAuthPlatform(platform), userId, active.atn);
    ServerDataProvider->MoveTo(credentials, town);
    // Another device is offered the town that was uploaded last: so far the one that he has just left.
    AppScope().Run(Synchronization->SynchronizationWithParams(true));
}

Task<> SelectProfileCommand::SelectLocal(SignInPlatform platform) {
    Log().Info("SelectLocal");
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    // The device's current id and token are entered as the platform's profile; the town itself
    // isn't touched.
    credentials.UseExternalProfile(ToAuthPlatform(platform), AuthorizationService->GetCurrentUserId(),
                                   AuthorizationService->GetCurrentAccessToken());
    co_return CredentialsService->SetCredentials(credentials);
}

void SelectProfileCommand::ReloadScene() {
    Log().Info("ReloadScene");
    // Forgotten in any scene, as they belong to the state that was replaced; the load below is for
    // the map alone.
    WinnersEvent->Forget();
    BoosterEvent->Forget();
    Achievements->Forget();
    if (SceneLoader::Instance()->CurrentSceneType != SceneType::Map) return;
    LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        LevelInfo->Info().BuildingType, Initers->MapAfterWelcome());
}

} // namespace Tallow
