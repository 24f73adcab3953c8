/*
 * Plays the girl's animations, picks the road's sprites from its neighbours and sends off the
 * tree's apples. The girl's _state holds what she was told last, so that putting down the sack can
 * tell whether she is still meant to go idle.
 */
#include "match3/board/cells/AppleCellViews.h"

namespace Tallow {

REGISTER_COMPONENT(AppleGirlCellView);
REGISTER_COMPONENT(AppleRoadCellView);
REGISTER_COMPONENT(AppleTreeCellView);

void AppleGirlCellView::OnCreated() {
    FigureCellView::OnCreated();
    Idle();
}

void AppleGirlCellView::Idle() {
    _state = AppleGirlStateTypes::Idle;
    Figure().Idle("01_sack_idle", false);
}

Task<> AppleGirlCellView::StartMoving() {
    if (_state == AppleGirlStateTypes::Walking) co_return;
    _state = AppleGirlStateTypes::SackIn;
    co_await Figure().Play("02_sack_in");
    _state = AppleGirlStateTypes::Walking;
    Figure().Idle("03_walking", false);
}

Task<> AppleGirlCellView::PutSackDown() {
    _state = AppleGirlStateTypes::SackOut;
    co_await Figure().Play("04_sack_out");
    // StartMoving() or Hit() may have taken over during the wait; going idle then would overwrite
    // their state.
    if (_state == AppleGirlStateTypes::SackOut) Idle();
}

Task<> AppleGirlCellView::Hit() {
    _state = AppleGirlStateTypes::Hit;
    co_await Figure().Play("05_obstacle");
    Idle();
}

void AppleGirlCellView::Face(bool isLeft) {
    SceneObject& figure = Figure().SkeletonAnimation()->Object();
    // Taking the absolute size first makes the result independent of earlier calls: from x = -2,
    // Face(false) gives 2 and Face(true) gives -2.
    glm::vec3 size = glm::abs(figure.LocalScale());
    figure.SetLocalScale({isLeft ? -size.x : size.x, size.y, size.z});
}

void AppleRoadCellView::SetNeighbors(bool hasTop, bool hasRight, bool hasBottom, bool hasLeft) {
    auto show = [this](const Piece& piece, bool isMirrored) {
        renderer->SetSprite(*piece);
        renderer->SetFlipX(isMirrored);
    };
    // Flipping stands in for the missing right or left sprites: a piece with only a left neighbour
    // is endLeft flipped, and one with bottom and right neighbours is cornerTopRight flipped.
    if (!hasTop && !hasBottom)
        show(hasLeft && hasRight ? horizontal : endLeft, !hasRight);
    else if (!hasLeft && !hasRight)
        show(hasTop && hasBottom ? vertical : hasTop ? endBottom : endTop, false);
    else
        show(hasBottom ? cornerTopRight : cornerBottomRight, !hasLeft);
}

void AppleTreeCellView::Win(QuillEngine::Index2D appleGirlIndex, QuillEngine::Index2D appleTreeIndex) {
    renderer->SetSprite(*off);
    if (appleGirlIndex.x == appleTreeIndex.x)
        PlayState(appleGirlIndex.y < appleTreeIndex.y ? "ApplesFlyTop" : "ApplesFlyBottom");
    else
        PlayState(appleGirlIndex.x < appleTreeIndex.x ? "ApplesFlyLeft" : "ApplesFlyRight");
}

} // namespace Tallow
