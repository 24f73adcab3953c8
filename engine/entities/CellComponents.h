#pragma once
#include "engine/entities/ContextTable.h"
#include "engine/model/Records.h"

/// The cells of the board. A board place is one `Composite` entity with a stack of layers: its `ChildCell` is
/// the top layer, each layer's the one beneath. A place without a cell is a single `Hole`. What holds for the
/// whole place stands on the composite, what an obstacle brings on its layer.
namespace Tallow::QuillEngine {

/// A layer to be grown when the moves left come down to `Move`.
struct GenerateCellComponent {
    CellType Type{};
    int Layer = 0;
    int Move = 0;
};
/// The other end of a portal.
struct PortalPosComponent {
    Index2D index;
    bool isLocked = false;
};
/// On the top left cell of a stove: its other three cells, and the hits it still takes.
struct StoveComponent {
    std::vector<Index2D> cells;
    int steps = 0;
};

// clang-format off
#define CELL_COMPONENTS(X)                                                                                                         \
    X(FLAG, ActivateByInteraction)                                              /* a hit sets it off instead of destroying it */   \
    X(DATA, AdditionalData, additionalData, int)                                /* a liana's state, honey's part, a bed's stage */ \
    X(FLAG, AvailableForSlot)                                                   /* a chip may stand here */                        \
    X(FLAG, AvailableForWater)                                                                                                     \
    X(FLAG, Basket)                                                             /* collects drop items */                          \
    X(DATA, BoxGenerator, boxGenerator, Direction)                              /* pushes boxes to this side */                    \
    X(SHARED, ByMatch, byMatch, std::vector<std::string>)                       /* the removals that hit it */                     \
    X(DATA, CellType, cellType, QuillEngine::CellType)                                                                             \
    X(DATA, ChildCell, childCell, EntityLink<CellEntity>)                       /* the layer beneath */                            \
    X(FLAG, Composite)                                                          /* the cell itself, not one of its layers */       \
    X(DATA, Conveyor, conveyor, ConveyorDirection)                                                                                 \
    X(FLAG, Covering)                                                           /* a floor: boxes may be pushed onto it */         \
    X(DATA, DeepIndex, deepIndex, int)                                          /* how deep it lies on the way through portals */  \
    X(FLAG, Destroyed)                                                                                                             \
    X(DATA, DestroyFromAroundMatches, destroyFromAroundMatches, FenceDirection) /* damaged from these sides */                     \
    X(DATA, Destructable, destructable, RemoveTriggerType)                      /* what may destroy it */                          \
    X(FLAG, Entry)                                                              /* new chips come in here */                       \
    X(DATA, EntryType, entryType, QuillEngine::EntryType)                       /* which ones */                                   \
    X(FLAG, EvadeFromDestroy)                                                   /* withstood a hit */                              \
    X(DATA, Fence, fence, FenceDirection)                                       /* its closed sides */                             \
    X(FLAG, GameBoardElement)                                                                                                      \
    X(DATA, GenerateCell, generateCell, GenerateCellComponent)                                                                     \
    X(DATA, GenerateOrder, generateOrder, int)                                  /* fall steps in which its chip couldn't move */   \
    X(FLAG, GoalDirectly)                                                       /* counts only when hit itself */                  \
    X(FLAG, GroupingRemove)                                                     /* goes with all layers of its type */             \
    X(FLAG, Hole)                                                                                                                  \
    X(FLAG, Interaction)                                                        /* hit since its last step */                      \
    X(FLAG, LastCollectOnly)                                                    /* counts only with its layer 1 */                 \
    X(DATA, Layer, layer, int)                                                  /* its number in the stack, 1 at the bottom */     \
    X(DATA, LockedForActions, lockedForActions, ActionType)                                                                        \
    X(DATA, Mouse, mouse, MouseTypes)                                                                                              \
    X(FLAG, NotForGoals)                                                                                                           \
    X(FLAG, PortalIn)                                                                                                              \
    X(FLAG, PortalOut)                                                                                                             \
    X(DATA, PortalPos, portalPos, PortalPosComponent)                                                                              \
    X(PLACE, Position, position, Index2D)                                                                                          \
    X(FLAG, Release)                                                            /* just unlocked */                                \
    X(FLAG, RemoveBelow)                                                        /* destroying it may take what lies beneath */     \
    X(DATA, RemoveByUpper, removeByUpper, std::vector<QuillEngine::CellType>)   /* goes with these above it */                     \
    X(FLAG, SlotDisabled)                                                       /* no chip here takes part in matches */           \
    X(FLAG, SlotOnStart)                                                        /* chips stand here */                             \
    X(DATA, Stove, stove, StoveComponent)                                                                                          \
    X(FLAG, TopLevel)                                                           /* lies over the real top layer */                 \
    X(FLAG, Transparent)                                                        /* the layer beneath answers for it */             \
    X(FLAG, WaterGenerator)                                                     /* water spreads from here */
// clang-format on

class CellEntity;
QUILL_CONTEXT(Cell, CELL_COMPONENTS);

} // namespace Tallow::QuillEngine
