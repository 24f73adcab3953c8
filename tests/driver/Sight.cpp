/*
 * Judges what a player could see and touch, from scene objects, cameras, canvases and the event
 * system. Searches give objects; WhyHidden then tests one for visibility, and ReachOf goes on from
 * there to what lies above it and whether it accepts input. Both answer with a reason in words,
 * where an empty string means that all is well. The layout checks use the same tests first, since
 * they take the area of an object for granted once it is shown. Nothing is stored here: each call
 * looks at the scenes as they are now.
 */
#include "tests/driver/Sight.h"

#include "platform/core/Text.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/interface/Collider.h"
#include "platform/interface/Control.h"
#include "platform/interface/EventSystem.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Text.h"
#include "platform/scene/Scenes.h"
#include "platform/system/NativeDialog.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow::Sight {
namespace {

Rect WholeScreen() { return Rect::Between({0, 0}, Window::Size()); }

bool Encloses(const Rect& outer, const Rect& inner) {
    // One pixel of tolerance on each side, so that rounding alone is no flaw.
    return outer.Grown(1).Contains(inner.Min()) && outer.Grown(1).Contains(inner.Max());
}

bool IsAtOrBelow(const SceneObject& object, const SceneObject& other) {
    return &object == &other || object.IsBelow(other);
}

std::vector<SceneObject*> AllRoots() {
    std::vector<SceneObject*> roots;
    auto add = [&](const Scene& scene) {
        for (SceneObject* root : scene.Roots()) roots.push_back(root);
    };
    for (const Scene* scene : Scenes::All()) add(*scene);
    // Objects that survive a change of scene are in a scene of their own, which is added to the
    // others here.
    add(Scenes::Surviving());
    return roots;
}

// Compares from the last name upwards. For "Shop/Play" the object itself must be Play; then its
// parents are climbed, a Panel between is passed over, and Shop uses up the names. If the root is
// reached with names left, it is no match.
bool GoesBy(const SceneObject& object, const std::vector<std::string>& names) {
    auto name = names.rbegin();
    if (object.Name() != *name) return false;
    for (const SceneObject* above = &object; above && name != names.rend(); above = above->Parent())
        if (above->Name() == *name) ++name;
    return name == names.rend();
}

Canvas* CanvasOf(const SceneObject& object) {
    // Without a RectTransform an object counts as part of the world, even below a canvas.
    return object.Get<RectTransform>() ? object.GetInParents<Canvas>() : nullptr;
}

Camera* CameraOf(const SceneObject& object) {
    if (Canvas* canvas = CanvasOf(object)) return canvas->Camera();
    // Of the cameras that draw to the screen and see the layer, the last in the list wins.
    Camera* last = nullptr;
    for (Camera* camera : Camera::AllEnabled())
        if (!camera->Target() && camera->Sees(object.Layer())) last = camera;
    return last;
}

float OpacityOf(const SceneObject& object) {
    // Groups multiply: two nested ones at 0.2 give 0.04, which WhyHidden already takes for faded
    // out.
    float opacity = 1;
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (auto* group = above->Get<CanvasGroup>(); group && group->IsRunning()) opacity *= group->Alpha();
    return opacity;
}

const Mask* MaskThatHides(const SceneObject& object) {
    // Starts at the parent, so a mask doesn't hide its own object. An object that is only partly
    // inside still counts as seen.
    for (const SceneObject* above = object.Parent(); above; above = above->Parent())
        if (auto* mask = above->Get<Mask>(); mask && mask->IsRunning())
            if (!WorldAreaOf(*above).Overlaps(WorldAreaOf(object))) return mask;
    return nullptr;
}

bool IsLegible(const Text& text) {
    return text.IsRunning() && text.Alpha() > 0 && !text.Value().empty() && IsShown(text.Object());
}

/// A label is met through its button.
bool Meets(const SceneObject& hit, const SceneObject& object) {
    const Control* control = object.GetInParents<Control>();
    return IsAtOrBelow(hit, object) || (control && control == hit.GetInParents<Control>());
}

// Gives what keeps a finger at this point from the object, or an empty string. The first hit of
// the event system decides for interface objects; for the world a second look at the colliders may
// follow.
std::string ObstacleAt(glm::vec2 point, const SceneObject& object) {
    if (!WholeScreen().Contains(point)) return "is off the screen";
    const auto hits = EventSystem::Raycast(point);
    if (!hits.empty() && Meets(*hits[0].Object, object)) return {};
    if (CanvasOf(object))
        return hits.empty() ? "takes no touches: the finger hit nothing" : "is covered by " + WhatIsAt(point);
    // Interface lies above the world, so a hit on it ends the search before the colliders are
    // asked.
    if (!hits.empty() && hits[0].IsInterface) return "is covered by " + WhatIsAt(point);

    // Not all of the world is touched through the event system.
    if (!object.GetInChildren<Collider>()) return {};
    // ReachOf comes here only after WhyHidden has found a camera for the object.
    Camera& camera = *CameraOf(object);
    const Collider* met = Collider::Find(camera.ScreenToWorld({point, 0}), camera.CullingMask());
    if (!met) return "takes no touches: the finger hit nothing";
    return IsAtOrBelow(met->Object(), object) ? "" : "is covered by " + met->Object().Path();
}

/// Things of the world have any shape: the middle first, then all over it.
Reach ReachInWorld(const SceneObject& object, const Rect& area) {
    // 25 points are tried, row by row from the middle one. In an area 200 x 100 with its corner at
    // (100, 200) the first is (200, 250), the next (170, 250). If all fail, the obstacle at the
    // centre is reported.
    constexpr float Shares[] = {0.5f, 0.35f, 0.65f, 0.2f, 0.8f};
    for (float y : Shares)
        for (float x : Shares)
            if (glm::vec2 point = area.Min() + area.Size() * glm::vec2(x, y);
                ObstacleAt(point, object).empty())
                return {point};
    return {area.Center(), ObstacleAt(area.Center(), object)};
}

std::string WhyDeaf(const SceneObject& object) {
    // A native dialog is exempt, as it is expected to answer while the game's input is off.
    if (!EventSystem::IsAnswering() && !object.GetInParents<NativeDialog>())
        return "can't be touched: the input is switched off";
    const Control* control = object.GetInParents<Control>();
    const auto* button = dynamic_cast<const CustomButton*>(control);
    // Either the control as a whole is unusable or, for a CustomButton, its own lock is on; an
    // object without a control is never deaf for this reason.
    return (control && !control->IsUsable()) || (button && button->IsLocked()) ? "is locked" : "";
}

std::string FlawOf(Text& text) {
    const TextMesh& mesh = text.Mesh();
    if (mesh.isCut) return "is cut";
    const glm::vec2 room = text.Rectangle().Size();
    // At a size of 40 the text may be 16 higher than its rectangle, but only 1 wider.
    const glm::vec2 slack{1, mesh.size * 0.4f}; // a line is taller than its letters
    if (glm::any(glm::greaterThan(mesh.textSize, room + slack)))
        return Format("spills, {0:0} x {1:0} in {2:0} x {3:0}", mesh.textSize.x, mesh.textSize.y, room.x,
                      room.y);
    return {};
}

/// Lists and the world move under the edges, and what fills the screen is meant to.
bool IsOutsideSafeArea(const SceneObject& control) {
    Canvas* canvas = CanvasOf(control);
    if (!canvas || canvas->Root().Mode() == CanvasMode::World || control.GetInParents<Mask>()) return false;
    const Rect area = *AreaOf(control);
    // A flaw only if neither holds the other: a control that covers the whole safe area, such as a
    // backdrop, passes, while one that sticks out on one side doesn't.
    return !Encloses(area, Window::SafeArea()) && !Encloses(Window::SafeArea(), area);
}

/// The frame of the window to whose content an object belongs.
const SceneObject* FrameAround(const SceneObject& object) {
    // The nearest pair of a Content directly below a Frame counts, so for nested windows it is the
    // inner one. Without such a pair there is no frame to leave.
    for (const SceneObject* above = object.Parent(); above && above->Parent(); above = above->Parent())
        if (above->Name() == "Content" && above->Parent()->Name() == "Frame") return above->Parent();
    return nullptr;
}

/// A text may lie half over the edge, as on a ribbon, and what is touched by a fifth.
bool IsOutsideFrame(const SceneObject& object) {
    const SceneObject* frame = object.GetInParents<Mask>() ? nullptr : FrameAround(object);
    if (!frame) return false;
    const Rect area = *AreaOf(object);
    // The area is shrunk by this much on each side before the test. A control of 100 x 50 loses 20
    // and 10, so a fifth may stick out; a text shrinks to its centre, which alone must lie inside.
    const glm::vec2 most = area.Size() * (object.Get<Control>() ? 0.2f : 0.5f);
    return !Encloses(*AreaOf(*frame), Rect::Between(area.Min() + most, area.Max() - most));
}

/// Whether a click does anything but sound.
struct Answered : CustomButton {
    static bool Is(CustomButton& button) {
        // The removal works on a local copy, so the button keeps its own listeners. OnClick is
        // left out because it is there on any such button and would hide that nobody else listens.
        // Toggles pass without listeners.
        Event<> listeners = button.Clicked();
        listeners.Remove(Bind(&button, &Answered::OnClick));
        return !listeners.IsEmpty() || dynamic_cast<CustomToggleButton*>(&button);
    }
};

} // namespace

