/*
 * Brings a level up and takes it down again. OnAwake resolves the dependencies and sets up engine,
 * controllers and views with the board locked. OnStart then runs the start sequence as a task that
 * ends by unlocking the board, or skips it for an automatic recording. OnUpdate drives the engine,
 * and OnDestroy clears the tasks before it disposes of the objects they use.
 */
#include "match3/session/Match3Initer.h"

#include "data/AdvantageTypeHandler.h"
#include "data/progress/AppModel.h"
#include "engine/rules/Rule.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/Flow.h"
#include "framework/core/TaskUtils.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/session/AdvantageExtention.h"
#include "match3/session/LevelEventControllers.h"
#include "match3/session/Match3LivesController.h"
#include "match3/session/Match3SceneMusicController.h"
#include "match3/session/character/CharacterControllers.h"
#include "platform/core/Waits.h"
#include "platform/graphics/Window.h"
#include "toolkit/ShadersPreloader.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

Match3Initer::Match3Initer(LevelStart start) : _start(std::move(start)) {
    // Reads _start, because the parameter has already been moved from.
    AppModel::Init(_start.Level, _start.Building);
}

void Match3Initer::OnAwake() {
    // Must come first: Initialize works through the dependencies that are filled here.
    DIContainerShell::BuildUp(*this);
    ShadersPreloader().Preload();
    Initialize();
}

void Match3Initer::Initialize() {
    M3GameDetails->Init(_start.Building, _start.LevelType, _start.AwardsModificator);
    BonusesControl->SetLocked(UnlockedBonuses->IsLocked(_start.Building));
    // Bonuses and board stay locked until StartMatch3 has run its steps, so the player can't
    // interfere with the start screen, the boosters or the advantage.
    BonusesProvider->Lock();
    GameController->Init(_start.Player);
    GameController->LockField();
    BuildControllers();
    GameStateListener->OnGameStarted();
    FieldSizeController->Init();
    GameBack->Init(_start.Building);
    AmuletsContainer->Init();
    // Before the engine starts: the controllers that charge for the first move take the first
    // OnMove they hear as the level's total. If they missed it, they would take a real move for
    // the total and charge one move late.
    _controller->Start();
    GameController->Start();
    GoalsView->Init(GameController->GameField()); // the engine has named the goals
    if (_start.Player) ApplyRecordedAdvantage();
    Loyalty->Start();
    // Passes the number of packages, not of chips: a single package with three chips gives 1.
    RainbowBonus->Init(int(_start.Boosters.size()), _start.Player != nullptr);
    Analytics->OnSetUp(GameStateListener->TimeSinceSceneLoaded());
    Window::SetFrameRate(60);
}

void Match3Initer::BuildControllers() {
    QuillEngine::EventsAggregator* events = &GameController->EventsAggregator();
    _controller = CreateController->Create<Match3Controller>();
    _controller->AddController(CreateController->Create<Match3SceneMusicController>(
        Match3SceneMusicController::TracksOf(_start.Building)));
    _controller->AddController(CreateController->Create<WindowsController>())
        .AddController(CreateController->Create<Match3LivesController>(events))
        .AddController(CreateController->Create<Match3LevelAttemptsController>(events))
        .AddController(CreateController->Create<FreeContentGameController>())
        .AddController(CreateController->Create<BoosterEventM3Controller>())
        .AddController(CreateController->Create<CharacterBubbleController>())
        .AddController(CreateController->Create<Match3CharacterController>())
        .AddController(CreateController->Create<GameAudioEffectsController>());
}

void Match3Initer::OnStart() {
    SituationalOffers->CalculateValues();
    // An automatic recording gets no start screen, boosters or tutorial, and nothing is unlocked
    // here; the listener is told at once. Other recordings go through StartMatch3 like a normal
    // game.
    if (!_start.Player || !_start.Player->IsAutomatic) return _tasks.Run(StartMatch3());
    GameStateListener->OnPlayerLetIn();
}

