#pragma once
#include "platform/interface/ScrollArea.h"
#include "platform/scene/Template.h"
#include "town/windows/friends/FriendItemView.h"
#include "ui/windows/BaseWindowView.h"

namespace Tallow {

enum class FriendsWindowState { Default, NoInternet, NoFb, NoFriends };

struct FriendsWindowViewData {
    FriendsWindowState State = FriendsWindowState::Default;
    FriendItems Items;
    /// The keys of its texts; that of the rows' description may be empty.
    struct Words {
        std::string Header, Button, NoFriends, Description;
    } Keys;
    /// With the ticked rows, if there are any.
    Delegate<void(FriendItems)> OnChosen;
};

/// A list of friends to tick, or a message why there is none. Its one button always closes it.
class BaseFriendsWindowView : public BaseWindowViewWithData<FriendsWindowViewData> {
public:
    glm::vec3 ButtonPosition() const { return _button->Object().Position(); }

private:
    void OnAwake() override;
    void OnShow() override;
    void LocalizeUiElements();
    void DrawItems();
    void FitToItems();
    void OnToggleChanged(bool isOn);
    void OnSelectedItemChanged(bool);
    void OnButtonClicked();

    Field<Handle<SceneObject>> _list{this, "List"}, _itemsContainer{this, "Rows"}, _banner{this, "Banner"};
    Field<Handle<RectTransform>> _frame{this, "Frame"}, _listFrame{this, "ListFrame"};
    Field<Handle<ScrollArea>> _scroll{this, "Scroll"};
    Field<TemplateOf<FriendItemView>> _itemPrefab{this, "Row"};
    Field<bool> _startsSelected{this, "StartsSelected"};
    Field<Handle<Toggle>> _toggle{this, "SelectAll"};
    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<Text>> _headerText{this, "Header"}, _btnText{this, "ButtonText"}, _notice{this, "Notice"};
    std::vector<Handle<FriendItemView>> _items;
    Subscription _toggling;
};

} // namespace Tallow
