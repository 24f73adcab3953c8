/*
 * Adds shapes to a cairo path without painting them. Simple shapes are made of arcs and lines
 * around the origin, path data is read command by command, and a map of cells is put together from
 * quarters that look at their neighbours. Transforms only help to place the points: cairo keeps
 * those already placed, so restoring the context leaves the shape as it is and a later stroke
 * even.
 */
#include "tools/art/Shapes.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace Tallow::Art {

using std::numbers::pi;

void BoxPath(const Context& context, double width, double height, double radius) {
    // No corner is rounder than half the shorter side: 10 by 4 with radius 3 gets 2. Cairo joins
    // the arcs by straight lines.
    double x = width / 2, y = height / 2, r = std::min({radius, x, y});
    context->begin_new_sub_path();
    context->arc(x - r, r - y, r, -pi / 2, 0);
    context->arc(x - r, y - r, r, 0, pi / 2);
    context->arc(r - x, y - r, r, pi / 2, pi);
    context->arc(r - x, r - y, r, pi, pi * 1.5);
    context->close_path();
}

void EllipsePath(const Context& context, double width, double height) {
    context->save();
    // Neither side may be 0, as cairo refuses a scale it can't invert.
    context->scale(width / 2, height / 2);
    context->begin_new_sub_path();
    context->arc(0, 0, 1, 0, 2 * pi);
    context->restore();
}

void StarPath(const Context& context, double size, int points, double inner) {
    for (int i = 0; i < 2 * points; ++i) {
        // Odd corners lie inside; the first one points to negative y. With five points each corner
        // is 36 degrees on from the last.
        double angle = pi * i / points - pi / 2, radius = size / 2 * (i % 2 ? inner : 1);
        context->line_to(radius * std::cos(angle), radius * std::sin(angle));
    }
    context->close_path();
}

void SvgPath(const Context& context, const std::string& data) {
    std::string text = data;
    std::replace(text.begin(), text.end(), ',', ' ');
    std::istringstream input(text);
    char command = 0;
    while (input >> std::ws && !input.eof()) {
        if (std::isalpha(input.peek())) input >> command;
        double x = 0, y = 0, x1 = 0, y1 = 0, x2 = 0, y2 = 0;
        switch (command) {
        case 'M':
            input >> x >> y;
            context->move_to(x, y);
            // Further pairs after a move are lines, as in SVG: `M 0 0 10 0` draws one.
            command = 'L';
            break;
        case 'L':
            input >> x >> y;
            context->line_to(x, y);
            break;
        case 'C':
            input >> x1 >> y1 >> x2 >> y2 >> x >> y;
            context->curve_to(x1, y1, x2, y2, x, y);
            break;
        case 'Q': {
            double fromX, fromY;
            context->get_current_point(fromX, fromY);
            input >> x1 >> y1 >> x >> y;
            // Cairo has only cubic curves; handles two thirds of the way to the control point give
            // the same curve. From 0 to 6 by way of 3 they are 2 and 4.
            context->curve_to(fromX + (x1 - fromX) * 2 / 3, fromY + (y1 - fromY) * 2 / 3,
                              x + (x1 - x) * 2 / 3, y + (y1 - y) * 2 / 3, x, y);
            break;
        }
        case 'Z':
            context->close_path();
            // A number after Z now ends in the error below; with Z kept it would never be consumed
            // and the loop would not end.
            command = 0;
            break;
        default: throw std::runtime_error("a path has only the commands M L C Q Z: " + data);
        }
        if (!input) throw std::runtime_error("a path lacks a number: " + data);
    }
}

void CellsPath(const Context& context, const CellMap& cells, double radius) {
    double half = cells.cell / 2.0;
    for (int row = 0; row < cells.Rows(); ++row)
        for (int column = 0; column < cells.Columns(); ++column) {
            auto [x, y] = cells.Centre(column, row);
            // Quarter by quarter: each corner of a cell looks at the three cells it touches.
            for (int down : {-1, 1})
                for (int right : {-1, 1}) {
                    bool self = cells.Has(column, row), side = cells.Has(column + right, row),
                         above = cells.Has(column, row + down),
                         across = cells.Has(column + right, row + down);
                    double cornerX = x + half * right, cornerY = y + half * down;
                    context->save();
                    context->translate(cornerX, cornerY);
                    context->scale(-right, -down); // the quarter lies in the positive directions
                    if (self) {
                        // With a neighbour on either side the edge runs straight on. The radius
                        // must not exceed half a cell, or the outline doubles back.
                        double cut = side || above ? 0 : radius;
                        context->move_to(half, half);
                        context->line_to(0, half);
                        context->line_to(0, cut);
                        context->curve_to(0, cut * 0.45, cut * 0.45, 0, cut, 0);
                        context->line_to(half, 0);
                        context->close_path();
                    } else if (side && above && across) {
                        // An empty cell in an inner corner: only the nook between the corner and
                        // the arc is filled.
                        context->move_to(0, 0);
                        context->line_to(0, radius);
                        context->curve_to(0, radius * 0.45, radius * 0.45, 0, radius, 0);
                        context->close_path();
                    }
                    context->restore();
                }
        }
}

} // namespace Tallow::Art
