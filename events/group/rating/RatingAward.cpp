/*
 * Turns a final place into an award, gives it and shows it. Of looks the place up and builds the
 * content, Give adds this to the player's goods, and ShowAsync only displays it, so that giving
 * and showing can be left to separate objects. The screen then waits for the box, lets the player
 * open it and fades out.
 */
#include "events/group/rating/RatingAward.h"

#include "data/IDataSynchronizationService.h"
#include "data/economy/GameContentService.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "town/awards/items/ItemsAwardView.h"
#include "ui/awards/AwardScreenViewFactory.h"
#include "ui/hud/HUDControllers.h"

namespace Tallow {

REGISTER_COMPONENT(RatingAwardScreenView);

static ContentType ContentTypeNamed(const std::string& name) {
    // Upper and lower case don't matter. The search goes through the values from 0 to
    // InfinityLives, so a type declared with a higher value would end in the error below.
    for (int type = 0; type <= int(ContentType::InfinityLives); ++type)
        if (ToLower(EnumName(ContentType(type))) == ToLower(name)) return ContentType(type);
    throw ArgumentError("An award has the unknown type " + name);
}

// An unknown pedestal or award gives no data, and the callers then skip the giving or the screen.
// An item of an unknown type throws instead.
std::optional<RatingAwardData> RatingAwardData::Of(const GroupEventRules& rules, int pedestalId, int place) {
    Log().Info(Format("GetAward {0}", place));
    const auto* rows = rules.pedestal.TryGet(pedestalId);
    if (!rows) return {};
    Log().Info("pedestalData " + ToJson(*rows));
    // Both ends of a row belong to it. With rows for 1 to 1 and 2 to 5, place 5 finds the second;
    // place 6 finds none and falls back to award 0.
    const auto row = std::ranges::find_if(
        *rows, [&](const PedestalEventData& row) { return row.placeFrom <= place && place <= row.placeTo; });
    const AwardsEventData* award = rules.awards.TryGet(row == rows->end() ? 0 : row->awardId);
    if (!award) return {};

    RatingAwardData data{.Place = place};
    for (const BoosterEventAward& item : award->items)
        data.Items.push_back({.Type = ContentTypeNamed(item.type), .Count = item.count, .Id = item.id});
    return data;
}

// Nothing here remembers an earlier call, so each one adds the content again. The synchronization
// starts after the last item, to include them all.
void RatingAward::Give() {
    Container& container = DIContainerShell::Container();
    for (const PackageContent& item : _content.Items)
        container.Resolve<IGameContentService>()->AddContentWithSource(item, "event_reward");
    container.Resolve<IDataSynchronizationService>()->StartSynchronization();
}

Task<> RatingAward::ShowAsync() {
    ItemsAwardViewData view;
    for (const PackageContent& item : _content.Items) {
        // Types other than these two borrow the picture of gold. FliesAsCoins goes by the real
        // type, so what only looks like gold doesn't fly like it.
        const bool hasOwnPicture =
            item.Type == ContentType::Booster || item.Type == ContentType::InfinityLives;
        ItemAwardViewData& shown = view.Items.emplace_back(
            ItemAwardViewData::Of(hasOwnPicture ? item.Type : ContentType::Gold, item.Id, item.Count,
                                  item.Duration, item.Duration > 0));
        shown.FliesAsCoins = item.Type == ContentType::Gold;
    }
    auto& screen =
        DIContainerShell::Container().Resolve<AwardScreenViewFactory>()->Build<RatingAwardScreenView>();
    screen.SetPlace(_content.Place);
    screen.SetAwardItemsView<ItemsAwardView>(view, nullptr);
    screen.SetAwardBoxView(_boxView);
    return screen.ShowAsync();
}

static void TellHudOfRatingAward(bool isShown) {
    if (auto* hud = DIContainerShell::GetControllerByBaseType<HUDController>()) hud->SetScreenShown(isShown);
}

void RatingAwardScreenView::SetPlace(int place) {
    placeText->SetValue(Format(LocalizationExtensions::Localize("rating_final_place"), place));
}

Task<> RatingAwardScreenView::ShowingAwaitable() {
    // Undone in OnHidden; the two calls belong together.
    TellHudOfRatingAward(true);
    Object().SetActive(true);
    co_await RealMilliseconds(900); // the box's flight
    LightStage();
    // The box moves to its stand only after the flight, and taps are accepted last, so that he
    // can't open it in the air. Without a box, the rest goes on.
    if (_boxView) {
        _boxView->Object().SetParent(*_boxStand);
        _boxView->PlayIdle();
    }
    OpenOnTap();
    AskForTap();
}

Task<> RatingAwardScreenView::OpenBoxAwaitable() {
    StartSalutes();
    if (_boxView) co_await _boxView->OpenBox();
}

Task<> RatingAwardScreenView::HidingAwaitable() {
    DimStage();
    // The fade runs beside the steps below. It is awaited last, so the hiding ends only when both
    // the items and the backdrop are done.
    const Tween fade = FadeBackdrop(0.8f);
    co_await Seconds(0.5);
    co_await _awardView->DisposeAwaitable();
    co_await fade.Over();
}

void RatingAwardScreenView::OnHidden() {
    TellHudOfRatingAward(false);
    ItemsAwardScreenView::OnHidden();
}

} // namespace Tallow
