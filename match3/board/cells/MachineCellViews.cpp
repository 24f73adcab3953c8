/*
 * Turns machines to face their direction and closes the open ends of a belt. A direction first
 * becomes a step on the board, and the arrow or the belt is rotated by that step.
 */
#include "match3/board/cells/MachineCellViews.h"

#include "engine/rules/Geometry.h"
#include "match3/board/BoardGeometry.h"

namespace Tallow {

REGISTER_COMPONENT(BoxGeneratorCellView);
REGISTER_COMPONENT(ConveyorCellView);
REGISTER_COMPONENT(WaterGeneratorCellView);

void BoxGeneratorCellView::SetDirection(QuillEngine::Direction direction) {
    GameUtils::Rotate(*arrow.Value, GameFieldHelper::StepTo(direction));
}

void ConveyorCellView::SetDirection(QuillEngine::ConveyorDirection direction) {
    _direction = direction;
    GameUtils::Rotate(*bg.Value, GameFieldHelper::StepTo(ToDirection(direction)));
}

void ConveyorCellView::SetNeighbors(bool hasLeft, bool hasRight) {
    // With a left neighbour but no right one, only the exit shows.
    entrance->SetActive(!hasLeft);
    exit->SetActive(!hasRight);
}

} // namespace Tallow
