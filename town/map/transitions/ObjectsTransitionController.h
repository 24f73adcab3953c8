#pragma once
#include "town/map/transitions/LevelUpObjects.h"

namespace Tallow {

/// Replaces one picture of the town by another, piece by piece:
///
///     co_await ObjectsTransitionController::Run(old.LevelObjects(), next.LevelObjects());
///
/// What is flat blends while the new upright pieces pop up.
namespace ObjectsTransitionController {

Task<> Run(LevelUpObjects oldObjects, LevelUpObjects newObjects);

} // namespace ObjectsTransitionController
} // namespace Tallow
