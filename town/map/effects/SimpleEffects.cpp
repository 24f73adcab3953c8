/*
 * Gives one-shot effects their end, and fireworks their colours and bang. The factory places an
 * effect and calls Init before the caller gets it, so a firework's index and colours are set
 * afterwards, ahead of the burst that its clip reports.
 */
#include "town/map/effects/SimpleEffects.h"

#include "match3/board/motion/EffectsManager.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(BaseSimpleEffect);
REGISTER_COMPONENT(SaluteEffect);
REGISTER_COMPONENT(BuildingSaluteEffect);
REGISTER_COMPONENT(NightSaluteEffect);
REGISTER_COMPONENT(AmuletSaluteEffect);
REGISTER_COMPONENT(DecorationAppearEffect);
// Registered so that the clip can call it by name.
REGISTER_METHOD(SaluteEffect, OnAnimationExplosionEvent);

void BaseSimpleEffect::Init() {
    // The handler uses only the controller it is given and captures nothing of the effect.
    PartOfCopy<AnimatedEffectController>(Object()).AnimationComplete +=
        [](AnimatedEffectController& animation) { animation.Object().Destroy(); };
}

void SaluteEffect::SetColors(const Color& main, const Color& gradient) {
    _mainParticleSystem->SetStartColor(main);
    _particleSystem->SetStartColor(gradient);
    // Images without a sprite renderer keep their colour.
    for (SceneObject* image : *_coloredImages)
        if (auto* sprite = image->Get<SpriteRenderer>()) sprite->SetColor(main);
}

void SaluteEffect::OnAnimationExplosionEvent() {
    EnvironmentSoundController::AudioIndexedRequest<PlayEffectCommand>("gift_open_fireworks_", _index, 3);
}

} // namespace Tallow
