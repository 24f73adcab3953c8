#pragma once
#include "engine/entities/CellComponents.h"

namespace Tallow::QuillEngine {

/// The stage at which a flowerbed gives its rose.
inline constexpr int FlowerbedStepCount = 3;

/// Lets a flowerbed grow, never beyond its last stage; tells whether it did.
bool GrowFlowerbed(CellEntity& bed, int stages = 1);

} // namespace Tallow::QuillEngine
