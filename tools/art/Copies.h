#pragma once

#include "tools/art/CellMap.h"

#include <boost/json.hpp>

namespace Tallow::Art {

/// One of the places where a layer is drawn; `turn` in degrees.
struct Copy {
    double x = 0, y = 0, scale = 1, turn = 0;
};

/// Where a layer is drawn: once, or as its `copies` say.
std::vector<Copy> Copies(const boost::json::object& layer, const CellMap* cells);

} // namespace Tallow::Art
