/*
 * Plays rig clips through one SkeletonPlayer, built on first use, whose running state decides
 * whether an idle may start or a clip has to wait.
 */
#include "match3/board/cells/FigureCellView.h"

namespace Tallow {

SkeletonPlayer& FigureCellView::Figure() {
    return _player ? *_player : _player.emplace(_skeletonAnimation.Value.Get());
}

void FigureCellView::Rest(const char* idle) {
    if (!Figure().IsRunning() && _skeletonAnimation->ClipName() != idle) Figure().Idle(idle, true);
}

Task<> FigureCellView::PlayAndRest(const char* clip, const char* idle) {
    co_await Figure().Play(clip);
    // Lifetime is tested first, as the view may have gone during the await.
    if (Lifetime().IsAlive() && !Figure().IsRunning()) Figure().Idle(idle, false); // else hit just now
}

Task<> FigureCellView::PlayNext(const char* clip) {
    if (Figure().IsRunning()) co_await Figure().WaitForRelease();
    co_await Figure().Play(clip);
}

} // namespace Tallow
