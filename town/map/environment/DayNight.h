#pragma once
#include "platform/graphics/CameraPass.h"
#include "platform/graphics/renderers/ParticleSystem.h"

namespace Tallow {

/// Lets the camera beside it draw the town's lights into a texture smaller than the screen.
class DayNightLightRenderer : public Component {
public:
    const std::shared_ptr<Tallow::RenderTexture>& RenderTexture() const { return _renderTexture; }
    void OnCreated() override;

private:
    Field<float> _resolutionDowngrade{this, "ResolutionDowngrade", 0.5f};
    std::shared_ptr<Tallow::RenderTexture> _renderTexture;
};

/// Shows the picture of the camera beside it by those lights. Their camera is on only while this is.
class DayNightFinalRenderer : public CameraPass {
public:
    /// How much of the day is left, from 1 to 0. It is night whenever this is enabled.
    void SetDaylight(float share) { _material->SetFloat("_Daylight", share); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Field<Handle<DayNightLightRenderer>> _lights{this, "DayNightLightRenderer"};
};

/// The sun's rays over the town. Once a night has put them out, they don't come back in that visit.
class LightRaysEffectController : public Component {
public:
    void Init() { Object().SetActive(true); }
    void Restart() { _raysSystem->OwnMaterial().SetFloat("_Transparency", 1); }
    Task<> StopAwaitable();

private:
    Field<Handle<ParticleSystem>> _raysSystem{this, "RaysSystem"};
    Field<float> _turnOffDuration{this, "TurnOffDuration", 1};
};

} // namespace Tallow
