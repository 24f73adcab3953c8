#pragma once
#include "platform/interface/PointerEvents.h"
#include "platform/interface/Text.h"
#include "town/friends/BaseIconItemView.h"
#include "town/friends/LivesExchange.h"

namespace Tallow {

/// A friend in the ask or the send window; a tap anywhere on the row turns its tick.
class FriendItemView : public BaseIconItemView, public IClickHandler {
public:
    /// Only for the player's taps.
    Event<bool> OnSelectedChanged;

    void SetData(FriendItemData data, std::string_view descriptionKey);
    const FriendItemData& Data() const { return _data; }
    bool IsSelected() const { return _tick->IsActive(); }
    void SetSelected(bool isSelected) { _tick->SetActive(isSelected); }

    void OnPointerClick(const PointerEvent&) override;

private:
    Field<Handle<Text>> _name{this, "Name"}, _description{this, "Description"};
    Field<Handle<Image>> _picture{this, "Picture"};
    Field<Handle<SceneObject>> _tick{this, "Tick"};
    FriendItemData _data;
};

} // namespace Tallow
