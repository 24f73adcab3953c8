#pragma once
#include "match3/board/slots/ISlotView.h"
#include "platform/core/Delegate.h"
#include "platform/graphics/Color.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/scene/Singletons.h"

#include <glm/vec3.hpp>

namespace Tallow {

class ParticleSystem;

/// The short effects of the board. Each is shown by the template "Match3/Effects/NAMEEffect".
enum class EffectsType {
    None,
    SimpleDesroy,
    SwipeCell,
    SuperSlotAppearAtStart,
    Petard,
    Bomb,
    Dynamite,
    Barrel,
    SuperSlotAppear,
    Match4,
    Aggregate,
    Match3,
    Switch,
    RainbowCombine,
    RainbowRayHit,
    RainbowThrow,
    RainbowDestroy,
    HazelnutDestroy,
    GroundDestroy,
    GrassDestroy,
    RopeDestroy,
    HoleDestroy,
    BandDestroy,
    BoxDestroy,
    DirtDestroy,
    StoneBroke,
    StoneDestroy,
    StrawDestroy,
    CaterpillarDestroy,
    GoalCollect,
    CrateDestroy,
    GoalCollectReward,
    Reshuffle,
    MouseGroundFall,
    MouseGroundDestroy,
    BubbleDestroy,
    WaterAppear,
    WaterDisappear,
    Water2Disappear,
    Water3Disappear,
    LianaDestroy,
    SugarDestroy,
    SugarBroke,
    TeacupDestroy,
    SnailDisappear,
    Wax1Destroy,
    Wax2Destroy,
    Wax3Destroy,
    Shovel,
    Sledgehammer,
    IceDestroy
};
BOOST_DESCRIBE_ENUM(EffectsType, None, SimpleDesroy, SwipeCell, SuperSlotAppearAtStart, Petard, Bomb,
                    Dynamite, Barrel, SuperSlotAppear, Match4, Aggregate, Match3, Switch, RainbowCombine,
                    RainbowRayHit, RainbowThrow, RainbowDestroy, HazelnutDestroy, GroundDestroy, GrassDestroy,
                    RopeDestroy, HoleDestroy, BandDestroy, BoxDestroy, DirtDestroy, StoneBroke, StoneDestroy,
                    StrawDestroy, CaterpillarDestroy, GoalCollect, CrateDestroy, GoalCollectReward, Reshuffle,
                    MouseGroundFall, MouseGroundDestroy, BubbleDestroy, WaterAppear, WaterDisappear,
                    Water2Disappear, Water3Disappear, LianaDestroy, SugarDestroy, SugarBroke, TeacupDestroy,
                    SnailDisappear, Wax1Destroy, Wax2Destroy, Wax3Destroy, Shovel, Sledgehammer, IceDestroy)

/// The colour of an effect is drawn between these two.
struct MinMaxColorValues {
    Color From, To;
};
BOOST_DESCRIBE_STRUCT(MinMaxColorValues, (), (From, To))

/// An effect at play. It ends with its clip and particles, and goes back to its pool.
class AnimatedEffectController : public Component {
public:
    Event<AnimatedEffectController&> AnimationComplete;
    /// A moment of the effect at which its caller must act; its clip calls `Test`.
    Event<> OnTrigger;

    void Test() { OnTrigger.Raise(); }
    /// Ends it before its time.
    void SetComplete();
    /// Gives the particles the colour of a chip, if the effect has one for it.
    void SetColor(SlotColor color);
    /// The same for the layer of a cell, from 1.
    void SetLayer(int layer);

    void OnCreated() override;
    void OnEnabled() override { _completed = false; }
    void OnUpdate() override;

private:
    Field<OrderedMap<SlotColor, Color>> colors{this, "Colors"};
    Field<std::vector<MinMaxColorValues>> layerColors{this, "LayerColors"};
    Handle<ClipPlayer> _animation;
    Handle<ParticleSystem> _particleSystem;
    bool _completed = false;
};

/// Lets a scene show an effect by another template than "NAMEEffect".
class EffectsKeysProvider : public SingleScript<EffectsKeysProvider> {
public:
    void OnCreated() override { InitInstance(false); }
    static std::string GetEffectName(EffectsType type);

private:
    Field<OrderedMap<EffectsType, std::string>> effects{this, "Effects"};
};

/// Plays effects from the pool that outlives the level.
namespace EffectsManager {

/// `initialize` may turn or colour the effect before it is seen. None, with a warning, when there is no such
/// effect.
AnimatedEffectController* PlayEffect(EffectsType type, const glm::vec3& position,
                                     const std::function<void(SceneObject&)>& initialize = {});
AnimatedEffectController* PlayColoredEffect(EffectsType type, const glm::vec3& position, SlotColor color);

} // namespace EffectsManager
} // namespace Tallow
