/*
 * Shows the fence child of each flagged side; children are found by enumerator name, so rename
 * both together.
 */
#include "match3/board/cells/FenceCellView.h"

namespace Tallow {

REGISTER_COMPONENT(FenceCellView);

void FenceCellView::SetDirection(QuillEngine::FenceDirection sides) {
    using enum QuillEngine::FenceDirection;
    for (auto side : {Top, Right, Bottom, Left})
        Object().Find(EnumName(side))->SetActive(HasAll(sides, side));
}

} // namespace Tallow
