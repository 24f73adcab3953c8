/*
 * Changes scenes in two stages. LoadingProcess loads with the activation held, then allows it; the
 * notice of the new active scene leads to OnSceneChanged, which puts the waiting initer on a host
 * object and announces the scene. For a preload, Switch unloads the old scene and calls
 * OnSceneChanged itself. Both ways hand over the initer and the scene type through the same
 * members, so they mustn't overlap.
 */
#include "framework/scenes/SceneLoader.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/scenes/StartFailedEvent.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(SceneLoader);
REGISTER_COMPONENT(SceneIniterObject);
REGISTER_COMPONENT(WelcomeSceneLoader);

namespace {

constexpr float ReadyToActivate = 0.9f;

std::string NameOf(const std::shared_ptr<ISceneIniter>& initer) {
    return initer ? TypeName(typeid(*initer)) : "";
}

} // namespace

void SceneLoader::OnCreated() {
    if (!InitInstance(true)) return;
    CurrentSceneType = CommonExtensions::ToEnum<SceneType>(Scenes::Active().Name());
    _notifications.push_back(Scenes::ActiveChanged.Subscribe(Bind(this, &SceneLoader::OnActiveSceneChanged)));
    _notifications.push_back(Scenes::Loaded.Subscribe(Bind(this, &SceneLoader::OnSceneLoaded)));
}

bool SceneLoader::IsBuilt(SceneType sceneType) const {
    if (sceneType == SceneType::None) return false;
    Scene* scene = Scenes::Find(EnumName(sceneType));
    return scene && scene != _leaving.Get();
}

Task<> SceneLoader::LoadSceneAsync(SceneType sceneType, std::shared_ptr<ISceneIniter> sceneInitializer,
                                   LoadMode mode) {
    Log().Info(Format("LoadSceneAsync sceneType {0} loadSceneMode {1}", EnumName(sceneType), EnumName(mode)));
    EventsBus::Publish(LoadSceneEvent{sceneType, false});
    // Set before the routine starts, which reads the mode; OnSceneChanged needs the scene and the
    // initer later.
    _loadSceneMode = mode;
    _loadingScene = sceneType;
    _sceneInitializer = _loadedInitializer = std::move(sceneInitializer);
    return AsTask(StartRoutine(LoadingProcess(sceneType)));
}

Task<> SceneLoader::LoadingProcess(SceneType sceneType) {
    Log().Info(Format("LoadingProcess sceneType {0}", EnumName(sceneType)));
    SceneOperation operation = Scenes::Load(EnumName(sceneType), _loadSceneMode);
    operation.HoldActivation();
    _loadSceneOperation = operation;
    // An error that nobody fetched through Installation mustn't show up in this load.
    _initerError = nullptr;
    _progress = 0;
    while (operation.Progress() < ReadyToActivate) {
        _progress = operation.Progress();
        // Awaiting the finished operation throws its error here, before the scene types change.
        if (operation.IsDone()) co_await operation; // it failed
        co_await NextFrame();
    }
    _progress = 1;
    // Noted before the activation, after which the active scene may already be the new one.
    _leaving = _loadSceneMode == LoadMode::Single ? &Scenes::Active() : nullptr;
    operation.AllowActivation();
    PrevSceneType = CurrentSceneType;
    CurrentSceneType = _loadingScene;
}

Task<> SceneLoader::Installation() {
    try {
        // Awaits a copy, as another load may replace the member meanwhile.
        co_await SceneOperation(_loadSceneOperation.value());
    } catch (...) {
        // LoadingProcess has already switched the types, so a failed activation takes that back.
        // The initer is dropped so that no later change of scenes installs it.
        CurrentSceneType = PrevSceneType;
        _leaving = nullptr;
        _sceneInitializer = nullptr;
        throw;
    }
    if (_initerError) std::rethrow_exception(std::exchange(_initerError, nullptr));
}

void SceneLoader::OnActiveSceneChanged(Scene& from, Scene& to) {
    Log().Info("OnActiveSceneChanged from " + from.Name() + " to " + to.Name());
    OnSceneChanged();
}

void SceneLoader::OnSceneLoaded(Scene& scene, LoadMode mode) {
    Log().Info(Format("OnSceneLoaded scene {0} sceneMode {1}", scene.Name(), EnumName(mode)));
    // Asks for the mode of the last LoadSceneAsync, not of this scene: a silent preload is
    // additive too, but leaves that member alone and so installs nothing after a Single load.
    if (_loadSceneMode == LoadMode::Additive) OnSceneChanged();
}

void SceneLoader::OnSceneChanged() {
    Log().Info(Format("OnSceneChanged loadingScene {0} sceneInitializer {1}", EnumName(_loadingScene),
                      NameOf(_sceneInitializer)));
    FirstError errors; // whoever stands still during a load hears of its end in any case
    errors.Try([] { DIContainerShell::Container().ReleaseUnused(); }); // of the scene that has ended
    // Taken out of the member first, so a second notice can't install the same initer again.
    if (auto initer = std::exchange(_sceneInitializer, nullptr)) errors.Try([&] { Install(initer); });
    _progress = 0;
    errors.Try([&] { EventsBus::Publish(LoadSceneEvent{_loadingScene, true}); });
    errors.Throw();
}

