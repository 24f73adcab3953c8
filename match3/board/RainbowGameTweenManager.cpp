/*
 * Moves the objects of two rainbow effects and calls back when a motion has ended. A ray flies to
 * its target with a curve for each axis, and two chips are pushed apart around a shared effect. In
 * both, two tweens of equal length run side by side and just the second one carries the callback.
 */
#include "match3/board/RainbowGameTweenManager.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/EffectsManager.h"
#include "match3/board/GameTweenManager.h"
#include "platform/graphics/SpriteRenderer.h"
#include "platform/motion/Tween.h"

#include <cmath>

namespace Tallow {

REGISTER_COMPONENT(RainbowGameTweenManager);

void RainbowGameTweenManager::ExplosionObjectMove(const glm::vec3& from, const glm::vec3& to, Callback callback) {
    // Without a template there is nothing to fly, but the caller must still go on.
    if (!*rainbowRayObject) return callback();
    SceneObject& ray = rainbowRayObject->Instantiate();
    ray.SetPosition(from);
    ray.SetLocalAngles({0, 0, glm::degrees(std::atan2(to.y - from.y, to.x - from.x))});
    // The speed is constant: three cells at 0.05 seconds each take 0.15 seconds.
    float seconds = glm::distance(from, to) / BoardGeometry::CellSize * explosionTimePerCell;
    Tween::Move(ray, Axis::X, to.x, seconds).SetEase(exploXCurve);
    auto arrive = [ray = Handle(&ray), seconds = *particlesRayHideTime, callback = std::move(callback)] {
        if (auto* picture = ray->GetInChildren<SpriteRenderer>()) picture->SetEnabled(false);
        GameTweenManager::Instance()->Wait(seconds, [ray] { // its particles are still seen
            // The ray may be gone before the wait ends, for instance with its scene.
            if (ray) ray->Destroy();
        });
        // The caller goes on at arrival and doesn't wait for the particles.
        callback();
    };
    Tween::Move(ray, Axis::Y, to.y, seconds).SetEase(exploYCurve).OnEnd(std::move(arrive));
}

void RainbowGameTweenManager::RainbowCombine(SceneObject& first, SceneObject& second, Callback callback) {
    glm::vec3 way = first.Position() - second.Position();
    // Neighbours in a column differ hardly at all in x, so a larger distance means that they share
    // a row.
    bool isSideways = std::abs(way.x) > 1;
    EffectsManager::PlayEffect(EffectsType::RainbowCombine, (first.Position() + second.Position()) / 2.f,
                               [&](SceneObject& effect) { effect.SetLocalAngles({0, 0, isSideways ? 0 : 90}); });
    // The sign drives the first chip away from the second: if it stands to the left, way.x is
    // negative and 20 becomes -20, while the second gets +20.
    glm::vec3 apart = isSideways ? glm::vec3(std::copysign(*rainbowCombineMovingValue, way.x), 0, 0)
                                 : glm::vec3(0, std::copysign(*rainbowCombineMovingValue, way.y), 0);
    Tween::MoveBy(first, apart, rainbowCombineMovingTime).SetEase(rainbowCombineMoveCurve);
    Tween::MoveBy(second, -apart, rainbowCombineMovingTime).SetEase(rainbowCombineMoveCurve).OnEnd(std::move(callback));
}

} // namespace Tallow
