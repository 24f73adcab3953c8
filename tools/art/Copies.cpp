/*
 * Turns a layer's `copies` into a list of places, with the form of the value choosing the way: an
 * array lists them, an object spreads them over an area, and "cells" puts one on each cell of a
 * board shape. A layer without `copies` gets a single one with the default values.
 */
#include "tools/art/Copies.h"

#include "tools/recipes/Recipe.h"

#include <cmath>
#include <random>
#include <stdexcept>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

// Each place is x, y, scale, turn, and may stop early: [10, 5] has scale 1 and turn 0.
std::vector<Copy> Listed(const json::array& places) {
    std::vector<Copy> copies;
    for (const json::value& place : places) {
        const json::array& numbers = place.as_array();
        auto number = [&](std::size_t i, double otherwise) {
            return i < numbers.size() ? numbers[i].to_number<double>() : otherwise;
        };
        copies.push_back({number(0, 0), number(1, 0), number(2, 1), number(3, 0)});
    }
    return copies;
}

std::vector<Copy> InEveryCell(const CellMap& cells) {
    std::vector<Copy> copies;
    for (int row = 0; row < cells.Rows(); ++row)
        for (int column = 0; column < cells.Columns(); ++column)
            if (cells.Has(column, row)) {
                auto [x, y] = cells.Centre(column, row);
                copies.push_back({x, y});
            }
    return copies;
}

/// Over an area: in rows when there is a step, else scattered the same way every time.
std::vector<Copy> Spread(const json::object& rule) {
    auto [width, height] = Pair(rule, "area", {0, 0});
    auto [far, near] = Pair(rule, "scale", {1, 1}); // at the top and at the bottom of the area
    const double turn = Number(rule, "turn", 0);
    std::minstd_rand random(unsigned(Number(rule, "seed", 1)));
    std::vector<Copy> copies;
    auto add = [&, width = width, height = height, far = far, near = near](double x, double y) {
        // Draws a number even when turn is 0, so that changing the turn doesn't scatter the copies
        // anew.
        double tilt = std::lerp(-turn, turn, random() % 1000 / 999.0);
        // Height -50 of 100 gives `far`, 50 gives `near`; an area without height takes the middle
        // of the two.
        copies.push_back({x, y, std::lerp(far, near, height > 0 ? y / height + 0.5 : 0.5), tilt});
    };
    if (rule.contains("step")) {
        auto [stepX, stepY] = Pair(rule, "step", {0, 0});
        // A step of 0 or less would keep the loops below from ending.
        if (stepX <= 0 || stepY <= 0) throw std::runtime_error("a step leads somewhere");
        for (double y = -height / 2; y <= height / 2; y += stepY)
            for (double x = -width / 2; x <= width / 2; x += stepX) add(x, y);
    } else {
        // Only x is random. Heights are even and run from top to bottom: four copies over 100
        // stand at -37.5, -12.5, 12.5 and 37.5.
        for (int i = 0, count = int(Number(rule, "count", 1)); i < count; ++i)
            add(width * (random() % 1000 / 999.0 - 0.5), height * ((i + 0.5) / count - 0.5));
    }
    return copies;
}

} // namespace

std::vector<Copy> Copies(const json::object& layer, const CellMap* cells) {
    const json::value* given = layer.if_contains("copies");
    if (!given) return {Copy{}};
    if (given->is_array()) return Listed(given->as_array());
    if (given->is_object()) return Spread(given->as_object());
    if (*given == "cells" && cells) return InEveryCell(*cells);
    throw std::runtime_error("copies are a list, an object, or \"cells\" in a board shape");
}

} // namespace Tallow::Art
