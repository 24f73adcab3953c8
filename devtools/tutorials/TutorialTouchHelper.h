#pragma once
#include "data/config/packs/TutorialsData.h"
#include "devtools/tutorials/TestContainers.h"

#include <span>

/// Touches the board for a test script, where a tutorial's step is active. The game must run under the flag
/// of the test runner. A touch stays in force until the touch control's `IsAutomatic` is taken back.
namespace Tallow::TutorialTouchHelper {

/// Swaps the first two cells; a single one is only touched.
void Touch(GameContainer& gameContainer, std::span<const CellIndex> activeCells, TouchPhase touchPhase);
/// Where a finger goes that begins at the second cell and ends at the first.
glm::vec2 GetPos(Index2D firstIndex, Index2D secondIndex);
Task<> DoubleClick(GameContainer& gameContainer, std::vector<CellIndex> activeCells);

} // namespace Tallow::TutorialTouchHelper

namespace Tallow {

namespace TutorialHelper = TutorialTouchHelper;

} // namespace Tallow

namespace Tallow::Match3TutorialTestHelper {

/// Whether the chip of the rarer colour among those cells lies beside two of another colour; or beside none,
/// when a special chip is there too.
bool CheckSameColors(GameContainer& gameContainer, const std::vector<CellIndex>& cells, SlotColor rareColor);

} // namespace Tallow::Match3TutorialTestHelper
