#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// The changes of scenes, with their screens and their music; for the whole game.
void BuildSceneChanges(Container& container);

} // namespace Tallow
