#pragma once

#include "tools/art/Atlas.h"
#include "tools/art/Painter.h"

namespace Tallow::Art {

/// Paints every sprite of a recipe into `atlas`, in the recipe's order. assets/art/README.md tells how to
/// write one.
void Cook(const boost::json::object& recipe, Painter& painter, Atlas& atlas);

} // namespace Tallow::Art
