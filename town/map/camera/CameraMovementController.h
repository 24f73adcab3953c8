#pragma once
#include "data/story/CameraData.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"
#include "town/map/camera/CameraMoveInertionController.h"
#include "town/map/camera/CameraMovers.h"

namespace Tallow {

/// In units a second.
enum class CameraSpeed { Slow = 550, Medium = 700, Fast = 850, Immediate = 2147483647 };

/// Where the last finished move left the camera: the town opens there at the next visit.
struct CameraStateContainer {
    glm::vec2 Position{};
    float Zoom = float(CameraZoom::Middle);
};

/// The town's camera, led by the finger or by the story. Each move stops the one before it.
class CameraMovementController : public Component, public IDependent, public IMovableCamera {
public:
    static constexpr float DefaultCameraSize = 450, MinCameraSize = 370, MaxCameraSize = 1000;

    glm::vec3 Position() const override { return _mainCamera->Object().Position(); }
    float Zoom() const override { return _mainCamera->OrthographicSize(); }
    /// Places it at once, whatever the border.
    void OnMove(const glm::vec3& position, float zoom) override;
    void SetZoom(float zoom) { OnMove(Position(), zoom); }
    /// Places it at once, from as far away as the valley fills the screen, and as near to the place as the
    /// border lets it.
    void LookAt(glm::vec2 place, float zoom);

    /// As near to the target as the border lets it. With `threshold` it only zooms when it is nearly there;
    /// a `zoomTime` above 0 is the seconds that the move takes, whatever the speed.
    Task<MovementResult> MoveToAwaitable(glm::vec2 target, CameraZoom zoom, CameraSpeed speed,
                                         bool threshold = true, float zoomTime = 0);

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;

private:
    Task<MovementResult> MoveAsync(ICameraMover& mover, CameraTarget target);
    void Follow(ICameraMover& mover, const CameraTarget& target) {
        Tasks().Run(AsTask(MoveAsync(mover, target)));
    }
    void MakeMovers();
    Rect Valley() const { return Rect::Between(_aaBbMin->Position(), _aaBbMax->Position()); }
    void OnDrag(glm::vec2 pixels);
    void OnScroll(float amount);
    void OnRelease();

    Field<Handle<Camera>> _mainCamera{this, "MainCamera"};
    Field<std::vector<Handle<Camera>>> _cameras{this, "Cameras"}; // all that zoom, the main one among them
    Field<Handle<SceneObject>> _aaBbMin{this, "AaBbMin"}, _aaBbMax{this, "AaBbMax"};
    Field<Curve> _autoMovementCurve{this, "AutoMovementCurve"},
        _inertionSpeedCurve{this, "InertionSpeedCurve"}, _bounceSpeedCurve{this, "BounceSpeedCurve"},
        _bounceBackSpeedCurve{this, "BounceBackSpeedCurve"};

    Dependency<Tallow::InputSystem> InputSystem{this};
    Dependency<CameraStateContainer> State{this};

    std::optional<PhysicalCameraMover> _playerCameraMover;
    std::optional<AutoCameraMover> _autoCameraMover;
    std::optional<InertionCameraMover> _inertionCameraMover;
    ICameraMover* _currentCameraMover = nullptr;
    std::shared_ptr<CameraMoveInertionController> _inertion;
};

} // namespace Tallow
