#pragma once
#include "platform/motion/Curve.h"
#include "platform/scene/Singletons.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// The motions of rainbow chips. Their curves stand in the level's scene.
class RainbowGameTweenManager : public SingleScript<RainbowGameTweenManager> {
public:
    using Callback = std::function<void()>;

    void OnCreated() override { InitInstance(false); }

    /// A ray flies from the rainbow to what it takes.
    void ExplosionObjectMove(const glm::vec3& from, const glm::vec3& to, Callback callback);
    /// Two neighbours pull apart, to fall into each other.
    void RainbowCombine(SceneObject& first, SceneObject& second, Callback callback);

private:
    Field<TemplateOf<SceneObject>> rainbowRayObject{this, "RainbowRayObject"};
    Field<Curve> exploXCurve{this, "ExploXCurve", Ease::InQuad}, exploYCurve{this, "ExploYCurve", Ease::InQuad},
        rainbowCombineMoveCurve{this, "RainbowCombineMoveCurve", Ease::OutQuad};
    Field<float> particlesRayHideTime{this, "ParticlesRayHideTime", 0.3f}, explosionTimePerCell{this, "ExplosionTimePerCell", 0.05f},
        rainbowCombineMovingValue{this, "RainbowCombineMovingValue", 20}, rainbowCombineMovingTime{this, "RainbowCombineMovingTime", 0.3f};
};

} // namespace Tallow
