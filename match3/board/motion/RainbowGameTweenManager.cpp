/*
 * Flies short-lived objects across the board: trails to the rainbow meter or the moves, the thrown
 * rainbow, its rays, and cookies. Each flight instantiates a template at its start, moves it along
 * configured curves, then hides or destroys it and reports through a callback. Except for the
 * thrown rainbow, their time grows with the distance in cells. The combining of two rainbows
 * differs, since it moves objects that the caller owns and leaves them alive.
 */
#include "match3/board/motion/RainbowGameTweenManager.h"

#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/EffectsManager.h"
#include "platform/motion/ClipPlayer.h"
#include "toolkit/ornaments/RainbowRayLineGenerator.h"

#include <cmath>

namespace Tallow {

REGISTER_COMPONENT(RainbowGameTweenManager);

using namespace Flights;

// The count also bounds the index into the curves in `MoveToRainbow`, so it must not exceed the
// four sets there.
static int TrailsOf(RemoveSources source) {
    switch (source) {
    case RemoveSources::Bomb: return 2;
    case RemoveSources::Dynamite: return 3;
    case RemoveSources::Barrel: return 4;
    default: return 1;
    }
}

void RainbowGameTweenManager::MoveToRainbow(const glm::vec3& position, RemoveSources source,
                                            std::function<void(RemoveSources)> callback,
                                            RainbowTemplateType type) {
    bool isBubble = type == RainbowTemplateType::Bubble;
    // A hidden meter drops the call without a callback, so a caller must not wait for one. Bubble
    // trails go to the moves and ignore the meter.
    if (!isBubble && !_isRainbowActive) return;
    glm::vec3 target = (isBubble ? movesTransform : rainbowTransform)->Position();
    // Five cells at the default 0.08 take 0.4 seconds. All trails of one call share this time and
    // differ only in their curves: dynamite uses the petard, bomb and dynamite sets.
    float seconds = CellsBetween(position, target) * crossToRainbowTrailTimePerCell;
    const FlightCurves* ways[] = {&*petardCurves, &*bombCurves, &*dynamiteCurves, &*barrelCurves};
    for (int i = 0; i < TrailsOf(source); ++i) {
        SceneObject& trail = MakeAt(isBubble ? *trailBubbleObject : *trailObject, position);
        Fly(trail, target, *ways[i], seconds)
            .OnEnd([&trail, delay = *particlesTrailHideTime, i, source, callback] {
                Hide(trail, delay);
                // The first trail alone reports, so several trails still fill the meter once.
                if (i > 0) return;
                PlayFieldSound(AudioClipNames::RainbowFill);
                callback(source);
            });
    }
}

void RainbowGameTweenManager::ThrowRainbow(const glm::vec3& position, float scale, Callback callback) {
    constexpr float Seconds = GameM3Settings::ThrowRainbowTime;
    PlayFieldSound(AudioClipNames::RainbowMoveToField);
    SceneObject& rainbow = MakeAt(rainbowObject, rainbowTransform->Position());
    Fly(rainbow, position, throwCurves, Seconds);
    Tween::Scale(rainbow, glm::vec3(scale), Seconds);
    auto* player = rainbow.Get<ClipPlayer>();
    // The callback follows the length of the object's clip, if it has a player, and not its
    // arrival.
    DestroyAfter(rainbow, player ? player->GetClip()->Length : Seconds, std::move(callback));
    EffectsManager::PlayEffect(EffectsType::RainbowThrow, rainbow.Position());
}

void RainbowGameTweenManager::ExplosionObjectMove(const glm::vec3& from, const glm::vec3& to,
                                                  Callback callback) {
    // Without a ray template the callback runs at once, inside this call, so the caller's chain
    // still goes on.
    if (!*rainbowRayObject) return callback();
    SceneObject& ray = MakeAt(rainbowRayObject, from);
    if (auto* line = ray.GetInChildren<RainbowRayLineGenerator>()) line->SetEnds(from, to);
    // The ray's picture lies along x at angle 0; a target straight above gives 90 degrees.
    ray.SetLocalAngles({0, 0, glm::degrees(std::atan2(to.y - from.y, to.x - from.x))});
    Fly(ray, to, exploCurves, CellsBetween(from, to) * explosionTimePerCell)
        .OnEnd([&ray, delay = *particlesRayHideTime, callback] {
            Hide(ray, delay);
            callback();
        });
}

void RainbowGameTweenManager::CookieThrow(const glm::vec3& from, const glm::vec3& to, Callback callback) {
    const CookieAnimationData& config = cookieConfig;
    // With the defaults, a throw over five cells takes 0.25 + 5 * 0.06 = 0.55 seconds.
    float seconds = config.StartTime + CellsBetween(from, to) * config.TimePerCell;
    SceneObject& cookie = MakeAt(config.Template, from);
    cookie.SetLocalScale({config.FromScale, config.FromScale, 1});
    Tween::Scale(cookie, {config.ToScale, config.ToScale, 1}, seconds).SetEase(config.ScaleCurve);
    Fly(cookie, to, config.ThrowCurves, seconds).OnEnd([&cookie, callback] {
        callback();
        cookie.Destroy();
    });
}

void RainbowGameTweenManager::RainbowCombine(SceneObject& first, SceneObject& second, Callback callback) {
    glm::vec3 way = first.Position() - second.Position();
    // The rainbows count as lying side by side only if their x differs by more than 1, so a tiny
    // offset in a column still counts as vertical.
    bool isSideways = std::abs(way.x) > 1;
    EffectsManager::PlayEffect(
        EffectsType::RainbowCombine, (first.Position() + second.Position()) / 2.f,
        [&](SceneObject& effect) { effect.SetLocalAngles({0, 0, isSideways ? 0 : 90}); });
    // The sign of `way` points from the second to the first, so each moves away from the other.
    // With the default 20 and the first on the left, the first moves by -20 and the second by +20.
    glm::vec3 apart = isSideways ? glm::vec3(std::copysign(*rainbowCombineMovingValue, way.x), 0, 0)
                                 : glm::vec3(0, std::copysign(*rainbowCombineMovingValue, way.y), 0);
    Tween::MoveBy(first, apart, rainbowCombineMovingTime).SetEase(rainbowCombineMoveCurve);
    // Both tweens last equally long; the callback hangs on one of them so that it comes once.
    Tween::MoveBy(second, -apart, rainbowCombineMovingTime)
        .SetEase(rainbowCombineMoveCurve)
        .OnEnd(std::move(callback));
}

} // namespace Tallow
