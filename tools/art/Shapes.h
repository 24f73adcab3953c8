#pragma once

#include "tools/art/CellMap.h"

#include <cairomm/cairomm.h>

namespace Tallow::Art {

using Context = Cairo::RefPtr<Cairo::Context>;

// Each adds one closed outline around the context's origin; the caller fills or strokes it.
void BoxPath(const Context& context, double width, double height, double radius);
void EllipsePath(const Context& context, double width, double height);
void StarPath(const Context& context, double size, int points, double inner);

/// SVG path data, absolute commands M L C Q Z only.
void SvgPath(const Context& context, const std::string& data);

/// The outline of all cells together, its outer and inner corners rounded by `radius`.
void CellsPath(const Context& context, const CellMap& cells, double radius);

} // namespace Tallow::Art
