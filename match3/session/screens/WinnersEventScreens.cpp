/*
 * Shows the medal of the winners' event before a level and after a win. The start panel decides by
 * itself whether to appear, while the finish screen needs SetImageAndValue before RunAwaitable.
 * That call stores _medal, which chooses the shine, the clip and later the fanfare, when the clip
 * calls PlayMedalSound.
 */
#include "match3/session/screens/WinnersEventScreens.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/EventPictures.h"
#include "platform/core/Waits.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(Match3WinnersEventStartPanel);
REGISTER_COMPONENT(Match3WinnersEventFinishScreenView);
REGISTER_METHOD(Match3WinnersEventFinishScreenView, PlayMedalSound);

void Match3WinnersEventStartPanel::Show() {
    DIContainerShell::BuildUp(*this);
    if (Progression->Scope() == GameScope::CookingEvent || !WinnersEvent->IsEventStarted()) return;
    int attempts = Progression->GetLastLevelAttempts();
    // Fewer lost tries mean a better medal, and from CommonMedal on the panel stays hidden.
    if (attempts >= EventPictures::CommonMedal) return;
    medalImage->SetSprite(EventPictures::Medal(attempts));
    description->SetValue(
        LocalizationExtensions::Localize(Format("winners_event_win_attempt_{0}", attempts)));
    animator->Play("Show");
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::EvGoldNameplateCommon);
}

void Match3WinnersEventFinishScreenView::SetImageAndValue(int levelAttempt) {
    // Kept within 0 and CommonMedal because it is used as an index: -1 becomes 0, and a count
    // above CommonMedal counts as common. Both lists need an entry for each number in that range,
    // since at() throws past the end.
    _medal = size_t(std::clamp(levelAttempt, 0, EventPictures::CommonMedal));
    medalValue->SetValue(std::to_string(WinnersEvent->GetMedalValue(levelAttempt)));
    medalImage->SetSprite(EventPictures::Medal(levelAttempt));
    medalImage->OwnMaterial().SetColor("_ColorMask", medalsShine->at(_medal));
    // The clip named for gold is only a slot; the clip of the medal in hand takes its place.
    animator->SetClip("MedalGoldShow", animationClips->at(_medal));
}

// Returns after "Hide" but doesn't destroy the object, unlike Match3StartScreen.
Task<> Match3WinnersEventFinishScreenView::RunAwaitable() {
    Completion<> tap;
    // Listening begins before Show(), so a tap during the opening animation counts as well.
    closeTapEventManager->AddListener(Delegate<void()>([tap] { tap.Set(); }));
    co_await FirstOf(Show(), AsTask(tap));
    closeTapEventManager->ClearListeners();
    co_await EngineExtensions::PlayAwaitable(animator.Value.Get(), "Hide");
}

Task<> Match3WinnersEventFinishScreenView::Show() {
    constexpr double SecondsToAdmire = 3;
    co_await EngineExtensions::PlayAwaitable(animator.Value.Get(), "Show");
    co_await Seconds(SecondsToAdmire);
}

void Match3WinnersEventFinishScreenView::PlayMedalSound() {
    using namespace AudioClipNames;
    // In the same order as medalsShine and animationClips, since _medal indexes all three.
    constexpr const char* Fanfares[] = {EvGoldGetMedalGold, EvGoldGetMedalSilver, EvGoldGetMedalBronze,
                                        EvGoldGetMedalCommon};
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(Fanfares[_medal]);
}

} // namespace Tallow
