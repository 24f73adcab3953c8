#include "app/Application.h"

#include "app/dependencies/SceneDependencies.h"
#include "app/player/PlayerIniter.h"
#include "framework/events/EventsBus.h"
#include "platform/core/GameRun.h"
#include "platform/scene/Scenes.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

void Application::Start(std::optional<int> level) {
    SetDependenciesBuilders();
    PlayerPath::Level = level;
    Scenes::Load(EnumName(SceneType::Player));
}

void Application::Quit() {
    AppScope().Clear();
    EnvironmentSoundController::Init(nullptr); // it would keep the audio services, and their fades, alive
    Scenes::Clear();
    DIContainerShell::Clear();
    EventsBus::Clear();
    GameRun::End();
}

} // namespace Tallow
