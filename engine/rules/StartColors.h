#pragma once
#include "engine/Services.h"

/// The colours of the first board.
namespace Tallow::QuillEngine {

/// Colours the first chips: as the level says and, where it leaves that open, by chance, without a ready
/// line.
void FillGameBoard(Services& services);
/// Makes sure that the first board offers a move: one chip changes its colour or, if that can't help, the
/// board is shuffled. Then the colours are recorded, unless the level fixes them all.
void CheckCombination(Services& services);

} // namespace Tallow::QuillEngine
