#pragma once
#include "engine/entities/SlotComponents.h"

/// Makes the chips of the board, each with the traits of its type.
namespace Tallow::QuillEngine {

/// The value that a level gives a chip is its number of layers; a bubble's is the moves it adds. 0 is none.
SlotEntity& CreateSlot(SlotContext& context, SlotType type, Index2D index, int value = 0);
/// Puts a layer directly under the visible chip.
void AddChild(SlotEntity& parent, SlotEntity& child);

} // namespace Tallow::QuillEngine
