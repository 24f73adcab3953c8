/*
 * Plays short effects at a place on the board and reuses their objects. PlayEffect takes an idle
 * object of the wanted type or makes one from its template, prepares it while inactive, then
 * activates it. The controller watches its clip and particles each frame and raises
 * AnimationComplete when both have stopped. The handler attached at creation then deactivates the
 * object and puts it back into its pool.
 */
#include "match3/board/EffectsManager.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/ParticleSystem.h"
#include "platform/scene/Method.h"
#include "platform/scene/Template.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"EffectsManager">;

REGISTER_COMPONENT(AnimatedEffectController);
REGISTER_METHOD(AnimatedEffectController, Test);

void AnimatedEffectController::OnCreated() {
    _animation = Object().Get<ClipPlayer>();
    _particleSystem = Object().GetInChildren<ParticleSystem>();
}

void AnimatedEffectController::SetColor(SlotColor color) {
    const Color* found = colors->TryGet(color);
    // A colour missing from the map, or an effect without particles, leaves everything as it is.
    if (found && _particleSystem) _particleSystem->SetStartColor(*found);
}

void AnimatedEffectController::OnUpdate() {
    // A missing clip player or particle system counts as finished, so an effect with neither
    // completes at its first update.
    if (_completed || (_animation && _animation->IsPlaying()) || (_particleSystem && _particleSystem->IsPlaying())) return;
    SetComplete();
}

void AnimatedEffectController::SetComplete() {
    // The exchange lets only the first call raise the event; a second one would put the same
    // object into the idle list twice.
    if (!std::exchange(_completed, true)) AnimationComplete.Raise(*this);
}

namespace EffectsManager {
namespace {

/// The idle effects of one kind.
struct Pool {
    std::vector<Handle<AnimatedEffectController>> Idle;
};

AnimatedEffectController* Take(EffectsType type) {
    // The map is never destroyed, so an effect that ends during shutdown still finds its pool.
    // Being static, it needs no capture in the handler below.
    static OrderedMap<EffectsType, Pool>& pools = *new OrderedMap<EffectsType, Pool>;
    auto& idle = pools[type].Idle;
    while (!idle.empty()) {
        Handle<AnimatedEffectController> effect = idle.back();
        idle.pop_back();
        // A handle whose object is gone tests false and is dropped, and the loop tries the next.
        if (effect) return effect;
    }
    std::string path = "Match3/Effects/" + EnumName(type) + "Effect";
    if (!Template::Exists(path)) {
        Log().Warn("Can't find effectName by " + EnumName(type));
        return nullptr;
    }
    SceneObject& object = Instantiate(path);
    // The pool outlives a scene, so its objects have to as well.
    object.KeepAcrossScenes();
    auto* effect = object.Get<AnimatedEffectController>();
    if (!effect) effect = &object.Add<AnimatedEffectController>();
    // Attached only to new objects. A reused one already has this handler, and another would
    // return it twice.
    effect->AnimationComplete += [type](AnimatedEffectController& ended) {
        ended.Object().SetActive(false);
        pools[type].Idle.push_back(&ended);
    };
    return effect;
}

} // namespace

AnimatedEffectController* PlayEffect(EffectsType type, const glm::vec3& position,
                                     const std::function<void(SceneObject&)>& initialize) {
    AnimatedEffectController* effect = Take(type);
    if (!effect) return nullptr;
    SceneObject& object = effect->Object();
    object.SetActive(false);
    if (initialize) initialize(object);
    object.SetPosition(position);
    object.SetActive(true); // from the beginning
    return effect;
}

AnimatedEffectController* PlayColoredEffect(EffectsType type, const glm::vec3& position, SlotColor color) {
    // Before it is seen: most particles are thrown at once.
    return PlayEffect(type, position, [color](SceneObject& effect) { effect.Get<AnimatedEffectController>()->SetColor(color); });
}

} // namespace EffectsManager
} // namespace Tallow
