#pragma once
#include "engine/model/Enumerations.h"

namespace Tallow {

// What the player's data and the packs say of the board, they say in the engine's terms.
using QuillEngine::BonusType;
using QuillEngine::CellType;
using QuillEngine::SlotColor;
using QuillEngine::SlotType;

} // namespace Tallow
