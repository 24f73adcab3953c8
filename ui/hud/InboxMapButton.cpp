/*
 * Shows or hides the inbox button at the start and at each update of the friends' lives, and sends
 * its press to OnLivesPlusClick.
 */
#include "ui/hud/InboxMapButton.h"

#include "framework/container/DIContainerShell.h"
#include "platform/scene/SceneObject.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

REGISTER_COMPONENT(InboxMapButton);

void InboxMapButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Object().Get<CustomButton>()->AddListener([this] { Resources->OnLivesPlusClick(); });
    FriendsLives->OnDataUpdate += Bind(this, &InboxMapButton::UpdateState);
}

void InboxMapButton::UpdateState() {
    const auto& lives = FriendsLives->LifeData();
    const bool isAsked = lives && lives->requests && !lives->requests->incoming.empty();
    const bool hasGifts = lives && lives->inbox && !lives->inbox->list.empty();
    // A gift counts only below the maximum of lives; a request shows the button even with full
    // lives.
    Object().SetActive(isAsked || (hasGifts && !Profile->IsMaxLives()));
}

} // namespace Tallow
