#pragma once
#include "engine/Services.h"

/// Which moves the player has.
namespace Tallow::QuillEngine {

/// The chip at `From` changes places with the one at `To`; a special chip that goes off has both alike.
struct ValidMove {
    Index2D From, To;
};

/// Whether the player can do anything.
bool IsCombinationsExists(const Services& services);
/// The first swap that makes a line with one of these chips.
std::optional<ValidMove> GetFirstValidMove(const Services& services, const std::vector<SlotEntity*>& chips);
/// For each of these chips the first swap that makes a line with it, then all special chips that can go off.
std::vector<ValidMove> GetAllValidMoves(const Services& services, const std::vector<SlotEntity*>& chips);

/// Whether a chip stands here that can be moved.
bool PlaceIsAvailableToMoves(const Services& services, Index2D index);
/// Whether such a place is next to this one.
bool HasNeighbors(const Services& services, Index2D index);

} // namespace Tallow::QuillEngine