Task<> Match3Initer::StartMatch3() {
    Flow flow({}, "Start Match3");
    flow.WithVoid([this] { MedalBanner->Show(); }, "WinnersEventStartPanel");
    flow.WithTask([this] { return StartScreen->RunAwaitable(); }, "Match3StartScreen");
    // Has to precede PutBoosters, which asks the tutorial for its active indexes.
    flow.WithVoid([this] { TutorialController->Init(); }, "TutorialController.Init");
    flow.WithTask([this] { return PutBoosters(); }, "PutBoosters");
    flow.WithTask([this] { return ApplyAdvantage(); }, "ApplyAdvantage");
    // A failed step is only reported. The unlocking stands after the catch, so the player isn't
    // left before a locked board.
    try {
        co_await flow.Run();
    } catch (...) { // the board can be played all the same
        ReportError(std::current_exception(), "The start of a level");
    }
    GameController->UnLockField();
    BonusesProvider->Unlock();
    GameStateListener->OnPlayerLetIn();
    // In a recorded game the tutorial is set up but not started.
    if (!_start.Player) TutorialController->StartTutorial();
}

void Match3Initer::ApplyRecordedAdvantage() {
    const auto advantage = AdvantageTypeHandler::ToAdvantageType(_start.Building);
    if (_start.WithAdvantage && advantage)
        GameController->SendCommand(QuillEngine::Requests::ApplyAdvantageCommand{*advantage});
}

Task<> Match3Initer::PutBoosters() {
    if (_start.Boosters.empty()) co_return;
    QuillEngine::Requests::SetBoostersCommand command{.ExcludedIndexes =
                                                          TutorialController->GetActiveIndexes()};
    // The chips of the different packages go into one flat list, so the engine gets them in a
    // single command. A chip without an Index is passed on without one.
    for (const auto& [package, chips] : _start.Boosters)
        for (const BoosterPackageIndexData& chip : chips)
            command.Data.emplace_back(chip.SlotType, chip.Index);
    GameController->SendCommand(command);
    co_await Seconds(0.2);
}

Task<> Match3Initer::ApplyAdvantage() {
    // A recorded game has had its advantage in Initialize already; going on here would send the
    // command a second time.
    if (!_start.WithAdvantage || _start.Player) co_return;
    auto advantage = AdvantageTypeHandler::ToAdvantageType(_start.Building);
    auto cells = advantage ? AdvantageExtention::GetCellType(*advantage) : std::nullopt;
    // Without a matching cell on the board there is nothing to clear, so the effect and the waits
    // are skipped too.
    if (!cells || !GameController->HasCellOnField(*cells)) co_return;
    AdvantageEffect->AnimateAsync(*advantage);
    // Goes on after 3000 milliseconds at the latest, so an effect that doesn't report its end
    // can't hold up the level.
    co_await FirstOf(TaskUtils::FromEvent(AdvantageEffect->OnComplete), RealMilliseconds(3000));
    GameController->SendCommand(QuillEngine::Requests::ApplyAdvantageCommand{*advantage});
    co_await Seconds(0.2);
}

void Match3Initer::OnUpdate() { GameController->Update(); }

void Match3Initer::OnApplicationFocus(bool hasFocus) {
    if (hasFocus) return Analytics->OnFocusGained();
    Analytics->OnFocusLost(GameStateListener->TimeSinceSceneLoaded());
    // A bonus that is active when the focus goes is withdrawn, so it isn't still pending when the
    // player returns.
    if (BonusesProvider->IsActive()) GameController->WithdrawBonus();
}

void Match3Initer::OnDestroy() {
    // Before the disposals, since StartMatch3 may still be waiting and would go on to use the
    // board, the bonuses and the tutorial.
    _tasks.Clear();
    if (TutorialController) TutorialController->Dispose(); // first: it listens to the engine
    if (GameController) GameController->Dispose();
    if (GameStateListener) GameStateListener->Dispose();
    if (_controller) _controller->Dispose();
    // Last, because the calls above still use objects that were resolved from the container.
    DIContainerShell::Container().ClearScope(int(SceneType::Match3));
}

} // namespace Tallow
