#pragma once
#include "engine/entities/SlotComponents.h"

/// The matches being resolved: each gathers what its removal finds out until it has become field commands.
namespace Tallow::QuillEngine {

/// The special chip that a match makes, and the chips that fly into it.
struct SpawnDataComponent {
    Index2D specialIndex;
    std::vector<RemovedIndex> indexes;
    /// If the special chip takes the place of a layered one: until that one is seen as the match found it.
    FieldCommandPtr barrier;
};

// clang-format off
#define MATCH_COMPONENTS(X)                                                                                                          \
    X(FLAG, Auto)                                                                  /* not made by the player's own move */           \
    X(DATA, AvailableForAroundDestroyedSlots, availableForAroundDestroyedSlots, std::vector<RemovedIndex>)                           \
    X(DATA, ByTrigger, byTrigger, ByTriggerComponent)                                                                                \
    X(DATA, CenterPosition, centerPosition, Index2D)                               /* the swapped chip's place: the special's too */ \
    X(DATA, Combination, combination, std::shared_ptr<const CombinationInfo>)                                                        \
    X(DATA, DestroyedSlotsAround, destroyedSlotsAround, std::vector<RemovedIndex>)                                                   \
    X(DATA, DestroyedSlots, destroyedSlots, std::vector<RemovedIndex>)                                                               \
    X(DATA, RemovedCells, removedCells, RemovedCellIndexes)                                                                          \
    X(FLAG, Slave)                                                                 /* its spawn joins no command before it */        \
    X(DATA, SpawnData, spawnData, SpawnDataComponent)                                                                                \
    X(DATA, TriggerId, triggerId, std::string)                                     /* its commands wait for a chip's arrival */
// clang-format on

QUILL_CONTEXT(Match, MATCH_COMPONENTS);

} // namespace Tallow::QuillEngine
