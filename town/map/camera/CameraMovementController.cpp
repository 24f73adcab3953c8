/*
 * Sends each wish to move the camera to one of three movers: drags and the wheel to the physical
 * one, a release to the inertial one, the story's moves to the automatic one. They all pass
 * through `MoveAsync`, which stops the current mover, remembers the new one and saves the place of
 * a finished move. On creation the dependencies must be filled before the saved state is read, and
 * the movers must exist before the listeners that use them.
 */
#include "town/map/camera/CameraMovementController.h"

#include "data/config/settings/CameraMoveSettings.h"
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(CameraMovementController);

void CameraMovementController::OnCreated() {
    DIContainerShell::BuildUp(*this);
    OnMove({State->Position, Position().z}, State->Zoom);
    MakeMovers();
    InputSystem->AddScrollListener(Bind(this, &CameraMovementController::OnScroll));
    InputSystem->AddFreeMoveListener(Bind(this, &CameraMovementController::OnDrag));
    InputSystem->AddPointerUpListener(Bind(this, &CameraMovementController::OnRelease));
    // It listens after the camera, which so reads a fling before the release clears it.
    _inertion = CreateControllerCommand().Create<CameraMoveInertionController>();
    _inertion->Start();
}

// `MoveAsync` makes the inertial mover the current one, so this doesn't start again every frame.
// For a camera inside the border the way is 0 and the move ends at once.
void CameraMovementController::OnLateUpdate() {
    // The wheel, and a touch that the system takes away, end without a release: back inside the border.
    if (_currentCameraMover == &*_playerCameraMover && Touch::Fingers().empty())
        Follow(*_inertionCameraMover, {Position(), Zoom()});
}

void CameraMovementController::OnDestroyed() {
    if (_inertion) _inertion->Dispose();
    if (_currentCameraMover) _currentCameraMover->Stop();
}

void CameraMovementController::MakeMovers() {
    const glm::vec2 screen(Window::Size());
    const RectangleCameraBorder border(Valley(), {MinCameraSize, MaxCameraSize}, screen.x / screen.y);
    const auto settings = FromAsset<CameraMoveSettings>("Map/CameraMoveSettings.json");
    _playerCameraMover.emplace(border);
    _autoCameraMover.emplace(border, _autoMovementCurve, settings.SharedThreshold);
    _inertionCameraMover.emplace(border, _inertionSpeedCurve, _bounceSpeedCurve, _bounceBackSpeedCurve);
}

void CameraMovementController::OnMove(const glm::vec3& position, float zoom) {
    _mainCamera->Object().SetPosition(position);
    for (Camera* camera : *_cameras) camera->SetOrthographicSize(zoom);
}

void CameraMovementController::LookAt(glm::vec2 place, float zoom) {
    const Rect valley = Valley();
    const float aspect = _mainCamera->Aspect();
    // The zoom is half the height of the view. A valley of 3000 by 2000 at an aspect of 2 allows
    // 1000 by its height but 750 by its width, so a zoom of 900 becomes 750.
    zoom = std::min({zoom, valley.height / 2, valley.width / 2 / aspect});
    // The zoom border can stay empty, as only the position is asked for here.
    OnMove(RectangleCameraBorder(valley, {}, aspect).BorderedPosition({place, Position().z}, zoom), zoom);
}

Task<MovementResult> CameraMovementController::MoveToAwaitable(glm::vec2 target, CameraZoom zoom,
                                                               CameraSpeed speed, bool threshold,
                                                               float zoomTime) {
    // The mover keeps this value, so it is set for each move; the default 0 clears the time of an
    // earlier one.
    _autoCameraMover->SetCameraZoomTime(zoomTime);
    return MoveAsync(*_autoCameraMover, {{target, Position().z}, float(zoom), float(speed), threshold});
}

Task<MovementResult> CameraMovementController::MoveAsync(ICameraMover& mover, CameraTarget target) {
    // Comes before the new move also when the mover is the same, because starting it replaces the
    // stop source that the old move listens to.
    if (_currentCameraMover) _currentCameraMover->Stop();
    _currentCameraMover = &mover;
    const MovementResult result = co_await mover.Move(*this, target);
    // A stopped move leaves the saved state as it was. The physical mover always finishes, so each
    // drag step is saved.
    if (result == MovementResult::Finished) *State = {Position(), Zoom()};
    co_return result;
}

void CameraMovementController::OnDrag(glm::vec2 pixels) {
    // At a zoom of 450 on a window 900 pixels high, a pixel is one unit: a drag of 30 to the right
    // takes the camera 30 to the left.
    const float unitsPerPixel = 2 * Zoom() / float(Window::Size().y);
    Follow(*_playerCameraMover, {EngineExtensions::AddVector2(Position(), -pixels * unitsPerPixel), Zoom()});
}

void CameraMovementController::OnScroll(float amount) {
    Follow(*_playerCameraMover, {Position(), Zoom() + amount});
}

void CameraMovementController::OnRelease() {
    // The target may lie outside the border, which the inertial mover answers with a bounce. The
    // speed is that of the last drag or wheel step, so the fling goes on as fast as the finger
    // went.
    Follow(*_inertionCameraMover, {EngineExtensions::AddVector2(Position(), _inertion->Result()), Zoom(),
                                   _playerCameraMover->Speed()});
}

} // namespace Tallow
