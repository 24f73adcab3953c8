/*
 * Puts a gift on its award screen and grants it when the player takes it. ShowAsync turns each
 * award item into view data and hands the screen a shared pointer to the award, and the screen
 * later calls Give. Both kinds of gift end in Grant.
 */
#include "town/awards/MapAwards.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/awards/items/ItemsAwardView.h"
#include "town/awards/screens/CookingEventAwardsScreenView.h"
#include "town/awards/screens/NewDayAwardScreenView.h"

namespace Tallow {

static ItemAwardViewData ViewOfAwardItem(const AwardItemData& item) {
    return ItemAwardViewData::Of(item.AwardType, item.Id, item.Count, item.Duration, item.IsInfinity);
}

Task<> NewDayMapAward::ShowAsync() {
    // Screens is used below, so the dependencies have to be filled in first.
    DIContainerShell::BuildUp(*this);
    ItemsAwardViewData view;
    for (const AwardItemData& item : _data.Awards) {
        // Its gold is granted after the flight, so the counter has nothing to count up to.
        ItemAwardViewData& shown = view.Items.emplace_back(ViewOfAwardItem(item));
        // Of has no icon for these two kinds, and the cell would switch its image off.
        if (item.AwardType == ContentType::Lives || item.AwardType == ContentType::BonusObject)
            shown.Icon = SpriteAtlasesContainer::Instance()->GetUiSprite("money_bonus");
    }
    auto& screen = Screens->Build<NewDayAwardScreenView>();
    screen.SetAwardItemsView<ItemsAwardView>(view, shared_from_this());
    return screen.ShowAsync();
}

void NewDayMapAward::Give() {
    // Guarded apart from the grant, so that a failure here does not cost the player the gift.
    Guarded("Telling of a day's end", [this] { Analytics->LogDayCompleteEvent(_data, true); });
    Grant();
}

void NewDayMapAward::Grant() {
    Guarded("Granting an award", [this] { ContentHelper->PickUpAward(_data, _source); });
    if (_data.Callback) _data.Callback();
}

Task<> EventAward::ShowAsync() {
    DIContainerShell::BuildUp(*this);
    ItemsAwardViewData view;
    // The flag sends gold through FlyCoins; in the day's gift it stays false, and gold flies as
    // one icon.
    for (const AwardItemData& item : _data.Awards)
        view.Items.emplace_back(ViewOfAwardItem(item)).FliesAsCoins = item.AwardType == ContentType::Gold;
    auto& screen = Screens->Build<CookingEventAwardsScreenView>();
    screen.SetAwardItemsView<EventItemsAwardView>(view, shared_from_this());
    return screen.ShowAsync();
}

} // namespace Tallow
