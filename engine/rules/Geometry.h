#pragma once
#include "engine/entities/CellComponents.h"
#include "engine/entities/SlotComponents.h"
#include "platform/core/Exception.h"

#include <array>
#include <bitset>

/// Steps on the board, its fences and areas.
namespace Tallow::QuillEngine {

/// The place a step away, on the board or not.
constexpr Index2D Move(Index2D from, Direction direction, int steps = 1) {
    constexpr Index2D Steps[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    Index2D step = Steps[int(direction)];
    return {from.x + step.x * steps, from.y + step.y * steps};
}
constexpr Direction Reflect(Direction direction) {
    using enum Direction;
    constexpr Direction Opposites[] = {Right, Left, Bottom, Top, BottomRight, BottomLeft, TopRight, TopLeft};
    return Opposites[int(direction)];
}
/// The four neighbours of a place: left, right, above and below.
constexpr std::array<Index2D, 4> Around(Index2D index) {
    using enum Direction;
    return {Move(index, Left), Move(index, Right), Move(index, Top), Move(index, Bottom)};
}

constexpr Direction ToDirection(TouchDirection direction) {
    using enum Direction;
    constexpr Direction Directions[] = {Top, Right, Bottom, Left};
    return Directions[int(direction)];
}
/// The swipe from a place to one of its four neighbours; any other is an error.
inline TouchDirection GetDirectionToIndex(Index2D from, Index2D to) {
    if (Distance(from, to) > 1) throw ArgumentError("Distance more then 1");
    if (from == to) throw ArgumentError("Arguments must be not same");
    if (from.x != to.x) return to.x < from.x ? TouchDirection::Left : TouchDirection::Right;
    return to.y < from.y ? TouchDirection::Top : TouchDirection::Bottom;
}
constexpr Direction ToDirection(ConveyorDirection direction) {
    using enum Direction;
    constexpr Direction Directions[] = {Right, Bottom, Left, Top};
    return Directions[int(direction)];
}
/// The side of a cell that a straight step crosses.
constexpr FenceDirection ToSide(Direction direction) {
    using enum FenceDirection;
    constexpr FenceDirection Sides[] = {Left, Right, Top, Bottom};
    return Sides[int(direction)];
}

inline bool HasFence(const CellEntity& cell, Direction side) {
    return cell.hasFence() && HasAll(cell.fence(), ToSide(side));
}
/// Whether a fence on either cell closes the way from one to its neighbour in the direction.
inline bool HasFenceBetween(const CellEntity& from, const CellEntity& to, Direction direction) {
    return HasFence(from, direction) || HasFence(to, Reflect(direction));
}

/// A set of places of the largest board.
class IndexSet {
public:
    IndexSet() = default;
    template <class Range>
    explicit IndexSet(const Range& indexes) {
        for (Index2D index : indexes) Add(index);
    }
    /// Tells whether the place is new. Places off the board are never in the set.
    bool Add(Index2D index) {
        if (!Inside(index) || _places[Place(index)]) return false;
        return _places[Place(index)] = true;
    }
    bool Contains(Index2D index) const { return Inside(index) && _places[Place(index)]; }

private:
    static constexpr int Side = 32;
    static bool Inside(Index2D index) { return unsigned(index.x) < Side && unsigned(index.y) < Side; }
    static size_t Place(Index2D index) { return size_t(index.x * Side + index.y); }
    std::bitset<Side * Side> _places;
};

/// The area in which changes at some places can have made matches: their bounding box with two more places to
/// the left and above and one to the right and below, cut to the board. There must be a place.
template <class Range, class ToIndex = std::identity>
Rectangle CreateMatchRectangle(const Range& places, int cols, int rows, ToIndex toIndex = {}) {
    Index2D from{cols, rows}, to{0, 0};
    for (const auto& place : places) {
        Index2D index = std::invoke(toIndex, place);
        from = {std::min(from.x, index.x), std::min(from.y, index.y)};
        to = {std::max(to.x, index.x), std::max(to.y, index.y)};
    }
    return Rectangle::Between(std::clamp(from.x - 2, 0, cols), std::clamp(from.y - 2, 0, rows),
                              std::clamp(to.x + 2, 0, cols), std::clamp(to.y + 2, 0, rows));
}

} // namespace Tallow::QuillEngine
