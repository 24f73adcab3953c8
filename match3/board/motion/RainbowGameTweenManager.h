#pragma once
#include "engine/model/Enumerations.h"
#include "match3/board/motion/Flights.h"
#include "platform/scene/Singletons.h"
#include "platform/scene/Template.h"

namespace Tallow {

using QuillEngine::RemoveSources;

/// Where a trail leads: to the rainbow meter, or to the moves.
enum class RainbowTemplateType { Default = 0, Bubble = 1 };

/// How a stove throws its cookies.
struct CookieAnimationData {
    TemplateOf<SceneObject> Template;
    float StartTime = 0.25f, TimePerCell = 0.06f, FromScale = 0.5f, ToScale = 1;
    Curve ScaleCurve = Ease::OutQuad;
    FlightCurves ThrowCurves;
};
BOOST_DESCRIBE_STRUCT(CookieAnimationData, (),
                      (Template, StartTime, TimePerCell, FromScale, ToScale, ScaleCurve, ThrowCurves))

/// The flights of rainbows, their rays and trails, and of cookies. Each makes its object and ends it; the
/// curves stand in the level's scene.
class RainbowGameTweenManager : public SingleScript<RainbowGameTweenManager> {
public:
    using Callback = std::function<void()>;

    void OnCreated() override { InitInstance(false); }

    /// While the meter is hidden no trail flies to it, and none arrives.
    void SetRainbowActive(bool isActive) { _isRainbowActive = isActive; }
    /// From a place of the interface. The larger the blast, the more trails; the callback comes once.
    void MoveToRainbow(const glm::vec3& position, RemoveSources source,
                       std::function<void(RemoveSources)> callback,
                       RainbowTemplateType type = RainbowTemplateType::Default);
    /// From the meter to a place of the interface.
    void ThrowRainbow(const glm::vec3& position, float scale, Callback callback);
    /// A ray flies from the rainbow to what it takes.
    void ExplosionObjectMove(const glm::vec3& from, const glm::vec3& to, Callback callback);
    /// Between places of the interface.
    void CookieThrow(const glm::vec3& from, const glm::vec3& to, Callback callback);
    /// Two neighbours pull apart, to fall into each other.
    void RainbowCombine(SceneObject& first, SceneObject& second, Callback callback);

private:
    using Flyer = Field<TemplateOf<SceneObject>>;
    Flyer trailObject{this, "TrailObject"}, trailBubbleObject{this, "TrailBubbleObject"},
        rainbowObject{this, "RainbowObject"}, rainbowRayObject{this, "RainbowRayObject"};
    Field<Handle<SceneObject>> rainbowTransform{this, "RainbowTransform"},
        movesTransform{this, "MovesTransform"};
    Field<FlightCurves> petardCurves{this, "PetardCurves"}, bombCurves{this, "BombCurves"},
        dynamiteCurves{this, "DynamiteCurves"}, barrelCurves{this, "BarrelCurves"},
        throwCurves{this, "ThrowCurves"}, exploCurves{this, "ExploCurves"};
    Field<Curve> rainbowCombineMoveCurve{this, "RainbowCombineMoveCurve", Ease::OutQuad};
    Field<float> particlesTrailHideTime{this, "ParticlesTrailHideTime", 0.5f},
        particlesRayHideTime{this, "ParticlesRayHideTime", 0.3f},
        crossToRainbowTrailTimePerCell{this, "CrossToRainbowTrailTimePerCell", 0.08f},
        explosionTimePerCell{this, "ExplosionTimePerCell", 0.05f},
        rainbowCombineMovingValue{this, "RainbowCombineMovingValue", 20},
        rainbowCombineMovingTime{this, "RainbowCombineMovingTime", 0.3f};
    Field<CookieAnimationData> cookieConfig{this, "CookieConfig"};

    bool _isRainbowActive = false;
};

} // namespace Tallow
