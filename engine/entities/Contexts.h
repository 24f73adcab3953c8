#pragma once
#include "engine/entities/CellComponents.h"
#include "engine/entities/CommandComponents.h"
#include "engine/entities/GameComponents.h"
#include "engine/entities/GoalComponents.h"
#include "engine/entities/InputComponents.h"
#include "engine/entities/MatchComponents.h"
#include "engine/entities/SlotComponents.h"

namespace Tallow::QuillEngine {

/// The whole state of one level. Cells and chips are found by their board place from the start.
class Contexts {
public:
    CellContext cell;
    CommandContext command;
    GameContext game;
    GoalContext goal;
    InputContext input;
    MatchContext match;
    SlotContext slot;
    /// The engine updates so far: the clock of the rules.
    int updates = 0;
    /// The time that has passed for the player.
    double seconds = 0;

    Contexts();
    /// Makes the index "Position" of chips and cells; an error when they have it.
    void InitializeEntityIndices();
    /// Empties all contexts.
    void Reset();
    /// Between two updates: lets the places of destroyed entities be used again.
    void Recycle();
};

} // namespace Tallow::QuillEngine
