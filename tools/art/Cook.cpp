#include "tools/art/Cook.h"

#include "tools/recipes/Recipe.h"

#include <array>
#include <stdexcept>
#include <tuple>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

// Every way in which four cells can meet stands somewhere on this map.
const std::vector<std::string> SampleMap = {
    ".........", ".#...##..", "..#.####.", ".#..####.", ".....##..", ".........",
};

// The cells around a corner, upper left, upper right, lower left, lower right, in the order of the sprites'
// numbers.
constexpr std::array<const char*, 15> Corners = {"...#", "..#.", "#...", ".#..", "..##",
                                                 "#.#.", "##..", ".#.#", ".###", "#.##",
                                                 "###.", "##.#", "#..#", ".##.", "####"};

/// The first place on the map where `fits` holds.
template <class Fits>
std::pair<int, int> FindCell(const CellMap& cells, Fits fits) {
    for (int row = 0; row < cells.Rows(); ++row)
        for (int column = 0; column < cells.Columns(); ++column)
            if (fits(column, row)) return {column, row};
    throw std::logic_error("the sample map lacks a piece of the board");
}

/// Cuts a board shape into the pieces that any board can be laid with: the middle of a cell, its corners, and
/// its edges at the top, right, bottom and left. An outer edge reaches as far beyond the cell as corners do.
void CookBoardShape(const std::string& name, const json::object& sprite, Painter& painter, Atlas& atlas) {
    const CellMap cells{SampleMap, sprite.at("cell").to_number<int>()};
    const Picture painted = painter.Paint(sprite, {}, &cells);
    const int cell = cells.cell, body = sprite.at("body").to_number<int>(), corner = cell - body;

    // (x, y) is the piece's middle on the map.
    auto cut = [&](const std::string& piece, int x, int y, int width, int height) {
        Picture picture(width, height);
        picture.Lay(painted, width / 2 - x, height / 2 - y);
        atlas.Add(name + piece, std::move(picture), sprite);
    };

    auto [column, row] = FindCell(cells, [&](int x, int y) { return cells.Has(x, y); });
    cut("_0", column * cell + cell / 2, row * cell + cell / 2, body, body);

    for (int edge = 0; edge < 8; ++edge) {
        const int dx = std::array{0, 1, 0, -1}[edge % 4], dy = std::array{-1, 0, 1, 0}[edge % 4];
        const bool isOuter = edge < 4;
        std::tie(column, row) = FindCell(
            cells, [&](int x, int y) { return cells.Has(x, y) && cells.Has(x + dx, y + dy) != isOuter; });
        const int thickness = isOuter ? corner : corner / 2, away = (body + thickness) / 2;
        cut("_edge_" + std::to_string(edge), column * cell + cell / 2 + dx * away,
            row * cell + cell / 2 + dy * away, dx ? thickness : body, dy ? thickness : body);
    }

    for (std::size_t i = 0; i < Corners.size(); ++i) {
        std::tie(column, row) = FindCell(cells, [&](int x, int y) {
            for (int part = 0; part < 4; ++part)
                if (cells.Has(x + part % 2, y + part / 2) != (Corners[i][part] == '#')) return false;
            return true;
        });
        cut("_corner_" + std::to_string(i), (column + 1) * cell, (row + 1) * cell, corner, corner);
    }
}

} // namespace

void Cook(const json::object& recipe, Painter& painter, Atlas& atlas) {
    Painter::Sprites painted;
    for (const auto& [key, value] : recipe.at("sprites").as_object()) {
        const std::string name = key;
        try {
            if (const json::string* other = value.if_string()) {
                atlas.AddName(name, other->c_str());
                continue;
            }
            json::object sprite = Styled(recipe, value.as_object());
            if (sprite.contains("cell")) {
                CookBoardShape(name, sprite, painter, atlas);
                continue;
            }
            Picture picture = painter.Paint(sprite, painted);
            if (!sprite.contains("hidden")) {
                const double share = Number(sprite, "shrink", Number(recipe, "shrink", 1));
                sprite["pixelsPerUnit"] = Number(sprite, "pixelsPerUnit", 1) * share;
                atlas.Add(name, share == 1 ? picture : picture.Scaled(share), sprite);
            }
            painted.emplace(name, std::move(picture));
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }
    }
}

} // namespace Tallow::Art
