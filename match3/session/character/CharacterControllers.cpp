/*
 * Dresses the character of a level by scope and level type, and drives the lives bubble above her
 * from bus events. Requests reach the controller, which drops repeats, places the bubble and
 * passes it the lives. The bubble animates itself and switches off once its hide clip has run.
 */
#include "match3/session/character/CharacterControllers.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/AnimatorNames.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(CharacterBubble);

void Match3CharacterController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    const int type = int(M3GameDetails->LevelType());
    switch (const GameScope scope = Match3Progression->Scope()) {
    // Level type 2 gives "02" and "2".
    case GameScope::Simple: return Dress(scope, Format("{0:00}", type), std::to_string(type));
    case GameScope::CookingEvent: return Dress(scope, "default", "1");
    default: return Dress(scope, "", "");
    }
}

void CharacterBubble::Show(int lives) {
    // With 3 lives and 5 images, the first 3 are opaque and the last 2 faded.
    for (int i = 0; i < int(_lives->size()); ++i) _lives->at(i)->SetAlpha(i < lives ? 1 : 0.25f);
    // A hide still waiting for its clip would otherwise switch off the bubble just shown.
    _hiding.Clear();
    Object().SetActive(true);
    bubbleAnimator->SetTrigger(AnimatorTriggerTypes::Show);
}

void CharacterBubble::Hide() {
    bubbleAnimator->SetTrigger(AnimatorTriggerTypes::Hide);
    _hiding.Run(SwitchOff());
}

Task<> CharacterBubble::SwitchOff() {
    co_await Seconds(bubbleAnimator->ClipLength(AnimatorTriggerTypes::Hide));
    Object().SetActive(false);
}

void CharacterBubbleController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    Bubble->Object().SetActive(false);
}

void CharacterBubbleController::OnStart() {
    _requests = EventsBus::Listen<ShowCharacterBubbleEvent>(Bind(this, &CharacterBubbleController::OnShow));
}

void CharacterBubbleController::OnShow(const ShowCharacterBubbleEvent& e) {
    // Who gets endless lives while it shows mustn't be left with it.
    if (e.Value == _show || (e.Value && InfinityLives->IsActive())) return;
    // A refused show doesn't get here, so the hide request after it is dropped as a repeat.
    _show = e.Value;
    Bubble->UpdatePosition(Character->GetCharacterPosition());
    _show ? Bubble->Show(Profile->Lives()) : Bubble->Hide();
}

} // namespace Tallow
