#pragma once
#include "engine/Services.h"

namespace Tallow::QuillEngine {

/// Requests and records may name any place; chips go only where there is a cell.
bool HasCell(const Services& services, Index2D index);
/// Puts a new chip in place of the one that stands there, if any. A coloured one takes its colour.
SlotEntity& ReplaceSlot(Services& services, SlotType type, Index2D index);

} // namespace Tallow::QuillEngine
