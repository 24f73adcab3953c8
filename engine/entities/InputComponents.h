#pragma once
#include "engine/entities/ContextTable.h"
#include "engine/model/Enumerations.h"

/// The player's gestures on their way to the input rules. A swipe has `Input` and `InputDirection`, the tap
/// that aims a bonus has `Input` alone.
namespace Tallow::QuillEngine {

struct SwapWithEmptyComponent {
    Index2D from, to;
};

// clang-format off
#define INPUT_COMPONENTS(X)                                       \
    X(UNIQUE_DATA, DoubleClick, doubleClick, Index2D)             \
    X(DATA, Input, input, Index2D)                                \
    X(DATA, InputDirection, inputDirection, TouchDirection)       \
    X(DATA, SwapWithEmpty, swapWithEmpty, SwapWithEmptyComponent)
// clang-format on

QUILL_CONTEXT(Input, INPUT_COMPONENTS);

} // namespace Tallow::QuillEngine
