/*
 * Finds things on the screen and handles them as a player would, by simulated touches, keys and
 * typed text. A `Thing` becomes a list of candidate objects, `Aim` waits until exactly one of them
 * can be touched, and the point that it gives goes to `TouchAt` or `Stroke`, which press, play
 * frames and lift. Gestures that start from a bare point skip the aim and touch whatever lies
 * there. Frames are played between the input calls, so that the game meets each state of the
 * finger in turn.
 */
#include "tests/driver/Driver.h"

#include "platform/graphics/Window.h"
#include "platform/interface/InputField.h"
#include "platform/interface/Touch.h"
#include "platform/system/NativeDialog.h"

#include <SDL_events.h>

namespace Tallow {
namespace {

/// Seconds that the finger waits for a thing to come within its reach.
constexpr double Hesitation = 5;

// Works on its own copy of the list, so the caller can fall back on the full one when nothing is
// left.
std::vector<SceneObject*> Those(std::vector<SceneObject*> objects, bool (*condition)(const SceneObject&)) {
    std::erase_if(objects, [&](const SceneObject* object) { return !condition(*object); });
    return objects;
}

std::string PathsOf(const std::vector<SceneObject*>& objects) {
    std::vector<std::string> paths;
    for (const SceneObject* object : objects) paths.push_back(object->Path());
    return Join(paths, ", ");
}

std::string ObstaclesOf(const std::vector<SceneObject*>& objects) {
    std::vector<std::string> lines;
    for (const SceneObject* object : objects)
        lines.push_back(object->Path() + " " + Sight::ReachOf(*object).Obstacle);
    return lines.empty() ? "there is no such thing" : Join(lines, "; ");
}

std::vector<SceneObject*> Labelled(const std::string& label) {
    auto texts = Sight::Reading(label);
    // `Reading` also finds texts that merely hold the label, so "OK" must not match "OK, later".
    std::erase_if(texts, [&](const SceneObject* text) { return text->Get<Text>()->Value() != label; });
    return texts;
}

/// How many pixels of the screen a unit of the design has.
float DesignPixel() { return float(Window::Size().y) / Canvas::DesignSize.y; }

} // namespace

std::vector<SceneObject*> Driver::Candidates(const Thing& thing) {
    // An object that was given but is gone yields an empty list. It isn't searched for by its
    // path, which could turn up another of the same name.
    if (!thing.Object) return Sight::Named(thing.Path);
    return *thing.Object ? std::vector{thing.Object->Get()} : std::vector<SceneObject*>();
}

SceneObject& Driver::Find(const Thing& thing) {
    auto found = Candidates(thing);
    if (found.empty()) Fail("There is no " + thing.Path);
    // Each condition narrows the list only if something meets it. Of three with the name, two
    // shown and one of those touchable, the last is meant; a single hidden one is still found.
    for (auto* condition : {Sight::IsShown, Sight::CanBeTouched})
        if (auto better = Those(found, condition); !better.empty()) found = better;
    if (found.size() > 1) Fail(thing.Path + " could be any of " + PathsOf(found));
    return *found[0];
}

bool Driver::Sees(const Thing& thing) { return !Those(Candidates(thing), Sight::IsShown).empty(); }

std::string Driver::TextOf(const Thing& thing) {
    const Text* text = Find(thing).GetInChildren<Text>();
    if (!text) Fail(thing.Path + " has no text");
    return text->Value();
}

glm::vec2 Driver::PointOf(const Thing& thing) {
    const auto area = Sight::AreaOf(Find(thing));
    if (!area) Fail("No camera sees " + thing.Path);
    return area->Center();
}

glm::vec2 Driver::Aim(const std::string& what, const std::function<std::vector<SceneObject*>()>& candidates) {
    std::vector<SceneObject*> reached;
    // Leaves its finds in `reached`, so the list always stems from the latest look. It is tried
    // once before `PlayUntil`, which plays a frame at least.
    auto isReached = [&] { return !(reached = Those(candidates(), Sight::CanBeTouched)).empty(); };
    if (!isReached() && !PlayUntil(isReached, Hesitation))
        Fail("Can't touch " + what + ": " + ObstaclesOf(candidates()));
    if (reached.size() > 1) Fail(what + " could be any of " + PathsOf(reached));

    PlayFor(Reaction);
    // What is still flying in would slip from under the finger; what never rests is touched all the same.
    const Handle<SceneObject> object = reached[0];
    Sight::Reach reach = Sight::ReachOf(*object);
    // The result is ignored on purpose: after the wait only an obstacle counts as a failure, not
    // movement.
    PlayUntil(
        [&] {
            const glm::vec2 before = reach.Point;
            reach = object ? Sight::ReachOf(*object) : Sight::Reach{{}, "is gone"};
            // At rest means less than 2 pixels from the frame before: a step of 1.5 passes, one of
            // 3 doesn't.
            return reach.Obstacle.empty() && glm::distance(reach.Point, before) < 2;
        },
        Hesitation);
    if (!reach.Obstacle.empty()) Fail("Can't touch " + what + ": it " + reach.Obstacle);
    return reach.Point;
}

glm::vec2 Driver::Aim(const Thing& thing) {
    return Aim(thing.Path, [&] { return Candidates(thing); });
}

void Driver::TouchAt(glm::vec2 point, double seconds) {
    Touch::Press(point);
    // Even a touch of 0 seconds is seen as down for this frame.
    PlayFrame();
    PlayFor(seconds);
    Lift();
}

void Driver::Lift() {
    Touch::Release();
    PlayFrame();
    PlayFrame(); // the finger is gone, and what it set off has begun
}

void Driver::Tap(const Thing& thing) {
    // Noted before the aim, so that the diary of a failure names the deed that was tried.
    Note("Tap " + thing.Path);
    TouchAt(Aim(thing), 0);
}

void Driver::TapText(const std::string& text) {
    Note("Tap \"" + text + "\"");
    TouchAt(Aim("\"" + text + "\"", [&] { return Labelled(text); }), 0);
}

bool Driver::TapAny(const std::vector<SceneObject*>& things) {
    const auto seen =
        std::ranges::find_if(things, [](SceneObject* thing) { return Sight::CanBeTouched(*thing); });
    if (seen == things.end()) return false;
    // The thing may vanish or be covered during the reaction. Then no tap is made, yet the answer
    // is still true, for it tells what could be touched at first sight.
    const Handle<SceneObject> thing = *seen;
    PlayFor(Reaction);
    if (const Sight::Reach reach = thing ? Sight::ReachOf(*thing) : Sight::Reach{{}, "is gone"};
        reach.Obstacle.empty()) {
        Note("Tap at " + Sight::WhatIsAt(reach.Point));
        TouchAt(reach.Point, 0);
    }
    return true;
}

void Driver::TapAt(glm::vec2 point) {
    PlayFor(Reaction);
    // Noted after the reaction, so that it names what lies there when the finger comes down.
    Note("Tap at " + Sight::WhatIsAt(point));
    TouchAt(point, 0);
}

void Driver::Hold(const Thing& thing, double seconds) {
    Note("Hold " + thing.Path);
    TouchAt(Aim(thing), seconds);
}

void Driver::Press(const Thing& thing) {
    Note("Press " + thing.Path);
    // `Aim` plays its frames before the finger goes down. The touch then stays until `Lift` or
    // `CancelTouch`.
    Touch::Press(Aim(thing));
    PlayFrame();
}

void Driver::CancelTouch() {
    Note("Cancel the touch");
    Touch::Cancel();
    PlayFrame();
    PlayFrame();
}

void Driver::Stroke(const std::vector<std::pair<glm::vec2, glm::vec2>>& ways, double seconds) {
    // Counts 60 frames to the second, so 0.3 seconds make 18. At least one frame is needed to
    // reach the end, and to keep the division below from zero.
    const int fingers = int(ways.size()), frames = std::max(int(seconds * 60), 1);
    for (int finger = 0; finger < fingers; ++finger) {
        Touch::Press(ways[finger].first, finger);
        PlayFrame();
    }
    // Starts at 1 and includes the last frame, where the share is 1 and each finger stands exactly
    // at its end.
    for (int frame = 1; frame <= frames; ++frame) {
        for (int finger = 0; finger < fingers; ++finger)
            Touch::Move(glm::mix(ways[finger].first, ways[finger].second, float(frame) / float(frames)),
                        finger);
        PlayFrame();
    }
    // The first finger is left to `Lift`, which also plays the closing frames.
    for (int finger = 1; finger < fingers; ++finger) Touch::Release(finger);
    Lift();
}

void Driver::Drag(const Thing& thing, glm::vec2 by, double seconds) {
    Note("Drag " + thing.Path);
    const glm::vec2 from = Aim(thing);
    Stroke({{from, from + by}}, seconds);
}

void Driver::DragAt(glm::vec2 from, glm::vec2 to, double seconds) {
    Note("Drag at " + Sight::WhatIsAt(from));
    Stroke({{from, to}}, seconds);
}

void Driver::Pinch(glm::vec2 center, float factor, double seconds) {
    Note(Format("Pinch by {0}", factor));
    // The wider end of the gesture is 300 design units from the center. A factor of 2 goes from
    // 150 to 300, one of 0.5 from 300 to 150.
    const glm::vec2 widest(300 * DesignPixel(), 0), from = widest / std::max(factor, 1.f), to = from * factor;
    center.x =
        std::clamp(center.x, widest.x, float(Window::Size().x) - widest.x); // no finger leaves the screen
    Stroke({{center - from, center - to}, {center + from, center + to}}, seconds);
}

void Driver::Type(const Thing& field, std::string_view text) {
    Tap(field);
    const auto* input = Find(field).GetInChildren<InputField>();
    // The tap must have made the field active, or the keys below would go elsewhere.
    if (!input || !input->IsActive()) Fail(field.Path + " takes no typing");
    PressKey(SDLK_END);
    // Sends one UTF-8 character per event. "é" is the bytes c3 a9, and a9 & c0 is 80, so both go
    // together. The unused bytes of the event are zero and end its string.
    for (size_t next = 0; next < text.size();) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        char* letter = event.text.text;
        do *letter++ = text[next++];
        while (next < text.size() && (text[next] & 0xc0) == 0x80); // the rest of a letter's bytes
        Window::Input().Raise(event);
        PlayFrame();
    }
}

