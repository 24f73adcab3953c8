#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

class Camera;

/// An object under a pointer.
struct PointerHit {
    SceneObject* Object = nullptr;
    Tallow::Camera* Camera = nullptr; // through which it is seen
    int Layer = 0, Order = 0;         // in the picture
    bool IsInterface = false;         // on a canvas, not in the world
};

/// What a finger or the mouse does to an object. Positions are in pixels of the screen, from the lower left.
struct PointerEvent {
    int Finger = 0;
    glm::vec2 Position{}, Delta{}, PressPosition{};
    float Scroll = 0; // of the wheel, in notches; away from the player is positive
    bool IsDragging = false;
    Handle<SceneObject> Target;    // what the pointer is on now; none when that is nothing
    Handle<SceneObject> Pressed;   // what it was on when it went down
    Handle<Tallow::Camera> Camera; // through which the target was seen, or was when it was pressed

    /// The pointer's place in the world, on the plane of the interface.
    glm::vec3 WorldPosition() const;
};

// A component answers pointers by implementing one of these. An event goes to the object that was hit or, if
// nothing on it answers, to the nearest one above that does.

class IPressHandler {
public:
    virtual void OnPointerDown(const PointerEvent& event) {}
    /// The pointer that went down here has gone up, wherever, or began to drag something else.
    virtual void OnPointerUp(const PointerEvent& event) {}

protected:
    ~IPressHandler() = default;
};

class IClickHandler {
public:
    /// Down and up on the same object, with no drag in between.
    virtual void OnPointerClick(const PointerEvent& event) = 0;

protected:
    ~IClickHandler() = default;
};

/// Told for the object that was hit and for all above it.
class IHoverHandler {
public:
    virtual void OnPointerEnter(const PointerEvent& event) {}
    virtual void OnPointerExit(const PointerEvent& event) {}

protected:
    ~IHoverHandler() = default;
};

class IDragHandler {
public:
    /// A pointer went down that may come to drag.
    virtual void OnDragReady(const PointerEvent& event) {}
    virtual void OnDragBegin(const PointerEvent& event) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent& event) {}

protected:
    ~IDragHandler() = default;
};

class IScrollHandler {
public:
    virtual void OnScroll(const PointerEvent& event) = 0;

protected:
    ~IScrollHandler() = default;
};

} // namespace Tallow
