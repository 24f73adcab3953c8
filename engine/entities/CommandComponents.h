/*
 * Declares the data a request can carry and hands the whole table to `QUILL_CONTEXT` as one macro.
 * A FLAG row has no value type, while a DATA row names a field and its type. `ThrowRainbow` holds
 * an optional place, so a request without a place still differs from no request.
 */
#pragma once
#include "engine/entities/ContextTable.h"
#include "engine/model/Enumerations.h"

#include <optional>

/// The requests of the game, each an entity until the next update has carried it out.
namespace Tallow::QuillEngine {

// Bundles three values because a DATA row takes one type.
struct ActivateFinalBlastComponent {
    int count = 0;
    SlotType evenType{}, oddType{};
};
// Needs a name of its own: written straight into a table row, the comma inside `std::pair<...>`
// would split the macro argument.
struct BoostersComponent {
    // A list rather than a map, so one type may occur twice, say once with a place and once with
    // `nullopt`.
    std::vector<std::pair<SlotType, std::optional<Index2D>>> data;
    std::vector<Index2D> excludedIndexes;
};

// clang-format off
#define COMMAND_COMPONENTS(X)                                                    \
    X(FLAG, ActivateCrossBoosters)                                               \
    X(DATA, ActivateFinalBlast, activateFinalBlast, ActivateFinalBlastComponent) \
    X(FLAG, ActivateRainbow)                                                     \
    X(DATA, AddMoves, addMoves, int)                                             \
    X(DATA, Advantage, advantage, AdvantageType)                                 \
    X(DATA, Bonus, bonus, BonusType)                                             \
    X(DATA, Boosters, boosters, BoostersComponent)                               \
    X(FLAG, Force)                                                               \
    X(FLAG, Help)                                                                \
    X(DATA, Index, index, Index2D)                                               \
    X(FLAG, Mix)                                                                 \
    X(FLAG, NextMove)                                                            \
    X(DATA, SetMoves, setMoves, int)                                             \
    X(DATA, Slot, slot, SlotType)                                                \
    X(DATA, ThrowRainbow, throwRainbow, std::optional<Index2D>)                  \
    X(FLAG, Win)
// clang-format on

QUILL_CONTEXT(Command, COMMAND_COMPONENTS);

} // namespace Tallow::QuillEngine
