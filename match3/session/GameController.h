#pragma once
#include "data/state/UserDataContainer.h"
#include "engine/QuillEngine.h"
#include "match3/board/ViewFactories.h"
#include "match3/session/LevelProvider.h"
#include "match3/session/TouchControl.h"

namespace Tallow {

/// Owns the board engine of a level: makes it ready, runs it, and is the one way to it for requests.
class GameController : public Trackable, public IDependent {
public:
    /// Prepares the chips of the level's building, reads the level and connects engine, board and touches. The player
    /// replays a recorded game.
    void Init(std::shared_ptr<QuillEngine::Player> player = nullptr);
    void Start();
    void Update();
    void Dispose();

    void SendCommand(const QuillEngine::RequestCommand& command);
    void LockField() { GameField().Lock(); }
    void UnLockField() { GameField().Unlock(); }

    IGameWorkedGameFieldView& GameField() const { return *_field; }
    QuillEngine::Engine& Engine() const { return *_engine; }
    QuillEngine::EventsAggregator& EventsAggregator() const { return _engine->Events(); }

private:
    Dependency<ViewSlotFactory> SlotsFactory{this};
    Dependency<SlotsProviders> Providers{this};
    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void PrepareChips();
    void MakeEngine(std::shared_ptr<QuillEngine::Player> player);
    /// Helps a player who has failed a level many times.
    void PreparingGeneratorCheat();

    Handle<IGameWorkedGameFieldView> _field;
    std::shared_ptr<BaseTouchControl> _touchControl;
    std::unique_ptr<QuillEngine::Engine> _engine;
    Subscription _help;
    bool _isStarted = false;
};

} // namespace Tallow
