/*
 * Shows friends as rows to tick, or a notice when the state isn't Default. OnShow switches between
 * the two, sets the texts, builds the rows and sizes the frame. The switch for all and the rows
 * are kept in step by OnToggleChanged and OnSelectedItemChanged, and the button hands the ticked
 * rows to OnChosen before it closes the window.
 */
#include "town/windows/friends/BaseFriendsWindowView.h"

#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

void BaseFriendsWindowView::OnAwake() {
    _button->AddListener(Bind(this, &BaseFriendsWindowView::OnButtonClicked));
}

void BaseFriendsWindowView::OnShow() {
    BaseWindowView::OnShow();
    _list->SetActive(viewData.State == FriendsWindowState::Default);
    _notice->Object().SetActive(viewData.State != FriendsWindowState::Default);
    LocalizeUiElements();
    DrawItems();
    // Counts _items, so it must follow DrawItems.
    FitToItems();
}

void BaseFriendsWindowView::LocalizeUiElements() {
    using enum FriendsWindowState;
    using LocalizationExtensions::Localize;
    const FriendsWindowState state = viewData.State;
    _headerText->SetValue(Localize(viewData.Keys.Header));
    _btnText->SetValue(Localize(state == Default ? viewData.Keys.Button : "ok_button_key"));
    _notice->SetValue(Localize(state == NoInternet ? "lives_no_internet"
                               : state == NoFb     ? "lives_no_fb"
                                                   : viewData.Keys.NoFriends));
}

void BaseFriendsWindowView::DrawItems() {
    for (const Handle<FriendItemView>& item : std::exchange(_items, {})) item->Object().Destroy();
    for (const FriendItemData& data : viewData.Items) {
        FriendItemView& item = _itemPrefab->Instantiate(*_itemsContainer);
        item.SetData(data, viewData.Keys.Description);
        // Raises no event, so the switch for all is brought in line once, after the last row.
        item.SetSelected(_startsSelected);
        item.OnSelectedChanged += Bind(this, &BaseFriendsWindowView::OnSelectedItemChanged);
        _items.emplace_back(&item);
    }
    _scroll->Stop();
    RectTransform::Of(**_itemsContainer).SetPosition({0, 0});
    OnSelectedItemChanged(_startsSelected);
}

/// The window is as high as what it holds; few rows leave room for a picture above them.
void BaseFriendsWindowView::FitToItems() {
    constexpr float RowHeight = 134, ListEdges = 34, TallestList = 610;
    constexpr float BannerHeight = 344, NoticeHeight = 180, RestOfFrame = 302;
    const bool hasBanner = _items.size() <= 2;
    // Two rows make 134 * 2 + 34 = 302 and three make 436; five would make 704 and are held at
    // 610.
    const float list = std::min(RowHeight * float(_items.size()) + ListEdges, TallestList);
    _banner->SetActive(hasBanner);
    _listFrame->SetHeight(list);
    // Without rows it is 302 + 344 + 180 = 826, with two 302 + 344 + 302 = 948, and with three,
    // which drop the banner, 302 + 436 = 738.
    _frame->SetHeight(RestOfFrame + (hasBanner ? BannerHeight : 0) + (_items.empty() ? NoticeHeight : list));
}

void BaseFriendsWindowView::OnToggleChanged(bool isOn) {
    for (const auto& item : _items) item->SetSelected(isOn);
}

/// The switch for all follows the rows, without their following it.
void BaseFriendsWindowView::OnSelectedItemChanged(bool) {
    // Ended before SetOn, whose change would otherwise reach OnToggleChanged: unticking one row of
    // three would turn the switch off and with it the other two rows.
    _toggling.End();
    _toggle->SetOn(std::ranges::all_of(_items, [](const auto& item) { return item->IsSelected(); }));
    _toggling = _toggle->Changed().Subscribe(Bind(this, &BaseFriendsWindowView::OnToggleChanged));
}

void BaseFriendsWindowView::OnButtonClicked() {
    if (!_isShown) return;
    FriendItems chosen;
    for (const auto& item : _items)
        if (item->IsSelected()) chosen.push_back(item->Data());
    // With nothing ticked, as when only the notice is shown, the window just closes.
    if (!chosen.empty()) viewData.OnChosen(std::move(chosen));
    HideClick_Handler();
}

} // namespace Tallow
