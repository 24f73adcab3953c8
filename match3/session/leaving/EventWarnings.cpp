/*
 * Shows a note about what leaving would cost. Warn sets the order, and the subclasses supply the
 * test and the content. Its true tells the caller to stop and let the note be read; on the next
 * call the object is active, so it returns false and the caller can go on.
 */
#include "match3/session/leaving/EventWarnings.h"

#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/EventPictures.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(WinnersEventConfirmLoseMedalView);
REGISTER_METHOD(WinnersEventConfirmLoseMedalView, PlayConfirmLoseLevelSound);
REGISTER_COMPONENT(ConfirmLoseBooster);

bool BaseLeaveWarning::Warn() {
    // Comes first because IsAtStake and Fill read the dependencies.
    DIContainerShell::BuildUp(*this);
    if (Object().IsActive() || !IsAtStake()) return false;
    Fill();
    Object().SetActive(true);
    return true;
}

bool WinnersEventConfirmLoseMedalView::IsAtStake() const {
    if (!Stats->MovesSpent) return false; // this try isn't counted yet
    const int attempts = Progression->GetLastLevelAttempts();
    return Progression->Scope() == GameScope::Simple && WinnersEvent->IsEventStarted() && attempts >= 1 &&
           attempts <= EventPictures::CommonMedal;
}

void WinnersEventConfirmLoseMedalView::Fill() {
    // Attempts count from 1, medals from 0: attempt 2 shows Medal(1) as the one at stake and
    // Medal(2) as the next. The upper bound in IsAtStake keeps the next one within CommonMedal.
    int attempt = Progression->GetLastLevelAttempts() - 1;
    description->SetValue(
        LocalizationExtensions::Localize(Format("winners_event_lose_attempt_{0}", attempt)));
    rightMedal->SetSprite(EventPictures::Medal(attempt));
    leftMedal->SetSprite(EventPictures::Medal(attempt + 1));
}

void WinnersEventConfirmLoseMedalView::PlayConfirmLoseLevelSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::EvGoldAttentionBubble);
}

void ConfirmLoseBooster::Fill() {
    // Without a current type the image keeps the sprite it has.
    if (auto chip = BoosterEvent->CurrentBoosterType()) image->SetSprite(EventPictures::Chip(*chip));
    count->SetValue(std::to_string(BoosterEvent->TempCount()));
}

} // namespace Tallow
