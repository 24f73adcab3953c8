#pragma once
#include "engine/commands/SerialMoveCommand.h"
#include "engine/entities/ContextTable.h"

#include <map>

/// The state of the whole level. Most of it stands on one entity, the game board's.
namespace Tallow::QuillEngine {

struct MovesData;
struct CheatData;
struct BonusData;

/// What a replaying player still has to do; the lists are his, and a step takes out what it replays.
struct AutomaticDataComponent {
    std::vector<MovesData>* moves = nullptr;
    std::map<int, std::vector<CheatData>>* cheats = nullptr;  // by moves left
    std::map<int, std::vector<BonusData>>* bonuses = nullptr; // by moves left
};
/// The places that a match, blast or bonus emptied while the cells beneath stayed.
struct FilledComponent {
    std::vector<Index2D> cells;
    std::string triggerId;
    SpecialFilled specialFilled;
};
struct GameBoardComponent {
    int cols = 0, rows = 0;
};
/// The bonus being aimed. The presentation shares the list and may shorten it: only what is left can be
/// tapped.
struct HighlightIndexesComponent {
    BonusType bonusType{};
    std::shared_ptr<std::vector<Index2D>> indexes;
    /// The second in which it was used. From then on, taps and requests for bonuses have no effect until the
    /// targets are no longer marked.
    std::optional<double> appliedAt;
};
/// The moves gathered since the board began to fall, and by trigger id what waits for it, each at its number.
struct MovingCommandsComponent {
    std::vector<SerialMoveCommand> data;
    OrderedMap<std::string, std::map<int, TriggeredCommandPtr>> triggeredData;

    bool IsEmpty() const { return data.empty() && triggeredData.empty(); }
    bool IsNotEmpty() const { return !IsEmpty(); }
};
struct TrashGenerateComponent {
    TrashData Data;
    std::optional<TrashData> VariationData;

    bool HasVariation() const { return VariationData.has_value(); }
};

// clang-format off
#define GAME_COMPONENTS(X)                                                                                                        \
    X(UNIQUE_FLAG, Automatic, automatic)                                            /* a recorded level plays itself */           \
    X(UNIQUE_SHARED, AutomaticData, automaticData, AutomaticDataComponent)                                                        \
    X(DATA, BottomFallIndex, bottomFallIndex, int)                                  /* the lowest hole of this update */          \
    X(UNIQUE_DATA, CurrentRemoveCellTrigger, currentRemoveCellTrigger, std::string)                                               \
    X(DATA, DropItemOnMove, dropItemOnMove, int)                                    /* a drop item is due at these moves left */  \
    X(DATA, Filled, filled, FilledComponent)                                                                                      \
    X(UNIQUE_FLAG, Filling, filling)                                                /* chips fall and come in; then it settles */ \
    X(DATA, FinalBlast, finalBlast, bool)                                           /* true: all specials but rainbows */         \
    X(UNIQUE_DATA, GameBoard, gameBoard, GameBoardComponent)                                                                      \
    X(UNIQUE_DATA, GameCycle, gameCycle, int)                                       /* the round of matching */                   \
    X(UNIQUE_DATA, GameMode, gameMode, QuillEngine::GameMode)                                                                     \
    X(UNIQUE_DATA, GameResult, gameResult, QuillEngine::GameResult)                                                               \
    X(UNIQUE_FLAG, GeneratorCheat, generatorCheat)                                  /* the aid of the colour generation is on */  \
    X(UNIQUE_DATA, HighlightIndexes, highlightIndexes, HighlightIndexesComponent)                                                 \
    X(DATA, Honey, honey, std::vector<std::vector<Index2D>>)                        /* the honey areas found at the start */      \
    X(UNIQUE_SHARED, HoneyToRemove, honeyToRemove, std::map<int, TriggeredCommandPtr>) /* by wax layer */                         \
    X(UNIQUE_DATA, IceGenerate, iceGenerate, TrashData)                                                                           \
    X(UNIQUE_DATA, MatchCounter, matchCounter, int)                                 /* removals while obstacles were hit */       \
    X(UNIQUE_FLAG, MoveEnd, moveEnd)                                                /* the move is over, the board quiet */       \
    X(UNIQUE_SHARED, MoveOrder, moveOrder, QuillEngine::MoveOrder)                                                                \
    X(UNIQUE_DATA, Moves, moves, int)                                               /* left */                                    \
    X(SHARED, MovingCommands, movingCommands, MovingCommandsComponent)                                                            \
    X(SHARED, MovingIndexes, movingIndexes, Matrix2D<int>)                          /* order of the last fall step */             \
    X(UNIQUE_SHARED, MovingTime, movingTime, Stopwatch)                             /* how long the fall has lasted */            \
    X(DATA, RemovedCells, removedCells, RemovedCellIndexes)                         /* not yet seen by the falling rules */       \
    X(UNIQUE_DATA, TrashGenerate, trashGenerate, TrashGenerateComponent)                                                          \
    X(FLAG, TunnelProtect)                                                          /* a fall so long that portals may lock */
// clang-format on

QUILL_CONTEXT(Game, GAME_COMPONENTS);

} // namespace Tallow::QuillEngine
