#pragma once
#include "platform/core/Task.h"
#include "platform/motion/Curve.h"
#include "town/map/camera/CameraBorder.h"

#include <stop_token>

namespace Tallow {

enum class MovementResult { Stopped, Finished };

/// What a mover drives.
class IMovableCamera {
public:
    virtual glm::vec3 Position() const = 0;
    /// Half the height of the view.
    virtual float Zoom() const = 0;
    virtual void OnMove(const glm::vec3& position, float zoom) = 0;

protected:
    ~IMovableCamera() = default;
};

/// Where a move leads. With `Threshold`, a camera that is nearly there only zooms.
struct CameraTarget {
    glm::vec3 Position{};
    float Zoom = 0, Speed = 0;
    bool Threshold = true;
};

/// One way of bringing the camera somewhere.
class ICameraMover {
public:
    virtual ~ICameraMover() = default;
    virtual Task<MovementResult> Move(IMovableCamera& camera, CameraTarget target) = 0;
    /// The move under way ends at its next frame, and touches neither mover nor camera any more.
    virtual void Stop() = 0;
};

/// Follows the finger within the frame. The farther a step leads over the border, the more of it is held
/// back.
class PhysicalCameraMover : public ICameraMover {
public:
    static constexpr float MaxDistanceOutOfBorder = 200, MaxZoomOutOfBorder = 50;
    static constexpr float MinMovementStep = 100, MinZoomStep = 20; // a second

    explicit PhysicalCameraMover(RectangleCameraBorder border) : _border(border) {}

    /// Of the finger's last step, in units a second.
    float Speed() const { return _movementSpeed; }
    Task<MovementResult> Move(IMovableCamera& camera, CameraTarget target) override;
    void Stop() override {}

private:
    RectangleCameraBorder _border;
    float _movementSpeed = 0;
};

/// The base of the movers that take many frames.
class BaseCameraMover : public ICameraMover {
public:
    Task<MovementResult> Move(IMovableCamera& camera, CameraTarget target) final;
    void Stop() final { _stop.request_stop(); }

protected:
    explicit BaseCameraMover(RectangleCameraBorder border) : _border(border) {}
    /// Waits for its frames with the token.
    virtual Task<> Moving(IMovableCamera& camera, CameraTarget target, std::stop_token stop) = 0;

    RectangleCameraBorder _border;

private:
    std::stop_source _stop;
};

/// The story's moves: along a curve, in a time that follows from the way.
class AutoCameraMover : public BaseCameraMover {
public:
    static constexpr float MaxCameraSpeed = 70;   // zoom a second
    static constexpr float MaxCameraZoomTime = 3; // seconds of the longest move

    AutoCameraMover(RectangleCameraBorder border, Curve curve, float threshold)
        : BaseCameraMover(border), _animationCurve(std::move(curve)), _thresholdValue(threshold) {}

    /// Seconds that the following moves take; 0 leaves it to their speed.
    void SetCameraZoomTime(float seconds) { _cameraZoomTime = seconds; }

private:
    Task<> Moving(IMovableCamera& camera, CameraTarget target, std::stop_token stop) override;

    Curve _animationCurve;
    float _thresholdValue, _cameraZoomTime = 0;
};

/// Lets a fling run out, bounce off the border and come back inside. Its curves give the share of the speed
/// over the way, and must stay above 0.
class InertionCameraMover : public BaseCameraMover {
public:
    static constexpr float OutOfBorderSpeedLosePower = 100, BounceThresholdSpeed = 20;
    static constexpr float ReturnFromBorderSpeed = 1000, ReturnFromBorderZoomSpeed = 10;

    InertionCameraMover(RectangleCameraBorder border, Curve speed, Curve bounce, Curve bounceBack)
        : BaseCameraMover(border), _speedCurve(std::move(speed)), _bounceCurve(std::move(bounce)),
          _bounceBackCurve(std::move(bounceBack)) {}

private:
    Task<> Moving(IMovableCamera& camera, CameraTarget target, std::stop_token stop) override;
    Task<> Bounce(IMovableCamera& camera, CameraTarget target, std::stop_token stop);
    static Task<> MoveByCurve(IMovableCamera& camera, Curve curve, CameraTarget target, std::stop_token stop);

    Curve _speedCurve, _bounceCurve, _bounceBackCurve;
};

} // namespace Tallow
