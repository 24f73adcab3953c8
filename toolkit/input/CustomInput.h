#pragma once
#include "platform/interface/Touch.h"
#include "toolkit/input/InputRaycaster.h"

#include <optional>

namespace Tallow {

/// What the player's hand did in one frame.
struct InputFrame {
    bool PointerDownOutOfUI = false;
    bool EmptyClick = false;
    bool PointerHolds = false;
    bool PointerUp = false;
    bool PointerDown = false;
    float Scroll = 0;     // pixels by which two fingers closed
    glm::vec2 FreeMove{}; // pixels that a finger moved without dragging anything
};

/// Reads a device once a frame, and tells the objects of the world what is done to them.
class ICustomInput {
public:
    virtual ~ICustomInput() = default;
    virtual InputFrame Update(uint32_t layerMask) = 0;
    /// The present touch drags this object from now on.
    virtual void DragObject(IDraggable* draggable) = 0;
};

/// Fingers: one presses, clicks and drags, two pinch. What is over the interface never reaches the world.
class MobileInput : public ICustomInput, public IDependent {
public:
    InputFrame Update(uint32_t layerMask) override;
    void DragObject(IDraggable* draggable) override;

private:
    static constexpr float moveThresholdToCancelClick = 10; // squared pixels in one frame
    static constexpr float LongestPinchStep = 200;          // pixels; more is a finger that jumped

    Dependency<Tallow::InputRaycaster> InputRaycaster{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    InputFrame OverInterface(const Finger& finger);
    InputFrame Pinch(const Finger& first, const Finger& second);
    InputFrame Press(const Finger& finger, uint32_t layerMask);
    InputFrame Move(const Finger& finger);
    InputFrame Release(const Finger& finger, uint32_t layerMask);
    void EndDrag();

    Handle<IClickable> _clickCandidate;
    glm::vec2 _pressPosition{};
    Handle<IDraggable> _dragged;
    bool _dragBegan = false;
    std::optional<float> _fingerDistance; // in the last frame of this pinch
};

/// The mouse, which is a finger like any other, with a wheel that scrolls without a pinch.
class EditorInput : public MobileInput {
public:
    InputFrame Update(uint32_t layerMask) override;
};

} // namespace Tallow
