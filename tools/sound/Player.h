#pragma once

#include "tools/sound/Sound.h"

#include <boost/json.hpp>

namespace Tallow::Sounds {

/// Plays a clip of a recipe, layer by layer. assets/sounds/README.md lists what a layer can say.
Sound Play(const boost::json::object& clip, const boost::json::object& instruments);

} // namespace Tallow::Sounds
