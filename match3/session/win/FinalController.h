#pragma once
#include "data/config/packs/FinalBlastData.h"
#include "match3/board/GameWorkedGameFieldView.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "match3/session/hud/RainbowBonus.h"
#include "toolkit/input/BasicInputGesters.h"

namespace Tallow {

/// The closing show of a won board: its special chips go off, the moves left become new ones, and those go
/// off too. Each blast is a coin. A tap skips the rest, which is then paid for unseen.
class FinalController : public IDependent {
public:
    /// The moves that are left to pay for.
    void Init(int movesLeft) { _movesLeft = movesLeft; }
    /// Plays the show; afterwards the award holds all its tallies.
    Task<> Run();
    /// Tallies what has not been shown yet. Nothing is left to do after a first call, or after `Run`.
    void Skip();
    void DisableGameFieldView() { Field().Hide(); }

private:
    /// How far the show has come.
    enum class Act { Specials, Moves, Over };

    // Each tells whether it was watched to its end.
    Task<bool> ClearSpecials();
    Task<bool> SpendMoves();
    Task<bool> ActivateCrossBoosters();
    Task<bool> ActivateRainbows();
    Task<bool> ActivateBoosters(QuillEngine::RequestCommand command);
    Task<bool> ActivateFinalBlast();
    Task<bool> ThrowRainbow();
    Task<bool> Watch(Task<> show);

    void SlotToCoinCompleted();
    /// Until the board has played what it was just asked for, and so much longer if that was anything.
    Task<> PlayedOut(double afterglow = 0);
    Task<> IdleFor(double seconds);
    GameWorkedGameFieldView& Field() const;

    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Match3AwardsApplyer> Award{this};
    Dependency<RainbowBonus> Rainbow{this};
    Dependency<IBasicInputGesters> Input{this};

    Act _act = Act::Specials;
    int _movesLeft = 0;
    int _boostersCount = 0; // the blasts of this act that have reached the coins
};

} // namespace Tallow
