#pragma once

#include <string>
#include <utility>
#include <vector>

namespace Tallow::Art {

/// A part of the board in whole cells: what a layer of the shape "cells" shows.
struct CellMap {
    std::vector<std::string> rows; // '#' is a cell
    int cell = 0;                  // its side in pixels

    int Columns() const { return int(rows.front().size()); }
    int Rows() const { return int(rows.size()); }
    bool Has(int column, int row) const;
    /// The middle of a cell, seen from the middle of the map.
    std::pair<double, double> Centre(int column, int row) const;
};

} // namespace Tallow::Art
