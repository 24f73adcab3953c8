/*
 * Plays the fortune cookie's appearing and disappearing sounds when its animation clips ask for
 * them.
 */
#include "town/awards/screens/CookieItem.h"

#include "platform/scene/Method.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(CookieItem);
// The clips reach these methods by their registered names, so renaming one means changing the
// clips that call it.
REGISTER_METHOD(CookieItem, PlayCookieItemAppearSound);
REGISTER_METHOD(CookieItem, PlayCookieItemDisappearSound);

void CookieItem::PlayCookieItemAppearSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(
        AudioClipNames::CookingEventCookieGlySndAppear);
}

void CookieItem::PlayCookieItemDisappearSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(
        AudioClipNames::CookingEventCookieGlySndDisappear);
}

} // namespace Tallow
