/*
 * Keeps the last seen position and zoom of the world camera and, when either differs in a frame,
 * calls the controller that turns the view into a volume. Init has to run first, as it fills the
 * dependencies and the camera handle without which OnUpdate returns early.
 */
#include "town/map/environment/AmbientSounds.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(RiverObject);
REGISTER_COMPONENT(WaterfallObject);
REGISTER_COMPONENT(CameraDistanceSoundController);
REGISTER_COMPONENT(RiverSoundController);
REGISTER_COMPONENT(WaterfallsSoundController);

Rect WaterSoundObject::Bounds() const {
    const glm::vec2 middle = Object().Position();
    return Rect::Between(middle - *_size / 2.f, middle + *_size / 2.f);
}

void AmbientSoundController::Init() {
    DIContainerShell::BuildUp(*this);
    _worldCamera = &Cameras->WorldCamera();
    _previous = PlaceAndSize();
}

glm::vec3 AmbientSoundController::PlaceAndSize() const {
    return {glm::vec2(_worldCamera->Object().Position()), _worldCamera->OrthographicSize()};
}

void AmbientSoundController::OnUpdate() {
    if (!_worldCamera) return;
    const glm::vec3 now = PlaceAndSize(), before = std::exchange(_previous, now);
    if (now != before) OnViewChanged(*_worldCamera, now.z != before.z);
}

void CameraDistanceSoundController::OnViewChanged(const Camera& camera, bool hasZoomed) {
    constexpr float Near = 320, Far = 1050;
    if (!hasZoomed) return;
    // Clamped to 0 to 1, so the volume stays between 0.5 and 1: a size of 685 gives 365 / 730 =
    // 0.5 and a volume of 0.75.
    const float nearness = std::clamp((Far - camera.OrthographicSize()) / (Far - Near), 0.f, 1.f);
    Audio->Execute<SetCameraDistanceVolumeCommand>(0.5f + nearness / 2);
}

} // namespace Tallow
