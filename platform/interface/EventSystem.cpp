/*
 * Turns fingers and the wheel into pointer events for the components under them. In each frame the
 * first enabled system follows its fingers: Raycast finds what lies below, and Down, Move or Up
 * tells the handlers chosen at the press. A pointer carries its press, click and drag targets and
 * the hovered objects from frame to frame. The order at the end of a touch is fixed: the press is
 * released, the click follows, then the drag ends, and last the hovering.
 */
#include "platform/interface/EventSystem.h"

#include "platform/core/FrameLoop.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Collider.h"
#include "platform/interface/InputField.h"
#include "platform/interface/Raycaster.h"
#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(EventSystem);
REGISTER_COMPONENT(GraphicRaycaster);
REGISTER_COMPONENT(PhysicsRaycaster);

namespace {

/// Scenes that are loaded side by side each bring one; the first answers.
std::vector<EventSystem*>& Enabled() {
    static auto& systems = *new std::vector<EventSystem*>;
    return systems;
}

template <class T>
std::vector<Handle<T>> HandlersOn(const SceneObject& object) {
    std::vector<Handle<T>> handlers;
    for (Component* component : object.Components())
        if (auto* handler = component->IsRunning() ? dynamic_cast<T*>(component) : nullptr)
            handlers.push_back(handler);
    return handlers;
}

/// The object itself or the nearest one above it that answers, or none.
template <class T>
SceneObject* Answering(SceneObject* object) {
    while (object && HandlersOn<T>(*object).empty()) object = object->Parent();
    return object;
}

/// Tells all components on the object that answer; what one of them destroys isn't told any more.
template <class T>
void Tell(const Handle<SceneObject>& object, void (T::*method)(const PointerEvent&),
          const PointerEvent& event) {
    if (!object) return;
    for (const Handle<T>& handler : HandlersOn<T>(*object))
        Guarded("Pointer", [&] {
            if (handler) ((*handler).*method)(event);
        });
}

/// A collider that the camera of the screen's canvas sees is part of the interface, where its renderer lies.
PointerHit HitOn(SceneObject& object, Camera& camera) {
    const bool isInterface = std::ranges::any_of(Canvas::Roots(), [&](Canvas* canvas) {
        return canvas->Mode() == CanvasMode::Camera && canvas->Camera() == &camera;
    });
    const Renderer* renderer = isInterface ? object.Get<Renderer>() : nullptr;
    // Without a renderer it lies at layer 0 and order 0.
    if (!renderer) return {&object, &camera, 0, 0, isInterface};
    return {&object, &camera, renderer->SortingLayer(), renderer->SortingOrder(), true};
}

} // namespace

glm::vec3 PointerEvent::WorldPosition() const {
    // As long as no camera is known this is the origin.
    return Camera ? Camera->ScreenToWorld({Position, 0}) : glm::vec3(0);
}

std::vector<PointerHit> EventSystem::Raycast(glm::vec2 screenPoint) {
    std::vector<PointerHit> hits;
    const auto& roots = Canvas::Roots();
    // The last listed root goes first, and the stable sort below keeps that among equals.
    for (auto canvas = roots.rbegin(); canvas != roots.rend(); ++canvas)
        (*canvas)->FindHits(screenPoint, hits);
    for (Camera* camera : Camera::AllEnabled()) {
        auto* raycaster = camera->Object().Get<PhysicsRaycaster>();
        if (!raycaster || !raycaster->IsRunning()) continue;
        for (Collider* collider :
             Collider::FindAll(camera->ScreenToWorld({screenPoint, 0}), camera->CullingMask()))
            hits.push_back(HitOn(collider->Object(), *camera));
    }
    std::stable_sort(hits.begin(), hits.end(), [](const PointerHit& a, const PointerHit& b) {
        // The larger comes first: camera depth decides, then interface over world, then layer,
        // then order. A world hit at camera depth 1 thus beats an interface hit at depth 0. Tied
        // colliders of one camera keep the order of FindAll, the lowest depth first.
        return std::tuple(a.Camera->Depth(), a.IsInterface, a.Layer, a.Order) >
               std::tuple(b.Camera->Depth(), b.IsInterface, b.Layer, b.Order);
    });
    return hits;
}

bool EventSystem::IsOverInterface(int finger) {
    // A finger that isn't found falls back on the pointer.
    const Finger* found = Touch::Find(finger);
    const auto hits = Raycast(found ? found->Position : Touch::Pointer());
    return std::any_of(hits.begin(), hits.end(), [](const PointerHit& hit) { return hit.IsInterface; });
}

float EventSystem::DragDistance() {
    constexpr float OnTheDesign = 12;
    // Grows with the height of the screen: at 720 the 12 becomes 8.
    return OnTheDesign * float(Window::Size().y) / Canvas::DesignSize.y;
}

bool EventSystem::IsAnswering() { return !Enabled().empty(); }

void EventSystem::OnEnabled() {
    Enabled().push_back(this);
    Touch::Fingers(); // they must know of the frame before this does
    _phase = FrameLoop::On(FramePhase::Input, Bind(this, &EventSystem::Process));
}

void EventSystem::OnDisabled() {
    std::erase(Enabled(), this);
    _phase.End();
    // The map is emptied first, so the handlers that are told can't disturb the walk. Presses and
    // drags end without a click.
    for (auto& [finger, pointer] : std::exchange(_pointers, {})) Up(pointer, false);
}