std::vector<SceneObject*> Named(std::string_view path) {
    const std::vector<std::string> names = Split(path, '/');
    std::vector<SceneObject*> found;
    for (const SceneObject* root : AllRoots())
        root->ForEach([&](SceneObject& object) {
            if (GoesBy(object, names)) found.push_back(&object);
        });
    return found;
}

std::vector<SceneObject*> Reading(std::string_view words) {
    std::vector<SceneObject*> found;
    // The search minds upper and lower case, and finds the words anywhere within a text.
    for (const Text* text : Scenes::FindComponents<Text>())
        if (text->Value().find(words) != words.npos && IsLegible(*text)) found.push_back(&text->Object());
    return found;
}

Rect WorldAreaOf(const SceneObject& object) {
    if (CanvasOf(object)) return object.Get<RectTransform>()->WorldArea();
    std::optional<Rect> drawn;
    // The areas of all running renderers below the object are joined. If there are none, the
    // result is a rectangle without size at its position.
    for (const Renderer* renderer : object.GetAllInChildren<Renderer>())
        if (renderer->IsRunning()) drawn = drawn ? drawn->Joined(renderer->Bounds()) : renderer->Bounds();
    return drawn.value_or(Rect::Between(object.Position(), object.Position()));
}

std::optional<Rect> OnScreen(const Rect& worldArea, const SceneObject& object) {
    const Camera* camera = CameraOf(object);
    if (!camera) return {};
    // Two opposite corners are enough for an upright rectangle.
    return Rect::Between(camera->WorldToScreen({worldArea.Min(), 0}),
                         camera->WorldToScreen({worldArea.Max(), 0}));
}

