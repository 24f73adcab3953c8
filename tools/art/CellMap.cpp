/*
 * Tells whether a map has a cell somewhere, with places outside counting as empty, and where its
 * middle lies.
 */
#include "tools/art/CellMap.h"

namespace Tallow::Art {

bool CellMap::Has(int column, int row) const {
    return row >= 0 && row < Rows() && column >= 0 && column < Columns() && rows[row][column] == '#';
}

std::pair<double, double> CellMap::Centre(int column, int row) const {
    return {(column - (Columns() - 1) / 2.0) * cell, (row - (Rows() - 1) / 2.0) * cell};
}

} // namespace Tallow::Art
