#pragma once
#include "engine/entities/ContextTable.h"
#include "engine/model/Records.h"

/// The open goals of the level. It is won when none is left.
namespace Tallow::QuillEngine {

// clang-format off
#define GOAL_COMPONENTS(X)                                                                                 \
    X(DATA, ApplesGenerate, applesGenerate, TrashData)                                                     \
    X(DATA, GoalCollected, goalCollected, int)                                                             \
    X(DATA, GoalCount, goalCount, int)                                                                     \
    X(DATA, GoalTarget, goalTarget, int)               /* a colour, cell type, chip type or item */        \
    X(DATA, GoalType, goalType, GameMode)                                                                  \
    X(FLAG, IsGrowing)                                 /* new cells of its type are to be collected too */ \
    X(DATA, ItemSpawnDensity, itemSpawnDensity, int)   /* moves between two drop items */                  \
    X(DATA, MaxItemsOnScreen, maxItemsOnScreen, int)
// clang-format on

QUILL_CONTEXT(Goal, GOAL_COMPONENTS);

} // namespace Tallow::QuillEngine
