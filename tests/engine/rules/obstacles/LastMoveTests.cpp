/*
 * Plays levels that have a single move and checks that the game is won when this move brings the
 * last that was missing.
 */
#include "tests/engine/rules/Game.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

TEST(LastMove, HoneyThatItsBlastFreesWinsThoughNothingFalls) {
    Game game(R"(
        MoveLimit 1
        BuildingType None
        Colours Red Blue Green
        CollectHoney Honey 1
        cells
          h
        where
          h  Honey BottomRight / Wax 1
        chips
          Petard
    )");
    // The petard is the only chip and the level has no entry, so no fall follows the blast.
    game.DoubleTap({0, 0});
    EXPECT_EQ(game.Result(), GameResult::Win);
}

TEST(LastMove, AGoalOfNothingIsReachedWithTheFirstCollectionOfItsKind) {
    Game game(R"(
        MoveLimit 1
        BuildingType None
        Colours Red Blue Green
        CollectColor Red 3
        CollectColor Green 0
        cells
          . . . .
        chips
          R R B R
    )");
    // The row becomes R R R B: three reds are collected and no green.
    game.Swipe({3, 0}, {2, 0});
    EXPECT_EQ(game.Result(), GameResult::Win);
}

} // namespace
} // namespace Tallow::QuillEngine
