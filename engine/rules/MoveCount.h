#pragma once
#include "engine/Services.h"

/// The moves left, and what is due at a certain number of them.
namespace Tallow::QuillEngine {

/// The player has begun a move.
void SpendMove(Services& services);
/// Keeps what is due as many moves ahead as it was, when moves come in addition.
void ProcessBonusMoves(Services& services, int count);

} // namespace Tallow::QuillEngine
