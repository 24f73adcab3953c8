#pragma once
#include "framework/scenes/ISceneIniter.h"
#include "framework/scenes/SceneType.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// A change of scenes begins, or a new scene has been installed.
struct LoadSceneEvent {
    Tallow::SceneType SceneType;
    bool Loaded;
};

/// A loading screen begins to show, or has finished hiding.
struct LoadingScreenEvent {
    bool Show = false;
};

/// The one place where the game changes scenes. It survives them, knows which scene is current, which was and
/// which is being preloaded, and puts each scene's initer on a host in the new scene. Changes follow one
/// another; each goes on when nobody awaits it any more.
class SceneLoader : public SingleScript<SceneLoader> {
public:
    /// Ends once the scene is about to become active, in a following frame. Without an initer there is no
    /// host.
    Task<> LoadSceneAsync(SceneType sceneType, std::shared_ptr<ISceneIniter> sceneInitializer,
                          LoadMode mode = LoadMode::Single);
    /// Follows that: ends once the scene is there and its initer awake, and throws what went wrong with
    /// either. A scene that couldn't be built leaves the former one the current.
    Task<> Installation();
    /// Loads a scene beside the current one, which stays active.
    Task<> PreloadSceneSilently(SceneType sceneType);
    /// Unloads the current scene and installs the initer in the preloaded one; nothing happens when there is
    /// none.
    Task<> SwitchToPreloadScene(std::shared_ptr<ISceneIniter> sceneInitializer);
    /// Ends the preloaded scene, if there is one, for a player who goes another way.
    Task<> DropPreloadedScene();

    SceneType CurrentSceneType = SceneType::None;
    SceneType PrevSceneType = SceneType::None;
    SceneType PreloadSceneType = SceneType::None;
    float Progress() const { return _progress; }
    /// The current scene's initer, or none.
    ISceneIniter* SceneInitializer() const { return _loadedInitializer.get(); }
    /// Whether all objects of that scene are there. A scene that is being left doesn't count.
    bool IsBuilt(SceneType sceneType) const;

    void OnCreated() override;

private:
    Task<> LoadingProcess(SceneType sceneType);
    Task<> Preload(SceneType sceneType);
    Task<> Switch(std::shared_ptr<ISceneIniter> sceneInitializer);
    void OnActiveSceneChanged(Scene& from, Scene& to);
    void OnSceneLoaded(Scene& scene, LoadMode mode);
    void OnSceneChanged();
    void Install(const std::shared_ptr<ISceneIniter>& initer);

    SceneType _loadingScene = SceneType::None;
    std::shared_ptr<ISceneIniter> _sceneInitializer; // until it is installed
    std::shared_ptr<ISceneIniter> _loadedInitializer;
    LoadMode _loadSceneMode = LoadMode::Single;
    std::optional<SceneOperation> _loadSceneOperation, _preloadSceneOperation;
    std::exception_ptr _initerError;
    float _progress = 0;
    Handle<Scene> _leaving;
    std::vector<Subscription> _notifications;
};

/// The host of a scene's initer: passes on what happens to the scene.
class SceneIniterObject : public Component {
public:
    void SetIniter(std::shared_ptr<ISceneIniter> sceneIniter);

    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnDestroyed() override;

private:
    std::shared_ptr<ISceneIniter> _sceneIniter;
    Subscription _loadingScreen;
};

/// Stands in the boot scene, and leaves it for the welcome scene.
class WelcomeSceneLoader : public Component {
public:
    void OnStarted() override;
};

} // namespace Tallow
