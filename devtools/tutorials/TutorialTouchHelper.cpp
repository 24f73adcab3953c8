/*
 * Feeds made-up touches to the level's touch control and judges where a chip stands among a
 * tutorial's cells. A double click is two touches in a row, built by the same routine as a swap,
 * with the direction worked out from the two cell indices. The colour check first gathers the
 * chips of the given cells, then settles which colour is the rarer, and only then looks at that
 * chip's neighbours.
 */
#include "devtools/tutorials/TutorialTouchHelper.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/slots/SlotViews.h"
#include "platform/core/Waits.h"

namespace Tallow {

void TutorialTouchHelper::Touch(GameContainer& gameContainer, std::span<const CellIndex> activeCells,
                                TouchPhase touchPhase) {
    // The comparison serves as an index: 0 for a single cell, 1 for more. With one cell both
    // indices are equal and the way is zero. The list must not be empty.
    const Index2D first = activeCells[0], second = activeCells[activeCells.size() > 1];
    const glm::vec2 start(GameFieldHelper::IndexToWorld(first)), way = GetPos(first, second);
    const TouchInfo touch{.Position = start + way,
                          .Phase = touchPhase,
                          .FingerId = -1,
                          .DeltaPosition = way,
                          .StartPosition = start};
    gameContainer.GameController->BaseTouchControl().SetLastTouchInfo(touch, second);
}

// Gives a direction of length one, however far apart the cells are, and a difference in x wins
// over one in y. From {2,3} and {3,3} comes {-1,0}; from {2,3} and {2,4} comes {0,1}.
glm::vec2 TutorialTouchHelper::GetPos(Index2D firstIndex, Index2D secondIndex) {
    if (secondIndex.x < firstIndex.x) return {1, 0};
    if (firstIndex.x < secondIndex.x) return {-1, 0};
    if (firstIndex.y < secondIndex.y) return {0, 1}; // rows count downwards
    if (secondIndex.y < firstIndex.y) return {0, -1};
    return {0, 0};
}

Task<> TutorialTouchHelper::DoubleClick(GameContainer& gameContainer, std::vector<CellIndex> activeCells) {
    InputContainer::WithDoubleClick = true;
    Touch(gameContainer, activeCells, TouchPhase::Began);
    co_await Seconds(0.1);
    Touch(gameContainer, activeCells, TouchPhase::Stationary);
    co_await Seconds(0.2);
    gameContainer.GameController->BaseTouchControl().IsAutomatic = false;
}

namespace {

/// The coloured chips among the cells, counted as one of two colours.
struct ColoredChips {
    OrderedMap<Index2D, SlotColor> Colors; // by place
    bool HasCross = false;
    SlotColor Rare{}, Other{};
    int RareCount = 0, OtherCount = 0;

    // Other equal to Rare means that no second colour was met yet, so the first different chip
    // sets it. A third colour is kept in the map but not counted.
    void Add(Index2D place, SlotColor color) {
        Colors[place] = color;
        if (color == Rare) {
            ++RareCount;
            return;
        }
        if (Other == Rare) Other = color;
        OtherCount += color == Other;
    }
};

} // namespace

bool Match3TutorialTestHelper::CheckSameColors(GameContainer& gameContainer,
                                               const std::vector<CellIndex>& cells, SlotColor rareColor) {
    ColoredChips chips{.Rare = rareColor, .Other = rareColor};
    auto& views = gameContainer.GameController->GameField().SlotViews();
    for (Index2D cell : cells) {
        ISlotView* view = views.GetItem(cell).Get();
        chips.HasCross |= dynamic_cast<CrossSlotView*>(view) != nullptr;
        if (auto* colored = dynamic_cast<BaseColoredSlotView*>(view)) chips.Add(cell, colored->Color());
    }
    // On a tie the second colour is taken as the rarer. With two reds asked for and one blue
    // present, blue is sought; with one red and two blues, red.
    const SlotColor rare = chips.RareCount >= chips.OtherCount ? chips.Other : rareColor;
    const auto found =
        std::ranges::find_if(chips.Colors, [&](const auto& chip) { return chip.second == rare; });
    const Index2D place = found == chips.Colors.end() ? Index2D::Zero : found->first;

    int different = 0;
    for (auto [x, y] : {std::pair(-1, 0), {0, -1}, {1, 0}, {0, 1}})
        if (const SlotColor* color = chips.Colors.TryGet({place.x + x, place.y + y}))
            different += *color != rare;
    // Neighbours outside the given cells aren't in the map and count for nothing. A red chip
    // between two blue ones gives 2 and passes; a single blue neighbour fails, with or without a
    // cross.
    return different > 1 || (chips.HasCross && different == 0);
}

} // namespace Tallow
