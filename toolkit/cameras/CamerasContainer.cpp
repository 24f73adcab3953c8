/*
 * Converts points between the world and the interface by way of the screen, and switches the
 * world's cameras off and on again. The base class saves each enabled flag in the order of
 * `WorldCameras()`, which a subclass can extend; the level's container also saves how the
 * interface camera clears.
 */
#include "toolkit/cameras/CamerasContainer.h"

#include "platform/graphics/Window.h"

namespace Tallow {

REGISTER_COMPONENT(MapCamerasContainer);
REGISTER_COMPONENT(Match3CamerasContainer);
REGISTER_COMPONENT(CookingEventCamerasContainer);

float BaseCamerasContainer::Ratio() const {
    glm::vec2 screen(Window::Size());
    return screen.x / screen.y;
}

glm::vec3 BaseCamerasContainer::WorldToUI(const glm::vec3& point) const {
    return UiCamera().ScreenToWorld(WorldCamera().WorldToScreen(point));
}

glm::vec3 BaseCamerasContainer::UIToWorld(const glm::vec3& point) const {
    return WorldCamera().ScreenToWorld(UiCamera().WorldToScreen(point));
}

void BaseCamerasContainer::StopRendering() {
    // A second stop in a row must not get further: it would save the cameras as disabled and lose
    // their first state.
    if (_wereEnabled) return;
    _wereEnabled.emplace();
    for (Camera* camera : WorldCameras()) {
        _wereEnabled->push_back(camera->IsEnabled());
        camera->SetEnabled(false);
    }
}

void BaseCamerasContainer::StartRendering() {
    if (!_wereEnabled) return;
    auto cameras = WorldCameras();
    // Flags are matched by index, so `WorldCameras()` must give the same cameras in the same order
    // as at the stop.
    for (size_t i = 0; i < cameras.size(); ++i) cameras[i]->SetEnabled((*_wereEnabled)[i]);
    _wereEnabled.reset();
}

void MapCamerasContainer::OnCreated() {
    for (Camera* camera : {&ScreenshotCamera(), &WorldCamera(), &UiCamera()}) camera->SetEnabled(false);
}

void MapCamerasContainer::Init() {
    for (Camera* camera : {&WorldCamera(), &UiCamera()}) camera->SetEnabled(true);
}

void Match3CamerasContainer::StopRendering() {
    BaseCamerasContainer::StopRendering();
    if (!_uiClearing) _uiClearing = UiCamera().Clearing();
    UiCamera().SetClearing(ClearMode::Color); // nothing else clears the screen now
}

void Match3CamerasContainer::StartRendering() {
    BaseCamerasContainer::StartRendering();
    // The exchange empties the saved mode, so the next stop reads it afresh.
    if (_uiClearing) UiCamera().SetClearing(*std::exchange(_uiClearing, std::nullopt));
}

} // namespace Tallow
