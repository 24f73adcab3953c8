#pragma once
#include "engine/Services.h"

namespace Tallow::QuillEngine {

/// The stove that covers a place, or none.
CellEntity* FindStove(Services& services, Index2D index);
/// Puts up to four white chips in place of others, or into empty cells.
std::vector<CreatableSlot> GenerateWhiteSlots(Services& services);

} // namespace Tallow::QuillEngine
