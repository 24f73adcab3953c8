#pragma once
#include "data/progress/LevelProvider.h"
#include "data/progress/Match3Progression.h"
#include "data/state/UserDataContainer.h"
#include "data/town/BuildingsContainer.h"
#include "engine/QuillEngine.h"
#include "framework/logging/ReportSources.h"
#include "match3/board/ViewFactories.h"
#include "match3/session/PlayerWithProgress.h"
#include "match3/session/TouchControl.h"

namespace Tallow {

/// Owns the board engine of a level: makes it ready, runs it, and is the one way to it for requests.
class GameController : public Trackable, public IDependent, public IReportedState {
public:
    /// Prepares the chips of the level's building, reads the level and connects engine, board and touches.
    /// The player replays a recorded game.
    void Init(std::shared_ptr<PlayerWithProgress> player = nullptr);
    void Start();
    void Update();
    /// Ends what there is, however far `Init` has come.
    void Dispose();

    void SendCommand(const QuillEngine::RequestCommand& command);
    /// Takes back the bonus that is being aimed; false when there is none, or it has struck already.
    bool WithdrawBonus();
    void LockField() { GameField().Lock(); }
    void UnLockField() { GameField().Unlock(); }
    /// The board takes a move, and nothing is still to fall.
    bool IsBoardAtRest() const;
    /// Won or lost, though the player may not have seen it yet. A lost level can go on.
    bool IsDecided() const { return _engine->State().contexts.game.hasGameResult(); }
    /// Whether such a layer lies uppermost on any cell.
    bool HasCellOnField(CellType type) const;

    IGameWorkedGameFieldView& GameField() const { return *_field; }
    Tallow::BaseTouchControl& BaseTouchControl() const { return *_touchControl; }
    const QuillEngine::Engine& Engine() const { return *_engine; }
    QuillEngine::EventsAggregator& EventsAggregator() const { return _engine->Events(); }
    const QuillEngine::GameSessionLogger& GameSessionLogger() const { return _engine->SessionLogger(); }
    /// The log of the level, for error reports.
    JsonValue ReportedState() const override;
    bool IsPlayerMode() const { return _isPlayerMode; }

private:
    Dependency<SlotsProviders> Providers{this};
    Dependency<ViewSlotFactory> SlotsFactory{this};
    Dependency<Tallow::BuildingsContainer> BuildingsContainer{this};
    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void PrepareChips();
    std::vector<std::uint8_t> GetCurrentLevelData() const;
    void MakeEngine(std::shared_ptr<QuillEngine::Player> player);
    Task<> EnterPlayerMode(float speed);
    /// Helps a player who has failed a level many times.
    void PreparingGeneratorCheat();

    Handle<IGameWorkedGameFieldView> _field;
    std::shared_ptr<Tallow::BaseTouchControl> _touchControl;
    std::unique_ptr<QuillEngine::Engine> _engine;
    Subscription _help;
    TaskScope _tasks;
    bool _isStarted = false, _isPlayerMode = false;
};

} // namespace Tallow
