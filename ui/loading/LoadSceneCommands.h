#pragma once
#include "data/BuildingType.h"
#include "framework/container/Dependency.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

/// One change of scenes, behind a screen. It goes on when nobody awaits it, and when the command is gone.
/// `SceneChange` tells what happens to a second one, and to one that fails.
class ILoadSceneCommand {
public:
    virtual ~ILoadSceneCommand() = default;
    /// Ends when the new scene is about to become active; cancelled when it was dropped or failed before.
    virtual Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) = 0;
};

template <class TData>
class ILoadSceneCommandWithData : public ILoadSceneCommand {
public:
    virtual void ExecuteAsyncWithData(TData data, std::shared_ptr<ISceneIniter> sceneIniter) = 0;
};

/// Knows the scene that it leads to.
template <class TCommand = ILoadSceneCommand>
class BaseLoadSceneCommand : public TCommand {
public:
    explicit BaseLoadSceneCommand(SceneType target) : sceneType(target) {}

protected:
    SceneType sceneType;
};

struct BaseLoadSceneCommandWithText : BaseLoadSceneCommand<> {
    using BaseLoadSceneCommand::BaseLoadSceneCommand;
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;
};

struct BaseLoadSceneCommandWithProgress : BaseLoadSceneCommand<> {
    using BaseLoadSceneCommand::BaseLoadSceneCommand;
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;
};

/// Goes through the scene `Loading`, behind a postcard of a building.
struct BaseLoadSceneCommandWithBanner : BaseLoadSceneCommand<ILoadSceneCommandWithData<BuildingType>> {
    using BaseLoadSceneCommand::BaseLoadSceneCommand;
    void ExecuteAsyncWithData(BuildingType building, std::shared_ptr<ISceneIniter> sceneIniter) override;
    /// With the default banner.
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;
};

/// Behind the black screen. The scene needs no initer.
struct LoadWelcomeSceneCommand : BaseLoadSceneCommand<> {
    LoadWelcomeSceneCommand() : BaseLoadSceneCommand(SceneType::Welcome) {}
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;
};
struct LoadMapSceneCommand : BaseLoadSceneCommandWithText {
    LoadMapSceneCommand() : BaseLoadSceneCommandWithText(SceneType::Map) {}
};
struct LoadMatch3SceneCommand : BaseLoadSceneCommandWithText {
    LoadMatch3SceneCommand() : BaseLoadSceneCommandWithText(SceneType::Match3) {}
};
struct LoadMapSceneWithBannerCommand : BaseLoadSceneCommandWithBanner {
    LoadMapSceneWithBannerCommand() : BaseLoadSceneCommandWithBanner(SceneType::Map) {}
};
struct LoadMatch3SceneWithBannerCommand : BaseLoadSceneCommandWithBanner {
    LoadMatch3SceneWithBannerCommand() : BaseLoadSceneCommandWithBanner(SceneType::Match3) {}
};
struct LoadCookingEventSceneWithBannerCommand : BaseLoadSceneCommandWithBanner {
    LoadCookingEventSceneWithBannerCommand() : BaseLoadSceneCommandWithBanner(SceneType::CookingEvent) {}
};

/// Where features get their changes of scenes: a new command each time.
class LoadSceneCommandsContainer {
public:
    template <class TCommand>
    std::unique_ptr<ILoadSceneCommand> Get() const {
        return std::make_unique<TCommand>();
    }
    template <class TCommand, class TData>
    std::unique_ptr<ILoadSceneCommandWithData<TData>> Get() const {
        return std::make_unique<TCommand>();
    }
};

} // namespace Tallow
