/*
 * Pins down the orders, bounds and refusals of three small building blocks with hand-made values:
 * a grid, places grouped by side, and the direction from one place to another. The tests share
 * nothing and need no level or engine.
 */
#include "engine/model/Matrix2D.h"
#include "engine/model/Records.h"
#include "engine/rules/Geometry.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

TEST(Matrix2D, IsWalkedByColumnsOrByRows) {
    // Three columns of two rows, filled column by column as ab, cd, ef. Read by rows that is ace,
    // then bdf.
    Matrix2D<char> matrix(3, 2);
    char letter = 'a';
    for (int x = 0; x < 3; ++x)
        for (char& item : matrix.GetColumn(x)) item = letter++;
    std::string columns, rows, part;
    matrix.ForEach([&](int, int, char item) { columns += item; });
    for (char item : matrix) rows += item;
    // Both ends of each range count: x from 1 to 2 at y 0 gives c and e.
    matrix.For(1, 2, 0, 0, [&](char item) { part += item; });
    EXPECT_EQ(columns, "abcdef");
    EXPECT_EQ(rows, "acebdf");
    EXPECT_EQ(part, "ce");
    for (Index2D outside : {Index2D{-1, 0}, Index2D{3, 0}, Index2D{0, 2}, Index2D::None})
        EXPECT_EQ(matrix.GetItem(outside), 0);
}

TEST(DirectionGroupIndexes, ListsEachPlaceOnceInTheOrderOfTheSides) {
    DirectionGroupIndexes groups;
    groups.Add(FenceDirection::Right, {1, 0});
    groups.Add(FenceDirection::Left, {2, 0});
    groups.Add(FenceDirection::Left, {2, 0});
    groups.Add(FenceDirection::Top, {3, 0});
    groups.Add(FenceDirection::Bottom, {1, 0});
    EXPECT_THROW(groups.Add(FenceDirection::All, {}), ArgumentError);
    EXPECT_EQ(groups.GetAllIndexes(), (std::vector<Index2D>{{1, 0}, {3, 0}, {2, 0}}));
    // Place {1, 0} was added under two sides and has to go from both.
    groups.Skip({{1, 0}, {2, 0}});
    EXPECT_EQ(groups.GetAllIndexes(), (std::vector<Index2D>{{3, 0}}));
}

TEST(Geometry, OnlyANeighbourLiesInADirection) {
    EXPECT_EQ(GetDirectionToIndex({2, 3}, {2, 2}), TouchDirection::Top);
    EXPECT_EQ(GetDirectionToIndex({2, 3}, {1, 3}), TouchDirection::Left);
    // A diagonal step, two steps down and the place itself.
    for (Index2D other : {Index2D{3, 4}, Index2D{2, 5}, Index2D{2, 3}})
        EXPECT_THROW(GetDirectionToIndex({2, 3}, other), ArgumentError) << other.ToString();
}

} // namespace
} // namespace Tallow::QuillEngine
