/*
 * Renders the lights into a small texture, hands it to the material of a full picture pass, and
 * fades out the rays of the sun. The pass switches the lights' object on before it asks for their
 * texture, and off again when it is disabled itself.
 */
#include "town/map/environment/DayNight.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(DayNightLightRenderer);
REGISTER_COMPONENT(DayNightFinalRenderer);
REGISTER_COMPONENT(LightRaysEffectController);

void DayNightLightRenderer::OnCreated() {
    const glm::ivec2 size = glm::vec2(Window::Size()) * *_resolutionDowngrade;
    _renderTexture = std::make_shared<Tallow::RenderTexture>(size);
    Object().Get<Camera>()->SetTarget(_renderTexture);
}

void DayNightFinalRenderer::OnEnabled() {
    _lights->Object().SetActive(true);
    _material = _material->Clone(); // the shared one would keep the texture beyond the scene
    _material->SetTexture("_LightTex", _lights->RenderTexture());
}

void DayNightFinalRenderer::OnDisabled() {
    CameraPass::OnDisabled();
    if (_lights) _lights->Object().SetActive(false);
}

Task<> LightRaysEffectController::StopAwaitable() {
    // A copy on the coroutine's own frame: after the wait only this handle is read, so the
    // component may be gone by then.
    const Handle<ParticleSystem> rays = _raysSystem;
    co_await Tween::MaterialFloat(rays->OwnMaterial(), "_Transparency", 0, _turnOffDuration).Over();
    if (rays) rays->Clear();
}

} // namespace Tallow
