/*
 * Renders chosen layers on demand through two spare cameras, one for the world and one for the
 * interface. Injection makes them, so no grab may come earlier. Each grab points its camera at the
 * named texture, matches the zoom, draws once and returns the texture.
 */
#include "toolkit/fx/FXBuffer.h"

namespace Tallow {

static Camera& MakeGrabCamera(const Camera& source) {
    Camera& camera = SceneObject::Create("FXBufferCamera", &source.Object()).Add<Camera>();
    // Disabled, it draws only when Grab calls Render.
    camera.SetEnabled(false);
    camera.SetOrthographicSize(source.OrthographicSize());
    camera.SetBackground(Color::Clear);
    return camera;
}

void FXBuffer::OnInjected() {
    _grabWorldCamera = &MakeGrabCamera(CamerasContainer->WorldCamera());
    _grabUICamera = &MakeGrabCamera(CamerasContainer->UiCamera());
}

std::shared_ptr<RenderTexture> FXBuffer::Get(uint32_t layerMask, const std::string& textureName) {
    return Grab(*_grabWorldCamera, CamerasContainer->WorldCamera(), layerMask, textureName);
}

std::shared_ptr<RenderTexture> FXBuffer::Get(int layer, const std::string& textureName,
                                             const Color& background) {
    _grabWorldCamera->SetBackground(background);
    // Layer 17 becomes the mask 1 << 17; passing two arguments picks the mask overload.
    return Get(1u << layer, textureName);
}

std::shared_ptr<RenderTexture> FXBuffer::GetUI(int layer, const std::string& textureName) {
    return Grab(*_grabUICamera, CamerasContainer->UiCamera(), 1u << layer, textureName);
}

std::shared_ptr<RenderTexture> FXBuffer::Grab(Camera& camera, const Camera& source, uint32_t layerMask,
                                              const std::string& textureName) {
    camera.SetTarget(RenderTexturesContainer->Get(textureName));
    // The source may have zoomed since the last grab, so its size is copied anew.
    camera.SetOrthographicSize(source.OrthographicSize());
    camera.SetCullingMask(layerMask);
    camera.Render();
    return camera.Target();
}

} // namespace Tallow
