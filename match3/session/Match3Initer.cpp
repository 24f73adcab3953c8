#include "match3/session/Match3Initer.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/Flow.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/session/Match3LivesController.h"
#include "platform/graphics/Window.h"

namespace Tallow {

Match3Initer::Match3Initer(int level, BuildingType building, LevelType levelType,
                           std::shared_ptr<QuillEngine::Player> player)
    : _building(building), _levelType(levelType), _player(std::move(player)) {
    AppModel::Init(level, building);
}

void Match3Initer::OnAwake() {
    DIContainerShell::BuildUp(*this);
    Initialize();
}

void Match3Initer::Initialize() {
    BonusesProvider->Lock();
    GameController->Init(_player);
    GameController->LockField();

    CreateControllerCommand create;
    QuillEngine::EventsAggregator* events = &GameController->EventsAggregator();
    _controller = create.Create<Match3Controller>();
    _controller->AddController(create.Create<Match3LivesController>(events))
        .AddController(create.Create<Match3LevelAttemptsController>(events))
        .AddController(create.Create<GameAudioEffectsController>());

    GameStateListener->OnGameStarted();
    FieldSizeController->Init();
    _controller->Start();
    GameController->Start();
    Window::SetFrameRate(60);
}

void Match3Initer::OnStart() { _tasks.Run(StartMatch3()); }

Task<> Match3Initer::StartMatch3() {
    bool playsItself = _player && _player->IsAutomatic;
    GoalsView->Init();
    if (playsItself) co_return;
    Flow flow({}, "Start Match3");
    flow.WithVoid([this] { GameController->UnLockField(); }, "UnLockField")
        .WithVoid([this] { BonusesProvider->Unlock(); }, "Unlock bonuses");
    co_await flow.Run();
}

void Match3Initer::OnUpdate() { GameController->Update(); }

void Match3Initer::OnDestroy() {
    _tasks.Clear();
    if (GameController) GameController->Dispose();
    if (GameStateListener) GameStateListener->Dispose();
    if (_controller) _controller->Dispose();
    DIContainerShell::Container().ClearScope(int(SceneType::Match3));
}

} // namespace Tallow
