#pragma once
#include "match3/board/SkeletonPlayer.h"
#include "match3/board/cells/BaseCellView.h"

namespace Tallow {

/// The base of layers that a rig shows.
class FigureCellView : public BaseCellView {
protected:
    SkeletonPlayer& Figure();
    void ShowFigure(bool isShown) { _skeletonAnimation->Object().SetActive(isShown); }
    /// Loops a clip, out of step with its neighbours, unless that or another one is at play.
    void Rest(const char* idle);
    /// Plays a clip, and rests afterwards.
    void Act(const char* clip, const char* idle) { Tasks().Run(PlayAndRest(clip, idle)); }
    /// Plays a clip as soon as the running one has ended.
    Task<> PlayNext(const char* clip);

private:
    Task<> PlayAndRest(const char* clip, const char* idle);

    Field<Handle<Skeleton>> _skeletonAnimation{this, "Figure"};
    std::optional<SkeletonPlayer> _player;
};

} // namespace Tallow
