/*
 * Sets up a level's rules and drives them step by step. The constructors fill the shared services,
 * Start adds the systems that work on them, and each Update runs those systems once. The phase
 * moves from constructed to started to disposed and doesn't go back, so a disposed engine can't be
 * started again.
 */
#include "engine/QuillEngine.h"

#include "engine/level/LevelProvider.h"
#include "engine/requests/CommandSystems.h"
#include "engine/rules/Features.h"

namespace Tallow::QuillEngine {

Engine::Engine(QuillConfig config, std::shared_ptr<ITouchProcessor> touch, std::shared_ptr<Player> player) {
    if (config.Data.empty())
        BuildCellsMap(config.Metadata, config.Settings);
    else
        config.Metadata = GetLevelMetadata(config.Data, config.Settings);
    if (config.Seed) _services.random.Recorded = Random(*config.Seed);
    _services.log = GameSessionLogger(config.Level, player && player->IsAutomatic);
    // Moved after the seed and level number have been read from it; the player below is likewise
    // handed over last.
    _services.config = std::move(config);
    _services.touch = std::move(touch);
    if (player) _services.policies = *player;
    _services.player = std::move(player);
}

Engine::Engine(QuillConfig config, std::shared_ptr<ITouchProcessor> touch, Policies::Color colors)
    : Engine(std::move(config), std::move(touch)) {
    _services.policies.ColorPolicy = std::move(colors);
}

Engine::~Engine() {
    // An exception leaving a destructor would end the program, so errors are caught here.
    Guarded("the end of a level", [&] { Dispose(); });
}

void Engine::SendCommand(const RequestCommand& request) {
    if (_phase == Phase::Started) AddCommand(_services.contexts, request);
}

void Engine::Start() {
    if (_phase != Phase::Constructed) throw InvalidOperationError("A level is started once");
    _phase = Phase::Started;
    // Policies must be complete before the systems are made and initialised.
    InstallDefaultPolicies(_services);
    _systems.Add(InputSystems(_services))
        .Add(InitializeBoardSystems(_services))
        .Add(MatchingBoardSystems(_services))
        .Add(RecycleBoardSystems(_services))
        .Add(ViewSystems(_services))
        .Add(CommandSystems(_services))
        .Add(CellSystems(_services))
        .Add(GoalsSystems(_services))
        .Add(FinishSystems(_services))
        .Add(ChipRequestSystems(_services));
    _systems.Initialize();
}

void Engine::Update(double seconds) {
    _services.contexts.seconds += seconds;
    _systems.Execute();
    _systems.Cleanup();
    _services.contexts.Recycle();
    ++_services.contexts.updates;
}

void Engine::Dispose() {
    // Makes a second call do nothing, and skips the teardown of an engine that wasn't started.
    if (std::exchange(_phase, Phase::Disposed) != Phase::Started) return;
    _systems.TearDown();
    _systems = {};
    _services.contexts.Reset();
}

} // namespace Tallow::QuillEngine
