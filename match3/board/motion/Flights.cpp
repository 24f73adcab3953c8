/*
 * Makes thrown objects from templates, moves them, and removes them after a delay. Hide and
 * LeaveBehind both end in DestroyAfter, which owns the last step of an object's life.
 */
#include "match3/board/motion/Flights.h"

#include "match3/board/GameM3Settings.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Animator.h"

namespace Tallow {

SceneObject& Flights::MakeAt(const TemplateOf<SceneObject>& flyer, const glm::vec3& position) {
    SceneObject& object = flyer.Instantiate();
    object.SetPosition(position);
    return object;
}

float Flights::CellsBetween(glm::vec2 from, glm::vec2 to) {
    return glm::distance(from, to) / GameM3Settings::CellSize;
}

Tween Flights::Fly(SceneObject& object, const glm::vec3& to, const FlightCurves& curves, float seconds) {
    // Two tweens of equal length, one for each axis, so unlike curves bend the path. Z stays as it
    // was.
    Tween::Move(object, Axis::X, to.x, seconds).SetEase(curves.X);
    return Tween::Move(object, Axis::Y, to.y, seconds).SetEase(curves.Y);
}

void Flights::Hide(SceneObject& trail, float seconds) {
    if (auto* picture = trail.GetInChildren<SpriteRenderer>()) picture->SetEnabled(false);
    if (auto* animator = trail.Get<Animator>()) animator->SetTrigger("RayDestroy");
    DestroyAfter(trail, seconds);
}

void Flights::DestroyAfter(SceneObject& object, float seconds, std::function<void()> callback) {
    Sequence().AppendInterval(seconds).SetTarget(object).OnEnd([&object, callback] {
        object.Destroy();
        // The object has been told to go by now, so the callback must not use it.
        if (callback) callback();
    });
}

void Flights::LeaveBehind(const SceneObject& gone, const TemplateOf<ClipPlayer>& remains) {
    if (!remains) return;
    // Placed beside what goes, under the same parent, so that it isn't destroyed along with it.
    ClipPlayer& player = remains.Instantiate(gone.Parent());
    player.Object().SetPosition(gone.Position());
    DestroyAfter(player.Object(), player.GetClip()->Length);
}

} // namespace Tallow
