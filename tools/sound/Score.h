#pragma once

#include <boost/json.hpp>

namespace Tallow::Sounds {

/// The layers that a score stands for: its parts one after the other, with all that the band plays over their
/// chords. assets/sounds/README.md tells how to write one.
boost::json::array Arranged(const boost::json::object& score, const boost::json::object& instruments);

} // namespace Tallow::Sounds