void EventSystem::Process() {
    // The others keep quiet until those before them are disabled.
    if (Enabled().front() != this) return;
    // A copy, as handlers run while it is walked.
    const std::vector<Finger> fingers(Touch::Fingers().begin(), Touch::Fingers().end());
    for (const Finger& finger : fingers) {
        // A finger that was already down when this began to listen has no pointer, and is left
        // alone until it presses anew.
        if (finger.IsWheel || (finger.Phase != TouchPhase::Began && !_pointers.contains(finger.Id))) continue;
        // Taken out meanwhile: whoever is told may switch this off.
        Pointer pointer = std::move(_pointers[finger.Id]);
        _pointers.erase(finger.Id);
        Follow(pointer, finger);
        const bool isOver = finger.Phase >= TouchPhase::Ended;
        if (IsRunning() && !isOver) _pointers[finger.Id] = std::move(pointer);
        // OnDisabled couldn't see this pointer in the map, so its press is ended here.
        if (!IsRunning() && !isOver) Up(pointer, false);
        if (!IsRunning()) return;
    }
    if (const float notches = Touch::Wheel(); notches != 0 && fingers.empty()) TurnWheel(notches);
}

void EventSystem::Follow(Pointer& pointer, const Finger& finger) {
    PointerEvent& event = pointer.Event;
    const auto hits = Raycast(finger.Position);
    event.Finger = finger.Id;
    event.Position = finger.Position;
    event.Delta = finger.Delta;
    event.Target = hits.empty() ? nullptr : hits[0].Object;
    // After a press that met something the camera stays, so WorldPosition is measured through the
    // same one for the whole drag.
    if (!hits.empty() && !event.Pressed) event.Camera = hits[0].Camera;
    switch (finger.Phase) {
    case TouchPhase::Began: return Down(pointer);
    case TouchPhase::Moved:
    case TouchPhase::Stationary: return Move(pointer);
    case TouchPhase::Ended: return Up(pointer, true);
    case TouchPhase::Canceled: return Up(pointer, false);
    }
}

void EventSystem::Down(Pointer& pointer) {
    PointerEvent& event = pointer.Event;
    event.PressPosition = event.Position;
    event.Pressed = event.Target;
    // These may be different objects: a button in a list can take press and click while the list
    // above it takes the drag.
    pointer.Press = Answering<IPressHandler>(event.Target);
    pointer.Click = Answering<IClickHandler>(event.Target);
    pointer.Drag = Answering<IDragHandler>(event.Target);
    InputField::LeaveUnlessOn(event.Target);
    Hover(pointer, event.Target);
    Tell(pointer.Drag, &IDragHandler::OnDragReady, event);
    Tell(pointer.Press, &IPressHandler::OnPointerDown, event);
}

void EventSystem::Move(Pointer& pointer) {
    PointerEvent& event = pointer.Event;
    Hover(pointer, event.Target);
    if (pointer.Drag && !event.IsDragging &&
        glm::distance(event.Position, event.PressPosition) > DragDistance()) {
        event.IsDragging = true;
        // A list that begins to move takes the press away from the button in it, which then gets
        // no click. Where one object answers both, the press goes on and may still end in a click.
        if (pointer.Press != pointer.Drag) {
            // Emptied before the call, so Up doesn't tell it again.
            Tell(std::exchange(pointer.Press, nullptr), &IPressHandler::OnPointerUp, event);
            pointer.Click = nullptr;
        }
        Tell(pointer.Drag, &IDragHandler::OnDragBegin, event);
    }
    if (event.IsDragging && event.Delta != glm::vec2(0)) Tell(pointer.Drag, &IDragHandler::OnDrag, event);
}

void EventSystem::Up(Pointer& pointer, bool isClick) {
    const PointerEvent& event = pointer.Event;
    Tell(pointer.Press, &IPressHandler::OnPointerUp, event);
    // A click needs the release over the same clickable object as the press. A label below it will
    // do, as Answering climbs from there.
    if (isClick && pointer.Click && Answering<IClickHandler>(event.Target) == pointer.Click)
        Tell(pointer.Click, &IClickHandler::OnPointerClick, event);
    if (event.IsDragging) Tell(pointer.Drag, &IDragHandler::OnDragEnd, event);
    Hover(pointer, nullptr);
}

void EventSystem::Hover(Pointer& pointer, SceneObject* object) {
    std::vector<Handle<SceneObject>> now;
    // From the object up to its root, so a parent stays hovered while the pointer moves between
    // its children: the child that is left hears the exit, the next one the enter, and the parent
    // nothing.
    for (; object; object = object->Parent()) now.push_back(object);
    const auto before = std::exchange(pointer.Hovered, now);
    if (before == now) return;
    const PointerEvent event = pointer.Event;
    auto isIn = [](const auto& list, const auto& object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (const auto& left : before)
        if (!isIn(now, left)) Tell(left, &IHoverHandler::OnPointerExit, event);
    for (const auto& entered : now)
        if (!isIn(before, entered)) Tell(entered, &IHoverHandler::OnPointerEnter, event);
}

/// The wheel scrolls what is under the mouse, or pinches the world.
void EventSystem::TurnWheel(float notches) {
    const auto hits = Raycast(Touch::Pointer());
    // Over the world, or over nothing at all, the wheel pinches: 2 notches give 200.
    if (hits.empty() || !hits[0].IsInterface) return Touch::Pinch(Touch::Pointer(), notches * 100);
    PointerEvent event;
    event.Position = Touch::Pointer();
    event.Scroll = notches;
    event.Target = hits[0].Object;
    event.Camera = hits[0].Camera;
    Tell(Handle(Answering<IScrollHandler>(hits[0].Object)), &IScrollHandler::OnScroll, event);
}

} // namespace Tallow
