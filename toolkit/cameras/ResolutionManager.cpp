/*
 * Derives the layout sizes from one reading of the window, and hands cameras the viewport that
 * follows from it. `Measure` has to run before a setter reads `CameraRect()`, which covers the
 * full screen until then.
 */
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
    // Centred at full height: 2400 x 1080 cut to 16:9 gives `used` = 0.8 and leaves 0.1 free on
    // each side.
    _cameraRect = {(1 - used) * 0.5f, 0, used, 1};
    _worldWidth = int(std::ceil(DesignSize.y * _renderRatio));
    bool isWide = _screenRatio > DesignRatio;
    // On 1024 x 768 the width stays 1920 and the height becomes 1440.
    _uiHeight = int(std::ceil(isWide ? DesignSize.y : DesignSize.x / _screenRatio));
    _uiWidth = int(std::ceil(isWide ? DesignSize.y * _screenRatio : DesignSize.x));
}

int DefaultResolutionManager::RenderWidth() const {
    return _cameraRect.width < 1 ? int(std::ceil(_renderRatio * float(RenderHeight()))) : Window::Size().x;
}

int DefaultResolutionManager::RenderHeight() const { return Window::Size().y; }

void CameraAspectSetter::SetAspect() {
    DIContainerShell::BuildUp(*this);
    if (auto* camera = Object().Get<Camera>()) camera->SetViewport(ResolutionManager->CameraRect());
}

} // namespace Tallow
