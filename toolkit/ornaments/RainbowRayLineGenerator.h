#pragma once
#include "platform/graphics/renderers/LineRenderer.h"
#include "platform/motion/Curve.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Lets a line wave and flicker between the place where a ray began and its object, which flies on.
class RainbowRayLineGenerator : public Component {
public:
    /// In the world.
    void SetEnds(const glm::vec3& start, const glm::vec3& end);

    void OnStarted() override;
    void OnLateUpdate() override;

private:
    float OffsetAt(float distance, float share) const;

    Field<Handle<LineRenderer>> _line{this, "Line"};
    Field<glm::vec3> _startPoint{this, "StartPoint"}, _endPoint{this, "EndPoint"};
    Field<float> _pointStep{this, "PointStep", 12};
    Field<float> _waveScaleX{this, "WaveScaleX"}, _waveScaleY{this, "WaveScaleY"},
        _waveSpeed{this, "WaveSpeed"};
    Field<float> _noiseStrength{this, "NoiseStrength"}, _noiseScale{this, "NoiseScale"},
        _noiseSpeed{this, "NoiseSpeed"};
    Field<Curve> _distortionInfluence{this, "DistortionInfluence"};
    float _phase = 0;
};

} // namespace Tallow
