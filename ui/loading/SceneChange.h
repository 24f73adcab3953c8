#pragma once
#include "ui/loading/LoadingScreenFactory.h"

namespace Tallow {

/// One change of scenes, from its command until its screen has gone. It runs in the app's scope, and never
/// beside another. When it fails, the player is brought to the welcome scene.
class SceneChange : public IDependent {
public:
    /// How the target is reached: covers the display and loads it, by the steps below.
    using Way = std::function<Task<>(SceneChange&)>;

    /// The task ends when the target is about to become active; it is cancelled if that never happens. While
    /// another change is still on its way, this one is logged and dropped.
    static Task<> Start(SceneType target, std::shared_ptr<ISceneIniter> initer, Way way);

    template <class TModel, class TView>
    Task<> Cover() {
        return Cover(Screens->Build<TModel, TView>());
    }
    Task<> Cover(std::shared_ptr<ILoadingScreenModel> screen);
    /// Each ends once the scene is installed, or gone.
    Task<> LoadBeside(SceneType scene, std::shared_ptr<ISceneIniter> initer);
    Task<> UnloadPrevious();
    Task<> LoadTarget();

    Dependency<SceneLoader> Loader{this};
    Dependency<LoadingScreenFactory> Screens{this};

private:
    static Task<> Run(std::shared_ptr<SceneChange> change, std::shared_ptr<SceneChange> before, Way way);
    Task<bool> Reach(Way way);
    Task<> RetreatToWelcome();

    SceneType _target = SceneType::None;
    std::shared_ptr<ISceneIniter> _initer;
    std::shared_ptr<ILoadingScreenModel> _screen;
    Completion<> _activating, _over;
    bool _hasArrived = false;
};

} // namespace Tallow
