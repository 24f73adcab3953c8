#pragma once
#include "engine/Services.h"

namespace Tallow::QuillEngine {

/// Puts a new chip in place of the one that stands there, if any. A coloured one takes its colour.
SlotEntity& ReplaceSlot(Services& services, SlotType type, Index2D index);
/// The same while the level is played: the old chip counts as collected.
SlotEntity& CollectAndReplaceSlot(Services& services, SlotType type, Index2D index);

} // namespace Tallow::QuillEngine
