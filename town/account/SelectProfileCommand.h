#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "server/events/GroupEventsServerProviders.h"
#include "server/sync/DataSynchronizationService.h"
#include "town/achievements/progress/UnwatchedAchievementsContainer.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Lets the player choose between the town on this device and another one, and carries the choice out. True:
/// the device's stays, also when the server fails; false: the other is taken, and the map is being reloaded.
class SelectProfileCommand : public IDependent {
public:
    /// The other one is the newer cloud copy of the same profile.
    Task<bool> Execute(SynchronizationResult syncResult);
    /// The other one is another profile of the account that he has signed in to.
    Task<bool> Execute(int userId, ProgressData progressData, SignInPlatform platform);
    /// Builds the town anew from a state that has been replaced; in other scenes there is none to build.
    void ReloadScene();

    void OnInjected() override;

private:
    using Answer = std::function<Task<>()>;
    Task<bool> Ask(ProgressData other, Answer takeOther, Answer keepOwn);
    Task<bool> CarryOut(Answer answer, bool keepsOwn);

    Task<> OnSelectCloud(SynchronizationResult conflict);
    Task<> OnSelectLocal(SynchronizationResult conflict);
    void FinishMigration(const SynchronizationResult& conflict);
    Task<> SelectCloud(int userId, SignInPlatform platform);
    Task<> SelectLocal(SignInPlatform platform);

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::DataGetAuthV2Api> DataGetAuthV2Api{this};
    Dependency<Tallow::SetProgressActiveApi> SetProgressActiveApi{this};
    Dependency<Tallow::ServerDataProvider> ServerDataProvider{this};
    Dependency<Tallow::DataSetProcessor> DataSetProcessor{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<ValidateCredentialsService> Validation{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<WinnersEventServerDataProvider> WinnersEvent{this};
    Dependency<BoosterEventServerDataProvider> BoosterEvent{this};
    Dependency<UnwatchedAchievementsContainer> Achievements{this};
    Subscription _switchesToDevice;
};

} // namespace Tallow
