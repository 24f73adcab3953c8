/*
 * Runs small scene decorations: turning, drifting, ticking, fading and randomly started
 * animations, and a tap sound. Each component is driven by its own scene callbacks and shares no
 * state with the others. Random choices come from `Random::Looks()`, for ranges through
 * `AnyBetween`.
 */
#include "toolkit/ornaments/Ornaments.h"

#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(RandomRotateAngle);
REGISTER_COMPONENT(AutoRotation);
REGISTER_COMPONENT(GrassFlowerTweener);
REGISTER_COMPONENT(ClockArrowsController);
REGISTER_COMPONENT(TrailGradientAnimationSetter);
REGISTER_COMPONENT(LineGradientAnimationSetter);
REGISTER_COMPONENT(AnimationRandomStartTime);
REGISTER_COMPONENT(AnimationRandomFrameViaTransition);
REGISTER_COMPONENT(AnimateCoinReward);
REGISTER_COMPONENT(SafeComponent);
REGISTER_COMPONENT(SpriteAtlasesContainerManager);

static float AnyBetween(glm::vec2 range) { return Random::Looks().Range(range.x, range.y); }

void RandomRotateAngle::OnStarted() { Object().SetAngles({0, 0, Random::Looks().Next(-180, 180)}); }

void AutoRotation::OnCreated() {
    // Drawn once, so the pace stays the same from then on: speed 90, factor 0.5 and the inverse
    // flag give -45 degrees a second.
    const float factor = _isRandom ? AnyBetween({*_minRandom, *_maxRandom}) : 1;
    _rotationSpeed = factor * _speed * (_isInverse ? -1.f : 1.f);
}

void AutoRotation::OnUpdate() {
    const glm::quat turn =
        glm::angleAxis(glm::radians(_rotationSpeed * Clock::DeltaTime()), glm::vec3(0, 0, 1));
    // Each frame builds on the last result, so rounding errors would pile up without normalizing.
    Object().SetLocalRotation(glm::normalize(Object().LocalRotation() * turn));
}

void GrassFlowerTweener::OnEnabled() {
    SceneObject& flower = _flower->Object();
    Tween::KillAll(flower);
    flower.SetLocalPosition(glm::vec3(0));
    _flower->SetColor({});
    const float x = AnyBetween(_xPosition), y = AnyBetween(_yPosition), seconds = AnyBetween(_time);
    Tween::LocalMove(flower, Axis::X, x, seconds).SetEase(_flowerXCurve);
    Tween::LocalMove(flower, Axis::Y, y, seconds).SetEase(_flowerYCurve);
    // Takes the flower as its target, so that `KillAll` finds the fade too at the next enabling.
    Tween::Fade(**_flower, 0, seconds).SetEase(_alphaCurve).SetTarget(flower);
}

Task<> ClockArrowsController::Tick() {
    for (const auto& hand : {*_arrowLong, *_arrowShort}) hand->SetAngles({0, 0, 20});
    while (true) {
        Tween::RotateBy(**_arrowLong, {0, 0, -_longAngle}, _stepTime)
            .SetEase(_rotationCurve)
            .SetTarget(*this);
        Tween::RotateBy(**_arrowShort, {0, 0, -_shortAngle}, _stepTime)
            .SetEase(_rotationCurve)
            .SetTarget(*this);
        // Waits out both turn and pause before the next turn: 0.25 and 0.75 make one step a
        // second.
        co_await Seconds(_stepTime + _stepDelay);
    }
}

void ClockArrowsController::OnDisabled() {
    // `Tick` loops without end, so its task is dropped here; the next enabling starts a new one.
    Tasks().Clear();
    Tween::KillAll(*this);
}

void TrailGradientAnimationSetter::OnLateUpdate() {
    // Keeps the stored colours but replaces the alphas with two keys; a value of 1.2 is clamped to
    // 1.
    _ribbon->SetGradient(
        {_default.colors,
         {{0, std::clamp(*_alphaLeftValue, 0.f, 1.f)}, {1, std::clamp(*_alphaRightValue, 0.f, 1.f)}}});
}

void TrailGradientAnimationSetter::OnDestroyed() {
    if (_ribbon) _ribbon->SetGradient(_default);
}

Gradient LineGradientAnimationSetter::DefaultGradient() const {
    if (_gradients->empty()) return TrailGradientAnimationSetter::DefaultGradient();
    // The base's `OnCreated` stores this pick, so `OnLateUpdate` keeps its colours and
    // `OnDestroyed` sets it once more.
    return (*_gradients)[size_t(Random::Looks().Next(int(_gradients->size())))];
}

void AnimationRandomStartTime::OnEnabled() {
    if (_isRandomSpeed) _animator->SetSpeed(AnyBetween({1.2f, 2.4f}));
    _animator->Play(*_clip, AnyBetween({0, 1}));
}

void AnimationRandomFrameViaTransition::OnStarted() { _animator->SetFloat(*_floatName, AnyBetween({0, 1})); }

void SafeComponent::OnPointerClick(const PointerEvent&) {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SafeTap);
}

void SpriteAtlasesContainerManager::OnCreated() { SpriteAtlasesContainer::Instance(); }

} // namespace Tallow
