#pragma once

#include "tools/sound/Sound.h"

#include <boost/json.hpp>

#include <string_view>

namespace Tallow::Sounds {

/// Plays a clip of a recipe, take by take and layer by layer. assets/sounds/README.md lists what a layer can
/// say.
Sound Play(std::string_view name, const boost::json::object& clip, const boost::json::object& instruments);

} // namespace Tallow::Sounds
