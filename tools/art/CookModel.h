#pragma once

#include "tools/art/Atlas.h"
#include "tools/art/Model.h"

namespace Tallow::Art {

/// Paints a model into `atlas`: its whole picture under its name and, unless it is a mere sprite, its pieces
/// as NAME/PIECE. Returns the template that puts them together again.
boost::json::object CookModel(const Model& model, Atlas& atlas);

} // namespace Tallow::Art
