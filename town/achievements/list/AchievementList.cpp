/*
 * Builds the rows on the first Show, refreshes them on each one, and scrolls to the wanted row
 * before new stars may light up. Without a matching row the index stays -1, so it neither scrolls
 * nor lights a star.
 */
#include "town/achievements/list/AchievementList.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "ui/awards/AwardEvents.h"

namespace Tallow {

REGISTER_COMPONENT(AchievementList);

void AchievementList::Show(int achievementId) {
    if (!ViewsController) {
        DIContainerShell::BuildUp(*this);
        ViewsController->Init(_scrollArea->Content()->Object());
    }
    const AchievementItemsViewProps props = ViewsController->Update(
        achievementId == -1 ? Awards->GetLastAchievementIdAvailableAward() : achievementId);
    _itemsPropsIndex = props.Index;
    StopRoutines();
    if (IsFocused()) Tasks().Run(ScrollTo(props));
}

Task<> AchievementList::ScrollTo(AchievementItemsViewProps props) {
    constexpr float Duration = 1;
    co_await NextFrame(); // the layout has settled
    const float hidden =
        props.Height * float(props.TotalCount) - RectTransform::Of(_scrollArea->Object()).Size().y;
    if (hidden > 0) {
        // 1 is the top and 0 the bottom. Ten rows of 100 in a view of 400 hide 600: index 3 gives
        // 1 - 300 / 600 = 0.5, and index 8 is capped at 0, the very end.
        const float target = 1 - std::min(props.Height * float(props.Index) / hidden, 1.f);
        const float start = _scrollArea->ScrollPosition().y;
        _scrollArea->Stop();
        Tween::KillAll(*this);
        Tween scroll = Tween::Value(start, target, std::abs(target - start) < 0.01f ? 0 : Duration,
                                    [this](float y) { _scrollArea->SetScrollPosition({0, y}); });
        co_await scroll.SetEase(Ease::OutQuart).SetTarget(*this).Over();
    }
    ViewsController->OnFocusedOnProgressedItem();
}

void AchievementList::ClearAwardValues() {
    Unwatched->UnwatchedCurrentSessionAchievements.clear();
    EventsBus::Publish(AwardCallNextEvent{});
}

} // namespace Tallow
