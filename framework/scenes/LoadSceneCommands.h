#pragma once
#include "framework/container/Dependency.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

/// One change of scenes. It goes on when nobody awaits it, and when the command is gone.
class ILoadSceneCommand {
public:
    virtual ~ILoadSceneCommand() = default;
    /// Ends when the new scene is about to become active.
    virtual Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) = 0;
};

/// Loads a scene in place of the current one, and lets its initer start once it is active.
class BaseLoadSceneCommand : public ILoadSceneCommand, public IDependent {
public:
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;

protected:
    explicit BaseLoadSceneCommand(SceneType sceneType);

private:
    Dependency<Tallow::SceneLoader> SceneLoader{this};
    SceneType _sceneType;
};

struct LoadMatch3SceneCommand : BaseLoadSceneCommand {
    LoadMatch3SceneCommand() : BaseLoadSceneCommand(SceneType::Match3) {}
};

struct LoadMapSceneCommand : BaseLoadSceneCommand {
    LoadMapSceneCommand() : BaseLoadSceneCommand(SceneType::Map) {}
};

/// Where features get their changes of scenes: a new command each time.
class LoadSceneCommandsContainer {
public:
    template <class TCommand>
    std::unique_ptr<ILoadSceneCommand> Get() const {
        return std::make_unique<TCommand>();
    }
};

} // namespace Tallow
