#pragma once
#include "engine/commands/SerialMoveCommand.h"
#include "engine/entities/ContextTable.h"

/// The chips of the board. A chip is one entity at a `Position`; each further layer is a child without one.
namespace Tallow::QuillEngine {

/// The move of a chip, or the commands of a match, wait for a trigger; `id` is their place in its queue.
struct ByTriggerComponent {
    std::string triggerId;
    int id = 0;
};

// clang-format off
#define SLOT_COMPONENTS(X)                                                                                                      \
    X(FLAG, Activated)                                                          /* set off: its effect is due */                \
    X(DATA, AdditionalData, additionalData, int)                                /* a bubble: the moves it adds */               \
    X(FLAG, AvailableForWater)                                                  /* water may spread under it */                 \
    X(DATA, ByTrigger, byTrigger, ByTriggerComponent)                           /* its move waits for a trigger */              \
    X(DATA, ChildSlot, childSlot, EntityLink<SlotEntity>)                       /* the next layer */                            \
    X(FLAG, Colored)                                                            /* its colour counts for matches and goals */   \
    X(DATA, CombinationType, combinationType, MatchDisposition)                 /* how the match lay that made it */            \
    X(FLAG, DestroyByRainbow)                                                   /* a rainbow may take it */                     \
    X(FLAG, Destroyed)                                                          /* gone; deleted at the end of matching */      \
    X(DATA, DestroyFromAroundMatches, destroyFromAroundMatches, FenceDirection) /* damaged from these sides */                  \
    X(DATA, Destructable, destructable, RemoveTriggerType)                      /* what may destroy it */                       \
    X(DATA, DropDown, dropDown, DropItem)                                       /* collected by baskets */                      \
    X(FLAG, Falling)                                                            /* takes part in the fall */                    \
    X(FLAG, GameBoardElement)                                                                                                   \
    X(DATA, GoalLayer, goalLayer, int)                                          /* the layer at which a hit counts for goals */ \
    X(DATA, Ice, ice, int)                                                      /* layers of ice, counted in Layer too */       \
    X(FLAG, Interactive)                                                        /* the player may move it */                    \
    X(DATA, Layer, layer, int)                                                  /* the hits it still takes */                   \
    X(FLAG, Matchable)                                                                                                          \
    X(FLAG, Movable)                                                            /* it falls */                                  \
    X(FLAG, MoveOnLast)                                                         /* it moved in the latest fall step */          \
    X(SHARED, Moving, moving, Shared<MoveSlotCommand>)                          /* its path so far */                           \
    X(FLAG, New)                                                                /* just made above an entry */                  \
    X(FLAG, Obstacle)                                                           /* shields the cell beneath it */               \
    X(PLACE, Position, position, Index2D)                                                                                       \
    X(FLAG, Release)                                                            /* stands on a cell just unlocked */            \
    X(DATA, SlotColor, slotColor, QuillEngine::SlotColor)                                                                       \
    X(DATA, SlotType, slotType, QuillEngine::SlotType)                                                                          \
    X(FLAG, Spauning)                                                           /* a special chip just made of a match */       \
    X(FLAG, Special)                                                                                                            \
    X(DATA, SpecialMatch, specialMatch, SpecialMatchData)                       /* whom it was swapped with */                  \
    X(FLAG, Stopped)                                                            /* came to rest after a move */                 \
    X(FLAG, Swap)                                                               /* one of the two that the player swaps */      \
    X(DATA, TriggerId, triggerId, std::string)                                  /* fired when its move ends */                  \
    X(SHARED, TriggersByPath, triggersByPath, CommandsByStep)                   /* played on its way */                         \
    X(DATA, View, view, CreatableSlot)                                          /* not shown yet: as it looked when made */
// clang-format on

class SlotEntity;
QUILL_CONTEXT(Slot, SLOT_COMPONENTS);

} // namespace Tallow::QuillEngine
