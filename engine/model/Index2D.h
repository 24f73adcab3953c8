#pragma once
#include <algorithm>
#include <boost/describe/class.hpp>
#include <cmath>
#include <functional>
#include <string>

namespace Tallow::QuillEngine {

/// A place on the board: column x from the left, row y from the top. Chips fall towards greater y.
struct Index2D {
    int x = 0, y = 0;

    static const Index2D None;
    static const Index2D Zero;

    float Magnitude() const { return std::sqrt(static_cast<float>(x * x + y * y)); }
    /// Orders by the distance from {0, 0}: 1 when this place is farther than the other, -1 when nearer.
    int CompareTo(Index2D other) const {
        float mine = Magnitude(), theirs = other.Magnitude();
        return (mine > theirs) - (mine < theirs);
    }
    std::string ToString() const { return "{" + std::to_string(x) + "," + std::to_string(y) + "}"; }

    constexpr Index2D operator-(Index2D other) const { return {x - other.x, y - other.y}; }
    constexpr bool operator==(const Index2D&) const = default;
};
inline constexpr Index2D Index2D::None{-100, -100};
inline constexpr Index2D Index2D::Zero{0, 0};
BOOST_DESCRIBE_STRUCT(Index2D, (), (x, y))

inline float Distance(Index2D a, Index2D b) { return (a - b).Magnitude(); }

/// A chip or cell layer that is being removed. Its creation index tells it from whatever stands there later.
struct RemovedIndex {
    Index2D Index;
    int CreationIndex = 0;

    constexpr bool operator==(const RemovedIndex&) const = default;
};

/// An area of the board.
struct Rectangle {
    int x = 0, y = 0, width = 0, height = 0;

    static constexpr Rectangle Between(int xFrom, int yFrom, int xTo, int yTo) {
        return {xFrom, yFrom, xTo - xFrom, yTo - yFrom};
    }
    constexpr bool operator==(const Rectangle&) const = default;
};

} // namespace Tallow::QuillEngine

template <>
struct std::hash<Tallow::QuillEngine::Index2D> {
    size_t operator()(Tallow::QuillEngine::Index2D index) const {
        return size_t(index.x) * 1009 + size_t(index.y);
    }
};
