#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"

namespace Tallow {

struct Finger;

/// Tells objects what fingers and the mouse do to them. While it is disabled nothing answers; what was
/// pressed is let go. Of several that are enabled only the first is at work.
class EventSystem : public Component {
public:
    /// All that lies under a point of the screen and can be touched, the uppermost first.
    static std::vector<PointerHit> Raycast(glm::vec2 screenPoint);
    /// Whether the finger, or the mouse if there is none, is over something of a canvas. Disabled or not.
    static bool IsOverInterface(int finger = 0);
    /// How many pixels a finger strays before its press becomes a drag.
    static float DragDistance();
    /// Whether any is enabled.
    static bool IsAnswering();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Pointer {
        PointerEvent Event;
        Handle<SceneObject> Press, Click, Drag; // who answers
        std::vector<Handle<SceneObject>> Hovered;
    };
    void Process();
    void Follow(Pointer& pointer, const Finger& finger);
    void Down(Pointer& pointer);
    void Move(Pointer& pointer);
    void Up(Pointer& pointer, bool isClick);
    void Hover(Pointer& pointer, SceneObject* object);
    void TurnWheel(float notches);

    std::map<int, Pointer> _pointers; // by finger
    Subscription _phase;
};

} // namespace Tallow
