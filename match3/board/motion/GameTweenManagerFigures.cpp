// The motions of what crosses the board without being a chip: the figures of bonuses, honey and bees.
#include "match3/board/motion/GameTweenManager.h"

#include "match3/board/GameM3Settings.h"
#include "match3/board/SkeletonPlayer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Animator.h"

#include <cmath>

namespace Tallow {

using namespace GameM3Settings;

// Chains three linear legs: the run in from off the path, the walk along the waypoints and the run
// out. `seconds` covers only the walk, so the whole takes `seconds + (in + out) * timePerCell`.
// The figure is held by reference to the end and is destroyed here, so the caller must not destroy
// it too.
Sequence GameTweenManager::MoveByPath(SceneObject& figure, QuillEngine::BonusType type, float seconds,
                                      std::span<const glm::vec3> waypoints,
                                      std::function<void(int)> waypointCallback, Callback hideCallback,
                                      Callback finishCallback) {
    if (waypoints.empty()) throw ArgumentError("A path needs a waypoint");
    struct Way {
        glm::vec3 Step;
        float TimePerCell, InCells, OutCells;
    };
    auto [step, timePerCell, in, out] =
        type == QuillEngine::BonusType::Tractor
            ? Way{{CellSize, 0, 0}, TractorMoveTimePerCell, TractorInCells, TractorOutCells}
            : Way{{0, CellSize, 0}, RoosterMoveTimePerCell, RoosterInCells, RoosterOutCells};
    // The figure starts `in` cells before the first waypoint, along x for a tractor and along y
    // for the other type. With a cell of 100 and `in` of 2, a tractor whose first waypoint is at x
    // 300 starts at x 100.
    figure.SetLocalPosition(waypoints.front() - step * in);
    Sequence sequence;
    sequence.Append(Tween::LocalMove(figure, waypoints.front(), in * timePerCell).SetEase(Ease::Linear))
        .Append(Tween::LocalMoveAlong(figure, waypoints, seconds)
                    .SetEase(Ease::Linear)
                    .OnWaypoint(std::move(waypointCallback)))
        .Append(Tween::LocalMove(figure, waypoints.back() + step * out, out * timePerCell)
                    .SetEase(Ease::Linear)
                    .OnStart(std::move(hideCallback)));
    // The figure is destroyed before `finishCallback` runs, so that callback must not use it.
    sequence.SetTarget(figure).OnEnd([&figure, finishCallback = std::move(finishCallback)] {
        figure.Destroy();
        if (finishCallback) finishCallback();
    });
    return sequence;
}

Task<> GameTweenManager::RemoveHoney(glm::vec3 from, glm::vec3 to, int indexDiff, SpriteRenderer& comb,
                                     float scale) {
    constexpr const char* Rising = "HoneyFlyCollect";
    // A copy held by the coroutine, so the steps after a wait don't read it from the manager.
    const HoneyAnimationData config = honeyConfig;
    Handle<SceneObject> honey = &config.Template.Instantiate();
    honey->SetPosition(from);
    honey->SetLocalScale({config.FromScale * scale, config.FromScale * scale, 1});
    auto& picture = *honey->GetInChildren<SpriteRenderer>();
    // The flying honey takes over the comb's picture, and only then is the comb emptied; the other
    // way round the picture would be lost. `comb` isn't touched after the first wait.
    picture.SetSprite(comb.Sprite());
    comb.SetSprite(nullptr);
    if (auto* animator = honey->Get<Animator>()) {
        animator->Play(Rising);
        co_await Seconds(animator->ClipLength(Rising));
        // The object may have been destroyed while the clip played, hence the check here and again
        // after the flight.
        if (!honey) co_return;
    }
    // With 0.3 from the centre, 0.1 per cell and a difference of 5, the flight takes 0.8 seconds.
    // Scale, fade and move share this time, so waiting for the move alone is enough.
    float seconds = config.TimeFromCenter + config.TimePerCell * float(indexDiff);
    Tween::Scale(*honey, {config.ToScale, config.ToScale, 1}, seconds).SetEase(config.ScaleCurve);
    picture.SetAlpha(config.FromAlpha);
    Tween::Fade(picture, config.ToAlpha, seconds).SetEase(config.AlphaCurve);
    Tween flight = Tween::Move(*honey, to, seconds).SetEase(config.MoveCurve);
    co_await flight.Over();
    if (honey) honey->Destroy();
}

void GameTweenManager::MoveBee(const glm::vec3& to, int indexDiff, int beeIndex,
                               std::function<void(int)> callback) {
    const BeeAnimationData& config = beeConfig;
    // More bees than entries wrap around: with 3 entries, bee 4 takes entry 1. An empty list gives
    // the defaults and avoids a division by zero.
    BeeMoveData move =
        config.BeeData.empty() ? BeeMoveData{} : config.BeeData[size_t(beeIndex) % config.BeeData.size()];
    float seconds = move.TimeFromCenter + move.TimePerCell * float(indexDiff);
    SceneObject& bee = config.Template.Instantiate();
    if (bonusTransform) bee.SetPosition(bonusTransform->Position());
    if (auto* skeleton = bee.GetInChildren<Skeleton>()) SkeletonPlayer(skeleton).Idle("02_fly", true);

    // Turns the bee along its last step, taking its picture to point up at angle 0: a step to the
    // right gives -90 degrees. The last position is shared, so copies of this function keep one
    // memory of it. A step of zero has no direction and leaves the angle alone.
    auto lookAhead = [&bee, last = std::make_shared<glm::vec3>(bee.Position())] {
        glm::vec3 way = bee.Position() - std::exchange(*last, bee.Position());
        if (way != glm::vec3(0)) bee.SetLocalAngles({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
    };
    auto arrive = [&bee, beeIndex, callback = std::move(callback)] {
        bee.Destroy();
        callback(beeIndex);
    };
    bee.SetLocalScale({config.FromScale, config.FromScale, 1});
    Tween::Scale(bee, {config.ToScale, config.ToScale, 1}, seconds).SetEase(config.ScaleCurve);
    // X and Y run on curves of their own over the same time, which bends the path. Only the Y
    // tween turns the bee and ends it.
    Tween::Move(bee, Axis::X, to.x, seconds).SetEase(move.MoveXCurve);
    Tween::Move(bee, Axis::Y, to.y, seconds).SetEase(move.MoveYCurve).OnUpdate(lookAhead).OnEnd(arrive);
}

} // namespace Tallow
