/*
 * Moves a camera in three ways, each asking the border for its limits and placing the camera
 * through `OnMove`. The physical mover carries out one step of the finger at once, with growing
 * resistance outside the border. The other two run frame by frame below `BaseCameraMover::Move`,
 * which tells an arrival from a stop. The automatic mover follows a curve over a fixed time; the
 * inertial one lets a fling run out, and if it crosses the border, goes on through `Bounce` and
 * `MoveByCurve` back inside.
 */
#include "town/map/camera/CameraMovers.h"

#include "platform/core/Clock.h"
#include "platform/core/Waits.h"

#include <glm/geometric.hpp>

namespace Tallow {
namespace {

// At a full share it returns `to` itself, not a mix that rounding could put beside it: the border
// compares positions exactly, so a tiny excess would count as outside.
template <class T>
T ClampedMix(const T& from, const T& to, float share) {
    return share >= 1 ? to : glm::mix(from, to, std::max(share, 0.f));
}

// Zero for points that nearly coincide, where the division would give no usable direction.
glm::vec3 Heading(const glm::vec3& from, const glm::vec3& to) {
    const float length = glm::distance(from, to);
    return length > 1e-5f ? (to - from) / length : glm::vec3(0);
}

/// The share of a step that is taken back so far outside the border.
float PullBack(float outside, float farthest) { return std::pow(std::min(1.f, outside / farthest), 4.f); }

} // namespace

Task<MovementResult> PhysicalCameraMover::Move(IMovableCamera& camera, CameraTarget target) {
    // Without frame time the target is taken as it is, and `_movementSpeed` keeps its value.
    if (Clock::DeltaTime() <= 0) { // no speed to cut into steps
        camera.OnMove(target.Position, target.Zoom);
        co_return MovementResult::Finished;
    }
    const float seconds = std::max(Clock::DeltaTime(), 0.001f), startZoom = camera.Zoom();
    const glm::vec3 start = camera.Position();
    glm::vec3 position = start;
    float zoom = startZoom;

    _movementSpeed = glm::distance(start, target.Position) / seconds;
    // Cut into small pieces so that the resistance is felt along the way and one long step can't
    // leap far past the border.
    for (float left = _movementSpeed; left > 0; left -= MinMovementStep) {
        position += Heading(position, target.Position) * std::min(MinMovementStep, left) * seconds;
        const float outside = glm::distance(position, _border.BorderedPosition(position, zoom));
        // Pulled towards the start by the fourth power of the excess: at half the farthest
        // distance a sixteenth is taken back, at the full distance everything.
        position = ClampedMix(position, start, PullBack(outside, MaxDistanceOutOfBorder));
    }
    for (float left = std::abs(zoom - target.Zoom) / seconds; left > 0; left -= MinZoomStep) {
        // The direction is found anew for each piece, and the last piece is only as large as what
        // is left.
        zoom += std::copysign(std::min(MinZoomStep, left) * seconds, target.Zoom - zoom);
        if (zoom != target.Zoom) position = _border.BorderedPosition(position, zoom);
        // The border tolerates an excess of up to 1 in the zoom, so the pull begins beyond that.
        if (!_border.OutOfBorder(zoom)) continue;
        const float outside = std::abs(zoom - _border.BorderedZoom(zoom));
        zoom = ClampedMix(zoom, startZoom, PullBack(outside, MaxZoomOutOfBorder));
    }
    camera.OnMove(position, zoom);
    co_return MovementResult::Finished;
}

Task<MovementResult> BaseCameraMover::Move(IMovableCamera& camera, CameraTarget target) {
    // A source that was once stopped stays so, and a new move on it would end at once. Replacing
    // it doesn't stop the old move; the caller has to do that first.
    _stop = {};
    const bool hasArrived = co_await Quietly(Moving(camera, target, _stop.get_token()));
    co_return hasArrived ? MovementResult::Finished : MovementResult::Stopped;
}

Task<> AutoCameraMover::Moving(IMovableCamera& camera, CameraTarget target, std::stop_token stop) {
    const glm::vec3 start = camera.Position();
    const float startZoom = camera.Zoom(), endZoom = _border.BorderedZoom(target.Zoom);
    // Bordered for the zoom at the end, since a wider view needs more room: at 1000 the camera has
    // to stay 1000 from the upper edge, at 400 only 400.
    glm::vec3 end = _border.BorderedPosition(target.Position, endZoom);
    if (target.Threshold && glm::distance(start, end) < _thresholdValue) end = start;

    // A change of zoom counts as way, five units for each. With 300 units sideways and a zoom
    // change of 80 the way is 500, which takes 0.59 seconds at a speed of 850 unless the zoom
    // itself needs longer.
    const float way = glm::length(end - start + glm::vec3(0, 5 * std::abs(endZoom - startZoom), 0));
    const float needed = std::max(std::abs(startZoom - target.Zoom) / MaxCameraSpeed, way / target.Speed);
    // The cap holds for a given time as well as for a computed one.
    const float duration = std::min(_cameraZoomTime > 0 ? _cameraZoomTime : needed, MaxCameraZoomTime);
    for (float time = 0; time < duration;) {
        // Cut to the duration, so the curve is last asked at exactly 1. It has to give 1 there for
        // the camera to reach the end.
        time = std::min(time + Clock::DeltaTime(), duration);
        const float share = _animationCurve(time / duration);
        camera.OnMove(ClampedMix(start, end, share), ClampedMix(startZoom, endZoom, share));
        co_await NextFrame(stop);
    }
}

Task<> InertionCameraMover::Moving(IMovableCamera& camera, CameraTarget target, std::stop_token stop) {
    const glm::vec3 start = camera.Position();
    const float startZoom = camera.Zoom(), startSpeed = target.Speed;
    // From outside, or towards a zoom that isn't allowed, there is no fling, only the way back
    // inside.
    if (_border.OutOfBorder(start, startZoom) || _border.OutOfBorder(target.Zoom)) {
        const float zoom = _border.BorderedZoom(target.Zoom);
        const CameraTarget inside{_border.BorderedPosition(target.Position, zoom), zoom,
                                  ReturnFromBorderSpeed};
        co_return co_await MoveByCurve(camera, _bounceCurve, inside, stop);
    }
    const float way = glm::distance(start, target.Position);
    const bool leadsOut = _border.OutOfBorder(target.Position, target.Zoom);
    // A speed of 1 or less ends the fling before its target, so a release that slow moves nothing.
    for (float moved = 0; moved < way && target.Speed > 1;) {
        // The curve is read by the share of the way, not by time. Where it gives 0.5, a start of
        // 600 has dropped to 300 and half of the zoom change is done.
        target.Speed = startSpeed * _speedCurve(moved / way);
        moved = std::min(moved + target.Speed * Clock::DeltaTime(), way);
        const glm::vec3 position = ClampedMix(start, target.Position, moved / way);
        const float zoom = startZoom + (target.Zoom - startZoom) * (1 - target.Speed / startSpeed);
        // The step that would cross is not placed, so `Bounce` starts from the last place inside.
        if (leadsOut && _border.OutOfBorder(position, zoom)) co_return co_await Bounce(camera, target, stop);
        camera.OnMove(position, zoom);
        co_await NextFrame(stop);
    }
}

Task<> InertionCameraMover::Bounce(IMovableCamera& camera, CameraTarget target, std::stop_token stop) {
    const glm::vec3 heading = Heading(camera.Position(), target.Position);
    const glm::vec3 edge = _border.BorderedPosition(target.Position, target.Zoom);
    const float startZoom = camera.Zoom();
    // Measured from the allowed place nearest to the target, so its direction tells which side of
    // the edge the camera is on.
    glm::vec3 depth = camera.Position() - edge;
    float speed = target.Speed;
    while (speed > BounceThresholdSpeed) {
        // Only past the edge does the square of the depth add to the resistance; before it, just
        // the constant part counts.
        const bool isOutside = glm::dot(glm::vec2(depth), glm::vec2(target.Position - edge)) > 0;
        const float resistance = (isOutside ? glm::dot(depth, depth) : 0) + OutOfBorderSpeedLosePower;
        // The divisor is at least 1.025, so the speed falls in every frame, however short, and the
        // loop ends: 1000 becomes 976 or less.
        speed /= std::max(Clock::DeltaTime() * resistance, 1.025f);
        depth += heading * speed * Clock::DeltaTime();
        // Halved, so the zoom goes at most half of its way during the bounce; the return does the
        // rest.
        camera.OnMove(edge + depth, startZoom + (target.Zoom - startZoom) * (1 - speed / target.Speed) / 2);
        co_await NextFrame(stop);
    }
    // What is left of the speed is too little to travel by, so it is multiplied: 5 becomes 500 for
    // the way back.
    const CameraTarget inside{_border.BorderedPosition(camera.Position(), camera.Zoom()),
                              _border.BorderedZoom(target.Zoom), speed * 100};
    co_await MoveByCurve(camera, _bounceBackCurve, inside, stop);
}

Task<> InertionCameraMover::MoveByCurve(IMovableCamera& camera, Curve curve, CameraTarget target,
                                        std::stop_token stop) {
    const glm::vec3 start = camera.Position();
    const float way = glm::distance(start, target.Position);
    float moved = 0, zoom = camera.Zoom();
    while (moved < way || std::abs(target.Zoom - zoom) > 0.5f) {
        // The curve has to give more than 0 at its start, or the camera would never set off and
        // the loop never end.
        if (moved < way) moved += curve(moved / way) * target.Speed * Clock::DeltaTime();
        // Each frame takes a share of what remains, so the zoom slows down as it comes near. The
        // loop therefore settles for half a unit.
        zoom = ClampedMix(zoom, target.Zoom, Clock::DeltaTime() * ReturnFromBorderZoomSpeed);
        camera.OnMove(moved < way ? ClampedMix(start, target.Position, moved / way) : target.Position, zoom);
        co_await NextFrame(stop);
    }
    // Closes that last half unit, and places the camera exactly inside even if the loop had
    // nothing to do.
    camera.OnMove(target.Position, target.Zoom);
}

} // namespace Tallow
