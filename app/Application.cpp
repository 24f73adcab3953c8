/*
 * Starts the game in a chosen scene and takes it down again. The developer's ways fill PlayerPath
 * first; all ways end in BeginWith, which sets up the failure listener, the save watch and the
 * dependencies before the scene loads as a task of the app scope. Failures of the load, or those
 * reported by StartFailedEvent, reach GiveUp.
 */
#include "app/Application.h"

#include "app/SaveWatch.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/player/PlayerIniter.h"
#include "devtools/match3/ReplayFile.h"
#include "framework/events/EventsBus.h"
#include "framework/logging/DebugLog.h"
#include "framework/scenes/StartFailedEvent.h"
#include "platform/core/GameRun.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"
#include "server/transport/DefaultServerSettings.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

static std::exception_ptr failureOfTheStart;

// Takes the name by value, because the coroutine may outlive the caller's string while the load is
// suspended.
static Task<> Enter(std::string scene) {
    try {
        co_await Scenes::Load(scene);
    } catch (...) {
        Application::GiveUp(std::current_exception());
    }
}

static void BeginWith(std::string_view scene) {
    // Otherwise Failure would still report the previous run, and GiveUp would keep that error
    // instead of a new one.
    failureOfTheStart = nullptr;
    static Subscription failures; // until the bus is cleared
    failures = EventsBus::Listen<StartFailedEvent>(
        [](const StartFailedEvent& event) { Application::GiveUp(event.Error); });
    DebugLog::ServerType = DefaultServerSettings::HasServer() ? DefaultServerSettings::ServerType() : "";
    WatchSaves();
    SetDependenciesBuilders();
    AppScope().Run(Enter(std::string(scene)));
}

static void StartInto(SceneType destination, std::optional<int> level) {
    DefaultServerSettings::ChooseNone(); // nobody is asked for consent on this way
    PlayerPath::Destination = destination;
    PlayerPath::Level = level;
    PlayerPath::Replay.reset();
    BeginWith(EnumName(SceneType::Player));
}

void Application::ExpectGuest(bool isGuest) { PlayerPath::IsGuest = isGuest; }

void Application::Boot() { BeginWith("Boot"); }

void Application::Start(std::optional<int> level) { StartInto(SceneType::Match3, level); }

void Application::ShowTown(std::optional<int> level) { StartInto(SceneType::Map, level); }

void Application::OfferReplay(const QuillEngine::GameSessionLogger& log) {
    StartInto(SceneType::Match3, IsOfKitchen(log) ? std::nullopt : std::optional(log.Level));
    // Has to follow StartInto, which resets the replay.
    PlayerPath::Replay = log;
}

void Application::GiveUp(std::exception_ptr error) {
    ReportError(error, "The start");
    // Later failures are logged too, but the first one is kept, as the others may only follow from
    // it.
    if (!failureOfTheStart) failureOfTheStart = std::move(error);
    Window::Quit();
}

// The reference leads to the static itself, so its value is gone with the next start unless it is
// copied.
const std::exception_ptr& Application::Failure() { return failureOfTheStart; }

void Application::Quit() {
    // Goes first, while the scenes and services that this work relies on still exist.
    Scenes::SetFocus(false); // the session ends, and the notifications are planned
    AppScope().Clear();
    EnvironmentSoundController::Init(nullptr); // it would keep the audio services, and their fades, alive
    Scenes::Clear();
    DIContainerShell::Clear();
    EventsBus::Clear();
    GameRun::End();
}

} // namespace Tallow
