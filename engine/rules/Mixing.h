#pragma once
#include "engine/Services.h"

/// The shuffle of a board that offers no move.
namespace Tallow::QuillEngine {

/// Whether a shuffle can bring a move: there is a special chip, or three chips of one colour.
bool CanMix(const Services& services);
/// Whether the chip takes part: a coloured one that neither a layer nor its cell holds.
bool IsMixable(const Services& services, const SlotEntity& chip);
/// Shuffles the board until it has a move and no ready line. None when there is nothing to shuffle.
Shared<MixingSlotsCommand> CreateMixCommand(Services& services);
/// The same among these chips; tells whether it succeeded. If not, they stand as before.
bool Mixing(Services& services, const std::vector<SlotEntity*>& chips);

} // namespace Tallow::QuillEngine
