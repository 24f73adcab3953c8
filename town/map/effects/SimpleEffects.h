#pragma once
#include "platform/graphics/renderers/ParticleSystem.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// An effect that plays once where it is made, and destroys itself when its `AnimatedEffectController` is
/// complete. Each class names its template.
class BaseSimpleEffect : public Component {
public:
    void Init();
};

/// A firework, on a screen.
class SaluteEffect : public BaseSimpleEffect {
public:
    static constexpr auto Path = "Map/UI/Effects/SaluteUniversal";

    /// Its number in its show, which chooses its bang.
    void SetIndex(int index) { _index = index; }
    /// Its burst has the first colour, its glitter the second.
    void SetColors(const Color& main, const Color& gradient);
    /// Its clip calls this at the burst.
    void OnAnimationExplosionEvent();

private:
    Field<Handle<ParticleSystem>> _mainParticleSystem{this, "MainParticleSystem"},
        _particleSystem{this, "ParticleSystem"};
    Field<std::vector<Handle<SceneObject>>> _coloredImages{this, "ColoredImages"};
    int _index = 0;
};

/// A firework over the town.
struct BuildingSaluteEffect : SaluteEffect {
    static constexpr auto Path = "Map/UI/Effects/SaluteMapUniversal";
};

/// One that lights up the town below it by night.
struct NightSaluteEffect : SaluteEffect {
    static constexpr auto Path = "Map/CandleNight/Firework";
};

struct AmuletSaluteEffect : SaluteEffect {
    static constexpr auto Path = "Map/UI/Effects/AmuletSaluteUniversal";
};

/// The puff in which a decoration appears.
struct DecorationAppearEffect : BaseSimpleEffect {
    static constexpr auto Path = "Map/Decorations/Effects/DecorationAppearEffect";
};

namespace SimpleEffectsFactory {

template <class Effect>
Effect& Build(const glm::vec3& position) {
    auto& effect = PartOfCopy<Effect>(Instantiate(Effect::Path));
    effect.Object().SetPosition(position);
    effect.Init();
    return effect;
}

} // namespace SimpleEffectsFactory
} // namespace Tallow