void SceneLoader::Install(const std::shared_ptr<ISceneIniter>& initer) try {
    SceneObject::Create(NameOf(initer)).Add<SceneIniterObject>().SetIniter(initer);
} catch (...) {
    // Install runs inside a scene notice, away from whoever awaits the load, so the error is also
    // kept for Installation to throw.
    _initerError = std::current_exception();
    throw;
}

Task<> SceneLoader::PreloadSceneSilently(SceneType sceneType) {
    return AsTask(StartRoutine(Preload(sceneType)));
}

Task<> SceneLoader::Preload(SceneType sceneType) {
    Log().Info(Format("PreloadSceneSilently sceneType {0}", EnumName(sceneType)));
    PreloadSceneType = sceneType;
    _preloadSceneOperation = Scenes::Load(EnumName(sceneType), LoadMode::Additive);
    co_await *_preloadSceneOperation;
}

Task<> SceneLoader::SwitchToPreloadScene(std::shared_ptr<ISceneIniter> sceneInitializer) {
    return AsTask(StartRoutine(Switch(std::move(sceneInitializer))));
}

Task<> SceneLoader::Switch(std::shared_ptr<ISceneIniter> sceneInitializer) {
    Log().Info(
        Format("SwitchToPreloadScene sceneInitializer {0}, ", NameOf(sceneInitializer)) +
        Format(" preloadSceneOperation {0}, ", _preloadSceneOperation ? EnumName(PreloadSceneType) : "") +
        Format(" CurrentSceneType {0}", EnumName(CurrentSceneType)));
    if (!_preloadSceneOperation) co_return;
    if (CurrentSceneType == SceneType::None) {
        Log().Error(Format("Can't unload currentSceneType = {0}", EnumName(CurrentSceneType)));
        co_return;
    }
    _loadedInitializer = nullptr;
    // Makes IsBuilt deny the old scene while it unloads.
    _leaving = Scenes::Find(EnumName(CurrentSceneType));
    if (_leaving) co_await Scenes::Unload(*_leaving);

    EventsBus::Publish(LoadSceneEvent{PreloadSceneType, false});
    _loadingScene = PreloadSceneType;
    // With Map current and Match3 preloaded, PrevSceneType becomes Map, CurrentSceneType Match3
    // and PreloadSceneType None.
    PrevSceneType = std::exchange(CurrentSceneType, std::exchange(PreloadSceneType, SceneType::None));
    _preloadSceneOperation.reset();
    // Set after the unload, since a change of the active scene during it would already install the
    // initer.
    _sceneInitializer = _loadedInitializer = std::move(sceneInitializer);
    OnSceneChanged();
}

Task<> SceneLoader::DropPreloadedScene() {
    if (!_preloadSceneOperation) co_return;
    // Emptied before the wait, so that a switch in the meantime finds no preload.
    const SceneOperation preload = *std::exchange(_preloadSceneOperation, {});
    co_await Until([&] { return preload.IsDone(); });
    const SceneType dropped = std::exchange(PreloadSceneType, SceneType::None);
    if (Scene* scene = Scenes::Find(EnumName(dropped))) co_await Scenes::Unload(*scene);
    DIContainerShell::Container().ClearScope(int(dropped)); // no initer does so
}

void SceneIniterObject::SetIniter(std::shared_ptr<ISceneIniter> sceneIniter) {
    // Listens before OnAwake, so that the end of the loading screen isn't missed. The subscription
    // ends before OnStart, which therefore can't run twice.
    _loadingScreen = EventsBus::Listen<LoadingScreenEvent>([this](const LoadingScreenEvent& screen) {
        if (screen.Show) return;
        _loadingScreen.End();
        _sceneIniter->OnStart();
    });
    _sceneIniter = std::move(sceneIniter);
    _sceneIniter->OnAwake();
}

void SceneIniterObject::OnUpdate() { _sceneIniter->OnUpdate(); }
void SceneIniterObject::OnFocus(bool hasFocus) { _sceneIniter->OnApplicationFocus(hasFocus); }
void SceneIniterObject::OnDestroyed() {
    if (_sceneIniter) _sceneIniter->OnDestroy();
}

void WelcomeSceneLoader::OnStarted() {
    // The lambda captures nothing, because it is gone after this statement while its coroutine
    // runs on.
    Tasks().Run([]() -> Task<> {
        co_await Seconds(0.2);
        try {
            co_await Scenes::Load(EnumName(SceneType::Welcome));
        } catch (...) {
            // No caller awaits this task, so a failure is told by an event.
            EventsBus::Publish(StartFailedEvent{std::current_exception()});
        }
    }());
}

} // namespace Tallow
