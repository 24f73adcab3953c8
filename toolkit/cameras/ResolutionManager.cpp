#include "toolkit/cameras/ResolutionManager.h"

#include "framework/container/DIContainerShell.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"

#include <cmath>

namespace Tallow {

REGISTER_COMPONENT(CameraAspectSetter);
REGISTER_COMPONENT(WelcomeSceneCameraAspectSetter);

void DefaultResolutionManager::Measure(float widestRatio) {
    glm::vec2 screen(Window::Size());
    screenRatio = screen.x / screen.y;
    renderRatio = std::min(widestRatio, screenRatio);
    float used = renderRatio / screenRatio;
    cameraRect = {(1 - used) * 0.5f, 0, used, 1};
    renderWidth = int(std::ceil(used * screen.x));
    renderHeight = int(screen.y);
    worldWidth = int(std::ceil(defaultCameraSize.y * renderRatio));
    bool isWide = screenRatio > defaultRatio;
    uiHeight = int(std::ceil(isWide ? defaultCameraSize.y : defaultCameraSize.x / screenRatio));
    uiWidth = int(std::ceil(isWide ? defaultCameraSize.y * screenRatio : defaultCameraSize.x));
}

void CameraAspectSetter::SetAspect() {
    DIContainerShell::BuildUp(*this);
    if (auto* camera = Object().Get<Camera>()) camera->SetViewport(ResolutionManager->CameraRect());
}

} // namespace Tallow
