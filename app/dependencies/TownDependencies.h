#pragma once
#include "framework/container/Container.h"

/// The wiring of the town's map.
namespace Tallow {

/// What outlives a visit.
void BuildTownMemory(Container& container);
/// Its cameras and roots, buildings and decorations.
void BuildTownMap(Container& container);

} // namespace Tallow
