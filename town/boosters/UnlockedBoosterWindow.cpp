/*
 * The model turns the package number into a sprite and a localized text, the view puts both on
 * screen with a sound when it shows, and the continue button hides the window.
 */
#include "town/boosters/UnlockedBoosterWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(UnlockedBoosterWindowView);

void UnlockedBoosterWindowView::OnAwake() {
    _continueButton->AddListener(Bind(this, &UnlockedBoosterWindowView::HideClick_Handler));
}

void UnlockedBoosterWindowView::OnShow() {
    BaseWindowView::OnShow();
    _image->SetSprite(viewData.Image);
    _contentText->SetValue(viewData.ContentText);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::UnlockBoosterWindow);
}

void UnlockedBoosterWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // Index 1 gives the sprite "booster1" and the text key "booster1_unlocked_window_content_key",
    // so both must exist for each package.
    const std::string name = Format("booster{0}", modelData.Index);
    viewData = {.Image = FindSprite(name),
                .ContentText = LocalizationExtensions::Localize(name + "_unlocked_window_content_key")};
}

} // namespace Tallow
