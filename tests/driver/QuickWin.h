#pragma once
#include "data/BuildingType.h"

/// For scripts about what follows a win.
namespace Tallow::QuickWin {

/// A board that is won in a move or two, with most of its moves left.
extern const char* const Map;

/// The building gets a support worker, though the town has not been visited.
void AddWorker(BuildingType building);
/// For good.
void HireWorker(BuildingType building);

} // namespace Tallow::QuickWin
