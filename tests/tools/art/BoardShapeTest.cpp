/*
 * Cooks the board recipe into pieces, lays a sample board from them and compares it, byte by byte,
 * with the same board painted in one go. The pieces are a body for each cell, edges around it and
 * corners at the points where four cells meet. Laid puts them together by the numbers in their
 * names, so it has to agree with the recipe on what each number stands for. A second test reads
 * all the recipes and keeps their sprite names apart.
 */
#include "tools/art/Cook.h"
#include "tools/recipes/Recipe.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <map>

namespace Tallow::Art {

namespace {

/// Lays a board of cells with a shape's pieces, as the game does.
Picture Laid(const CellMap& cells, const Atlas& atlas, const std::string& name) {
    Picture board(cells.Columns() * cells.cell, cells.Rows() * cells.cell);
    auto lay = [&](const std::string& piece, double x, double y) {
        const Picture& picture = atlas.Find(name + piece);
        auto context = board.Draw();
        context->set_operator(Cairo::OPERATOR_ADD); // pieces meet but never overlap
        context->set_source(picture.Surface(), x - picture.Width() / 2.0, y - picture.Height() / 2.0);
        context->paint();
    };
    // Each key tells which of the four cells around a point are filled, in the order upper left,
    // upper right, lower left, lower right. "...#" is thus the upper left corner of a lone cell.
    // The empty "...." has no entry and at() would throw for it, so it is skipped below.
    const std::map<std::string, int> corners = {{"...#", 0},  {"..#.", 1},  {"#...", 2},  {".#..", 3},
                                                {"..##", 4},  {"#.#.", 5},  {"##..", 6},  {".#.#", 7},
                                                {".###", 8},  {"#.##", 9},  {"###.", 10}, {"##.#", 11},
                                                {"#..#", 12}, {".##.", 13}, {"####", 14}};
    const double half = cells.cell / 2.0, body = atlas.Find(name + "_0").Width();
    // Both loops run one step past the last cell, because 6 rows of cells have 7 rows of corner
    // points. Has is therefore also asked about cells outside the map.
    for (int row = 0; row <= cells.Rows(); ++row)
        for (int column = 0; column <= cells.Columns(); ++column) {
            auto [x, y] = cells.Centre(column, row);
            std::string around;
            for (int part = 0; part < 4; ++part)
                around += cells.Has(column - 1 + part % 2, row - 1 + part / 2) ? '#' : '.';
            if (around != "....") lay("_corner_" + std::to_string(corners.at(around)), x - half, y - half);
            // Only now may an empty cell be left out, since the corner at its upper left can
            // belong to a neighbour.
            if (!cells.Has(column, row)) continue;
            lay("_0", x, y);
            for (int edge = 0; edge < 4; ++edge) {
                // Edges go round from the top: 0 is up, 1 right, 2 down and 3 left. For 3, dx is 1
                // * (2 - 3) = -1 and dy is 0.
                const int dx = (edge % 2) * (2 - edge), dy = (1 - edge % 2) * (edge - 1);
                const bool isInner = cells.Has(column + dx, row + dy);
                const std::string piece = "_edge_" + std::to_string(isInner ? edge + 4 : edge);
                const Picture& picture = atlas.Find(name + piece);
                // Half the body and half the edge's thickness put the two side by side without a
                // gap. Pieces are added up, so an overlap would show as a bright line.
                const double away = (body + (dx ? picture.Width() : picture.Height())) / 2;
                lay(piece, x + dx * away, y + dy * away);
            }
        }
    return board;
}

} // namespace

TEST(BoardShapes, AnyBoardLaidFromPiecesLooksPaintedWhole) {
    const auto recipe = ReadRecipe("assets/art/board.json");
    Painter painter(ReadRecipe("assets/theme.json").at("colours").as_object(), "", "");
    Atlas atlas;
    Cook(recipe, painter, atlas);

    // The sample has a full block of four, a notch, and two cells that touch only by a corner, at
    // row 3, column 2 and row 4, column 1.
    const CellMap cells{{
                            ".......",
                            ".##.#..",
                            ".####..",
                            "..#.##.",
                            ".#..##.",
                            ".......",
                        },
                        112};
    for (const auto& [name, sprite] : recipe.at("sprites").as_object()) {
        if (sprite.is_string()) continue;
        const Picture whole = painter.Paint(Styled(recipe, sprite.as_object()), {}, &cells);
        const Picture laid = Laid(cells, atlas, name);
        int worst = 0;
        // Four bytes a pixel, with no padding at the end of a row.
        const int bytes = whole.Width() * whole.Height() * 4;
        for (int i = 0; i < bytes; ++i)
            worst = std::max(worst, std::abs(whole.Surface()->get_data()[i] - laid.Surface()->get_data()[i]));
        EXPECT_LE(worst, 4) << std::string(name); // soft light that reaches past a corner's piece
    }
}

TEST(Recipes, EverySpriteHasANameOfItsOwn) {
    std::map<std::string, std::string> homes;
    for (const auto& file : std::filesystem::directory_iterator("assets/art")) {
        if (file.path().extension() != ".json") continue;
        const auto recipe = ReadRecipe(file.path());
        for (const auto& [key, sprite] : recipe.at("sprites").as_object()) {
            const std::string name = key;
            // emplace keeps the first entry, so for a repeated name home still tells the file that
            // had it before.
            const auto [home, isNew] = homes.emplace(name, file.path().filename());
            EXPECT_TRUE(isNew) << name << " is in " << home->second << " and in " << file.path().filename();
            // isupper is undefined for negative values, hence the unsigned char.
            EXPECT_TRUE(std::none_of(name.begin(), name.end(), [](unsigned char c) {
                return std::isupper(c);
            })) << name;
        }
    }
}

} // namespace Tallow::Art
