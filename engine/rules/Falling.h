#pragma once
#include "engine/Services.h"

/// How chips fall: one step an update, all together, the lowest first.
namespace Tallow::QuillEngine {

/// Lets all movable chips fall that stand in this row or above; with portals on the board, all there are. The
/// board is filling from now on.
void SetFalling(Services& services, int bottomRow);
/// Lets one chip fall, if it is movable and its cell doesn't hold it; tells whether it does.
bool SetFalling(Services& services, SlotEntity& chip);
/// Begins a fall, or lets the one that is under way count its time anew.
void StartFilling(Services& services);

/// Where a chip goes next from a place: through a portal, straight down, or to a side that nothing can reach
/// from above. When both sides are open, chance decides.
std::optional<Index2D> MoveDown(Services& services, Index2D index);
/// Whether there is such a place.
bool CanMove(const Services& services, Index2D index);

/// All cells of the board, the deepest first, each row or depth from the left.
std::vector<Index2D> GetFallOrder(const Services& services);

} // namespace Tallow::QuillEngine
