#pragma once
#include "platform/interface/ScrollArea.h"
#include "town/achievements/list/AchievementViewsController.h"

namespace Tallow {

/// The achievements of the home window.
class AchievementList : public Component, public IDependent {
public:
    /// Refreshes the rows and scrolls to that achievement; with -1 to the newest award, if there is one.
    void Show(int achievementId);
    /// Whether it has scrolled to one.
    bool IsFocused() const { return _itemsPropsIndex != -1; }
    /// The player leaves without claiming: the new stages are no news any more, and stay claimable.
    void ClearAwardValues();

private:
    Task<> ScrollTo(AchievementItemsViewProps props);

    Field<Handle<ScrollArea>> _scrollArea{this, "ScrollArea"};
    Dependency<AchievementViewsController> ViewsController{this};
    Dependency<AchievementsAwardController> Awards{this};
    Dependency<UnwatchedAchievementsContainer> Unwatched{this};
    int _itemsPropsIndex = -1;
};

} // namespace Tallow