void Driver::PressKey(int key) {
    // Down and up are a frame apart, so that the key is held for one frame.
    for (Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
        Window::Input().Raise(SDL_Event{.key = {.type = type, .keysym = {.sym = key}}});
        PlayFrame();
    }
}

void Driver::Answer(const std::string& label) {
    // A dialog gets the full `Patience` of 30 seconds to come, where `TapText` alone would give up
    // after 5.
    Await("a native dialog", [] { return NativeDialog::Current() != nullptr; });
    TapText(label);
}

void Driver::Follow(const Thing& hand) {
    constexpr double Watching = 3; // seconds, in which a hand shows its gesture at least once
    const float shortestDrag = 60 * DesignPixel();
    Note("Follow " + hand.Path);
    const Handle<SceneObject> object = &AwaitShown(hand);
    std::vector<glm::vec2> way;
    PlayUntil(
        [&] {
            // Frames in which the hand is hidden leave no point. The watch ends early if the hand
            // is destroyed, and the points so far are used.
            if (object && Sight::IsShown(*object)) way.push_back(*Sight::OriginOf(*object));
            return !object;
        },
        Watching);
    if (way.empty()) Fail(hand.Path + " went before it could be followed");

    // A gesture is drawn out slowly and taken back at once, so most frames move its way.
    auto farthestFrom = [&](glm::vec2 point) {
        return std::ranges::max(way, {}, [&](glm::vec2 other) { return glm::distance(point, other); });
    };
    // Finds the two ends of a straight way from any start. If the hand is first seen at 40 on a
    // way from 0 to 100, the farthest is 100, and the farthest from there is 0.
    const glm::vec2 one = farthestFrom(way[0]), other = farthestFrom(one);
    // So short a way is taken for a hand that stays and only bobs, and its middle is tapped.
    if (glm::distance(one, other) < shortestDrag) return TapAt((one + other) / 2.f);
    int votes = 0;
    // Each step votes for the direction it moves in, and a pause counts 0. With 40 steps towards
    // `other` and 5 back, the sum is 35 and the drag goes from `one` to `other`.
    for (size_t i = 1; i < way.size(); ++i)
        votes += int(glm::sign(glm::dot(way[i] - way[i - 1], other - one)));
    votes > 0 ? DragAt(one, other) : DragAt(other, one);
}

} // namespace Tallow
