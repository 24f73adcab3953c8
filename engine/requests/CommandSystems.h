#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"

namespace Tallow::QuillEngine {

/// The systems that carry out the requests of the game.
FeatureSystems CommandSystems(Services& services);

} // namespace Tallow::QuillEngine
