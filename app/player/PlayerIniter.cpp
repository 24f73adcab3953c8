#include "app/player/PlayerIniter.h"

#include "data/resources/DaysDataContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/session/Match3Initer.h"
#include "match3/works/WorksRegisteration.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(PlayerIniter);
REGISTER_COMPONENT(PlayerPath);

void PlayerIniter::OnCreated() {
    EventsBus::Clear(); // first: the services subscribe as they are made
    DIContainerShell::BuildUp(*this);
    WorksRegisteration::Register();
    LocalizationContainer::Init(*LocalizationLoader, LocalizationLanguage::EN);
}

void PlayerIniter::OnStarted() {
    EnvironmentSoundController::Init(Reference<IAudioCommandsExecuter>(AudioCommandsExecuter));
    UserDataContainer->LoadDataFromSave();
    if (UserDataContainer->playerData.Properties().empty()) UserDataContainer->SetDefaultUserData();
    UserDataContainer->UpdateData();
    ResolutionManager->Init();
    DaysDataContainer::Instance()->Init();
    RenderTexturesContainer->Init();
    BuildingsContainer->Init();
    LevelProvider->Init();
}

void PlayerPath::OnStarted() {
    DIContainerShell::BuildUp(*this);
    auto initer = std::make_shared<Match3Initer>(LevelStart::Of(Level.value_or(Progression->GetLastLevel())));
    AppScope().Run(LoadSceneCommands->Get<LoadMatch3SceneCommand>()->ExecuteAsync(initer));
}

} // namespace Tallow
