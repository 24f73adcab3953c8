#include "devtools/checkpoints/MapCheckpointSynchronizer.h"

#include "devtools/checkpoints/LoadWelcomeSceneWithLevelHackCommand.h"
#include "ui/loading/ScreenLock.h"

namespace Tallow {

bool MapCheckpointSynchronizer::CheckIfLevelRelevant(int level) const {
    if (level < 1) Log().Error(Format("There is no level {0}!", level));
    return level >= 1;
}

void MapCheckpointSynchronizer::StartFromCheckpoint() {
    AppScope().Run(LoadSceneCommands->Get<LoadWelcomeSceneCommand>()->ExecuteAsync(nullptr));
}

void MapCheckpointSynchronizer::StartFromLevel() {
    AppScope().Run(LoadSceneCommands->Get<LoadWelcomeSceneWithLevelHackCommand>()->ExecuteAsync(nullptr));
}

/// The server gets the new state before the welcome screen asks it for one. It outlives the synchronizer.
static Task<> AuthoriseAnew(Reference<StartupAuthorizationService> authorization) {
    {
        const ScreenLock lock;
        co_await authorization->Initialize();
    }
    co_await LoadWelcomeSceneCommand().ExecuteAsync(nullptr);
}

void MapCheckpointSynchronizer::Reset() {
    Saver->Clear(SaveKey(), true);
    ForgetCheckpoints();
    UserData->ClearData(false);
    UserData->UpdateData();
    AppScope().Run(AuthoriseAnew(Authorization));
}

void MapCheckpointSynchronizer::ResetCookingEvent() {
    ForgetCookingEvent();
    StartFromLevel();
}

} // namespace Tallow
