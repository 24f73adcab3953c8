/*
 * Measures what one frame costs while much is in motion, first with 500 separate tweens, then with
 * 100 animators that share one controller. Both benchmarks switch the clock to steps and build
 * their objects before the timed loop, so that an iteration is just one step of a sixtieth of a
 * second. Both clear the scenes at the end, which keeps their objects out of the next measurement.
 */
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// 500 running tweens of all kinds, an item is one frame.
void tweens(benchmark::State& state) {
    Clock::UseSteps();
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 500; ++i) {
        SceneObject& object = *objects.emplace_back(&SceneObject::Create("Chip"));
        // The remainders 3 and 4 both fall through to LocalMove, so it gets 200 of the tweens and
        // the other kinds 100 each.
        Tween tween = i % 5 == 0   ? Tween::Scale(object, glm::vec3(2), 1)
                      : i % 5 == 1 ? Tween::LocalMoveBy(object, {10, 0, 0}, 1)
                      : i % 5 == 2 ? Tween::RotateBy(object, {0, 0, 90}, 1)
                                   : Tween::LocalMove(object, {100, 50, 0}, 1);
        // Since 2 and 5 share no factor, each kind of tween gets both the custom curve and
        // OutBack.
        tween.SetEase(i % 2 ? Curve{{0, 0}, {0.3f, 1.1f}, {0.7f, 0.9f}, {1, 1}} : Curve(Ease::OutBack));
        // A tween lasts one second, or 60 steps; without endless loops the later iterations would
        // measure finished ones.
        tween.SetLoops(Tween::Forever, true);
    }
    for (auto _ : state) FrameLoop::Step(1 / 60.0);
    state.SetItemsProcessed(state.iterations());
    Scenes::Clear();
}
BENCHMARK(tweens)->Unit(benchmark::kMicrosecond);

/// 100 animators at work, eight tracks each; an item is one frame.
void animators(benchmark::State& state) {
    Clock::UseSteps();
    auto controller = AnimatorController::Read(ParseJson(R"({"states": {
        "Idle": {"clip": {"loop": true, "length": 1,
            "position": {"0": [0, 0], "0.5": [10, 4], "1": [0, 0]}, "scale": {"0": 1, "0.4 OutBack": 1.2, "1": 1},
            "rotation": {"0": 0, "0.3": 8, "0.7": -8, "1": 0},
            "Glow: scale": {"0": 1, "0.5": 2, "1": 1}, "Glow: rotation": {"0": 0, "1 Linear": 360},
            "Glow: active": {"0": true, "0.5": false}, "Icon: x": {"0": 0, "0.5": 9, "1": 0},
            "Icon: y": {"0": 0, "0.2": 9, "1": 0}}, "to": {"Run": "Speed > 2"}},
        "Run": {"on": "Hit", "then": "Idle"}}})"));
    for (int i = 0; i < 100; ++i) {
        SceneObject& object = SceneObject::Create("Chip");
        // The children's names match the prefixes of the clip's tracks, as in "Glow: scale" and
        // "Icon: x".
        SceneObject::Create("Glow", &object);
        SceneObject::Create("Icon", &object);
        object.Add<Animator>().SetController(controller);
    }
    for (auto _ : state) FrameLoop::Step(1 / 60.0);
    state.SetItemsProcessed(state.iterations());
    Scenes::Clear();
}
BENCHMARK(animators)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Tallow
