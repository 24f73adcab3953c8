/*
 * Shows the loading screen, passes the load to the SceneLoader and hides the screen once the new
 * scene is active.
 */
#include "framework/scenes/LoadSceneCommands.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

constexpr auto& LoadSceneCommandsLog = QLog::LoggerOf<"BaseLoadSceneCommand">;

Task<> EndLoadingOnceActive() {
    Completion<> active;
    Subscription changes = Scenes::ActiveChanged.Subscribe([active](Scene& from, Scene& to) {
        LoadSceneCommandsLog().Info("OnSceneLoadedAsync from: " + from.Name() + ", to " + to.Name());
        active.Set();
    });
    co_await active;
    // SceneIniterObject waits for this before it calls the initer's OnStart.
    EventsBus::Publish(LoadingScreenEvent{false});
}

} // namespace

BaseLoadSceneCommand::BaseLoadSceneCommand(SceneType sceneType) : _sceneType(sceneType) {
    DIContainerShell::BuildUp(*this);
}

// Not a coroutine: it returns the loader's task, so the command may be destroyed right after the
// call.
Task<> BaseLoadSceneCommand::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    // Started first, so that it listens before the active scene can change.
    AppScope().Run(EndLoadingOnceActive());
    EventsBus::Publish(LoadingScreenEvent{true});
    LoadSceneCommandsLog().Info(Format("LoadSceneAsync sceneType: {0}", EnumName(_sceneType)));
    return SceneLoader->LoadSceneAsync(_sceneType, std::move(initer));
}

} // namespace Tallow
