#pragma once
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/scenes/ISceneIniter.h"
#include "data/story/LevelEventData.h"
#include "match3/board/FieldSizeController.h"
#include "match3/session/GameStateListener.h"

namespace Tallow {

/// The root of a level's controllers.
class Match3Controller : public BaseController {
    void OnInitialize() override {}
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override {}
};

/// Builds a level in its scene, lets the player in once it is seen, and runs it.
class Match3Initer : public ISceneIniter, public Trackable, public IDependent {
public:
    explicit Match3Initer(int level, BuildingType building, LevelType levelType = LevelType::Default,
                          std::shared_ptr<QuillEngine::Player> player = nullptr);

    void OnAwake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void OnApplicationFocus(bool) override {}
    BaseController* Controller() override { return _controller.get(); }

private:
    Dependency<Tallow::GameStateListener> GameStateListener{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::FieldSizeController> FieldSizeController{this};

    void Initialize();
    Task<> StartMatch3();

    BuildingType _building;
    LevelType _levelType;
    std::shared_ptr<QuillEngine::Player> _player;
    std::shared_ptr<Match3Controller> _controller;
    TaskScope _tasks;
};

} // namespace Tallow
