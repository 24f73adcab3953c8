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
    _screenRatio = screen.x / screen.y;
    _renderRatio = std::min(widestRatio, _screenRatio);
    float used = _renderRatio / _screenRatio;
    _cameraRect = {(1 - used) * 0.5f, 0, used, 1};
    _renderWidth = int(used < 1 ? std::ceil(_renderRatio * screen.y) : screen.x);
    _renderHeight = int(screen.y);
    _worldWidth = int(std::ceil(DesignSize.y * _renderRatio));
    bool isWide = _screenRatio > DesignRatio;
    _uiHeight = int(std::ceil(isWide ? DesignSize.y : DesignSize.x / _screenRatio));
    _uiWidth = int(std::ceil(isWide ? DesignSize.y * _screenRatio : DesignSize.x));
}

void CameraAspectSetter::SetAspect() {
    DIContainerShell::BuildUp(*this);
    if (auto* camera = Object().Get<Camera>()) camera->SetViewport(ResolutionManager->CameraRect());
}

} // namespace Tallow