std::optional<Rect> AreaOf(const SceneObject& object) { return OnScreen(WorldAreaOf(object), object); }

std::optional<glm::vec2> OriginOf(const SceneObject& object) {
    const Camera* camera = CameraOf(object);
    return camera ? std::optional<glm::vec2>(camera->WorldToScreen(object.Position())) : std::nullopt;
}

std::string WhyHidden(const SceneObject& object) {
    constexpr float Faint = 0.05f;
    // Goes up from the object, so the reason names the nearest one that is switched off. A
    // disabled canvas hides what is below it just as an inactive object does.
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        const Canvas* canvas = above->Get<Canvas>();
        if (!above->IsActive() || (canvas && !canvas->IsEnabled()))
            return "is hidden: " + above->Name() + " is switched off";
    }
    if (OpacityOf(object) < Faint) return "is hidden: it is faded out";
    // A zero in either x or y leaves nothing to draw, and the product catches both.
    if (const glm::vec3 scale = object.WorldScale(); scale.x * scale.y == 0)
        return "is hidden: its scale is 0";
    const auto area = AreaOf(object);
    if (!area) return "is hidden: no camera sees it";
    if (const Mask* mask = MaskThatHides(object))
        return "is hidden: it lies outside of " + mask->Object().Path();
    return area->Overlaps(WholeScreen()) ? "" : "is off the screen";
}

Reach ReachOf(const SceneObject& object) {
    // Comes first because the next line relies on an area, which exists only if a camera sees the
    // object.
    if (std::string why = WhyHidden(object); !why.empty()) return {{}, why};
    const Rect area = *AreaOf(object);
    if (!CanvasOf(object)) return ReachInWorld(object, area);
    const std::string obstacle = ObstacleAt(area.Center(), object);
    // What lies in the way is named before a lock or input that is off, so the latter two are
    // reported only for an object that the finger does meet. Only the centre is tried here, unlike
    // for things of the world.
    return {area.Center(), obstacle.empty() ? WhyDeaf(object) : obstacle};
}

std::string WhatIsAt(glm::vec2 point) {
    const auto hits = EventSystem::Raycast(point);
    return hits.empty() ? "nothing" : hits[0].Object->Path();
}

std::vector<std::string> FlawsOf(const SceneObject& root) {
    std::vector<std::string> flaws;
    for (Text* text : root.GetAllInChildren<Text>())
        if (std::string flaw = IsLegible(*text) ? FlawOf(*text) : ""; !flaw.empty())
            flaws.push_back(Format("{0} {1}: \"{2}\"", text->Object().Path(), flaw, text->Value()));
    for (const Control* control : root.GetAllInChildren<Control>())
        if (IsShown(control->Object()) && IsOutsideSafeArea(control->Object()))
            flaws.push_back(control->Object().Path() + " is outside the safe area");
    root.ForEach([&](SceneObject& object) {
        const Text* text = object.Get<Text>();
        // A text is judged by its legibility, anything else only if it is a control; plain
        // pictures may leave the frame. Both tests include IsShown, so IsOutsideFrame can count on
        // an area.
        if (text ? IsLegible(*text) : object.Get<Control>() && IsShown(object))
            if (IsOutsideFrame(object)) flaws.push_back(object.Path() + " is outside its window's frame");
    });
    return flaws;
}

std::vector<std::string> Flaws() {
    std::vector<std::string> flaws;
    for (const SceneObject* root : AllRoots()) {
        std::ranges::move(FlawsOf(*root), std::back_inserter(flaws));
        // Unusable buttons are left out, and so are hidden ones, whose listeners may not be set
        // yet.
        for (CustomButton* button : root->GetAllInChildren<CustomButton>())
            if (IsShown(button->Object()) && button->IsUsable() && !Answered::Is(*button))
                flaws.push_back(button->Object().Path() + " answers no click");
    }
    return flaws;
}

} // namespace Tallow::Sight
