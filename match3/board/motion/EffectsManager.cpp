/*
 * Takes effects from the object pool by type, sets them up while they are inactive, and gives them
 * back once clip and particles have stopped. Enabling clears the completed flag, so one object can
 * play many times; SetComplete, called by OnUpdate or from outside, sets it, tells the listeners
 * and frees the object.
 */
#include "match3/board/motion/EffectsManager.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/ObjectsPool.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "platform/graphics/renderers/ParticleSystem.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Method.h"
#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(AnimatedEffectController);
REGISTER_COMPONENT(EffectsKeysProvider);
REGISTER_METHOD(AnimatedEffectController, Test);

void AnimatedEffectController::OnCreated() {
    _animation = Object().Get<ClipPlayer>();
    _particleSystem = Object().GetInChildren<ParticleSystem>();
}

void AnimatedEffectController::SetColor(SlotColor color) {
    const Color* found = colors->TryGet(color);
    if (!found || !_particleSystem) return;
    // Searches from the first particle system down, so one that stands elsewhere in the effect
    // keeps its colour.
    for (auto* particles : _particleSystem->Object().GetAllInChildren<ParticleSystem>())
        particles->SetStartColor(*found);
}

void AnimatedEffectController::SetLayer(int layer) {
    // Layers count from 1, the list from 0: layer 1 takes entry 0, and a layer without an entry
    // changes nothing.
    if (!_particleSystem || !GameUtils::InRange(*layerColors, layer - 1)) return;
    auto [from, to] = (*layerColors)[size_t(layer) - 1];
    _particleSystem->SetStartColor(Lerp(from, to, Random::Looks().Range(0, 1)));
}

void AnimatedEffectController::OnUpdate() {
    // A missing clip player or particle system counts as finished, so an effect with neither ends
    // at its first update.
    if (_completed || (_animation && _animation->IsPlaying()) ||
        (_particleSystem && _particleSystem->IsPlaying()))
        return;
    SetComplete();
}

void AnimatedEffectController::SetComplete() {
    // Set before the event is raised: a listener that calls this again returns here, and the
    // object is freed once.
    if (std::exchange(_completed, true)) return;
    AnimationComplete.Raise(*this);
    if (ObjectsPool::Exists()) ObjectsPool::Instance().FreeObject(Object());
}

std::string EffectsKeysProvider::GetEffectName(EffectsType type) {
    const std::string* name = Exists() ? Instance()->effects->TryGet(type) : nullptr;
    // Without a provider or an entry in it, Match3 becomes "Match3Effect".
    return name ? *name : EnumName(type) + "Effect";
}

namespace EffectsManager {

static AnimatedEffectController* Take(EffectsType type) {
    std::string name = EffectsKeysProvider::GetEffectName(type), path = "Match3/Effects/" + name;
    SceneObject* object =
        Template::Exists(path) ? ObjectsPool::Instance().GetObject(path, true, false) : nullptr;
    if (!object) {
        Log().Warn("Can't find effectName by " + EnumName(type));
        return nullptr;
    }
    Tween::KillAll(*object); // of its last use
    if (auto* effect = object->Get<AnimatedEffectController>()) return effect;
    Log().Warn("Effect must have component AnimatedEffectController for: " + name);
    return &object->Add<AnimatedEffectController>();
}

AnimatedEffectController* PlayEffect(EffectsType type, const glm::vec3& position,
                                     const std::function<void(SceneObject&)>& initialize) {
    AnimatedEffectController* effect = Take(type);
    if (!effect) return nullptr;
    SceneObject& object = effect->Object();
    object.SetActive(false);
    // Runs before the position is set, so a place given to the object in here is overwritten.
    if (initialize) initialize(object);
    object.SetPosition(position);
    object.SetActive(true); // from the beginning
    return effect;
}

AnimatedEffectController* PlayColoredEffect(EffectsType type, const glm::vec3& position, SlotColor color) {
    // Before it is seen: most particles are thrown at once.
    return PlayEffect(type, position, [color](SceneObject& effect) {
        effect.Get<AnimatedEffectController>()->SetColor(color);
    });
}

} // namespace EffectsManager
} // namespace Tallow
