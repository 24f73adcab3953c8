/*
 * Draws one friend's row and turns its tick at a tap, telling the window afterwards.
 */
#include "town/windows/friends/FriendItemView.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(FriendItemView);

void FriendItemView::SetData(FriendItemData data, std::string_view descriptionKey) {
    _data = std::move(data);
    // Without a key the row keeps the text of its template.
    if (!descriptionKey.empty()) _description->SetValue(LocalizationExtensions::Localize(descriptionKey));
    // Read from _data, since the parameter has been moved from. Without a person the row gets the
    // text for an unknown sender and no portrait is requested.
    const std::optional<FriendsData>& person = _data.FriendsData;
    _name->SetValue(person ? person->FirstName + " " + person->LastName
                           : LocalizationExtensions::Localize("lives_unknown_sender"));
    if (person) ShowPortrait(**_picture, person->Uid, person->PictureUrl);
}

void FriendItemView::OnPointerClick(const PointerEvent&) {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>("friend_tick");
    SetSelected(!IsSelected());
    // Comes after the tick has turned, because the window's listener asks the rows themselves.
    OnSelectedChanged.Raise(IsSelected());
}

} // namespace Tallow
