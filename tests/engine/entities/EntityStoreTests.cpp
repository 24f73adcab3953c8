#include "engine/entities/Contexts.h"
#include "engine/entities/Systems.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

std::vector<int> Numbers(const auto& entities) {
    std::vector<int> numbers;
    for (auto* entity : entities) numbers.push_back(entity->creationIndex());
    return numbers;
}
using Order = std::vector<int>;

TEST(EntityStore, FindsWhatStandsAtAPlaceInTheOrderItCame) {
    Contexts contexts;
    auto &first = contexts.slot.CreateEntity(), &second = contexts.slot.CreateEntity();
    second.AddPosition({3, 4});
    first.AddPosition({3, 4});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), (Order{1, 0}));

    second.ReplacePosition({3, -1});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), Order{0});
    EXPECT_EQ(contexts.slot.GetEntitiesWithPosition({3, -1}).First(), &second);
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition(Index2D::None).IsEmpty());

    first.Destroy();
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition({3, 4}).IsEmpty());
}

TEST(EntityStore, UniqueComponents) {
    Contexts contexts;
    auto& game = contexts.game;
    auto& board = game.SetGameBoard({12, 9});
    board.AddMatchCounter(0);
    EXPECT_EQ(game.matchCounterEntity(), &board);
    try {
        game.SetGameBoard({1, 1});
        FAIL();
    } catch (const Exception& error) {
        EXPECT_EQ(error.Message(), "Could not set GameBoard!\nGame already has an entity with GameBoardComponent!\n"
                                   "You should check if the context already has a gameBoardEntity before setting it or "
                                   "use context.ReplaceGameBoard().");
    }
    EXPECT_EQ(game.gameBoard().cols, 12);
    EXPECT_EQ(game.Count(), 1);
    EXPECT_THROW(game.CreateEntity().AddGameBoard({}), Exception);

    game.ReplaceMoves(20);
    EXPECT_EQ(game.moves(), 20);
    game.RemoveGameBoard();
    EXPECT_FALSE(game.hasMatchCounter());
    EXPECT_THROW(game.gameBoard(), Exception);

    game.SetFilling(true);
    EXPECT_TRUE(game.isFilling());
    game.SetFilling(false);
    EXPECT_FALSE(game.fillingEntity());
}

} // namespace
} // namespace Tallow::QuillEngine
