#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// Goes round in a circle, as much as most updates do.
class Orbiter : public Component {
public:
    Field<float> Speed{this, "Speed", 1.f};
    void OnUpdate() override {
        _angle += Speed * Clock::DeltaTime();
        Object().SetLocalPosition({_angle, 1 - _angle, 0});
    }

private:
    float _angle = 0;
};
REGISTER_COMPONENT(Orbiter);

/// One step of a stage with ten thousand objects in a hundred groups, each object moved by its update. An
/// item is an object.
void object_updates(benchmark::State& state) {
    Clock::UseSteps();
    Scenes::Clear();
    for (int group = 0; group < 100; ++group) {
        SceneObject& parent = SceneObject::Create("group");
        for (int i = 0; i < 100; ++i) SceneObject::Create("object", &parent).Add<Orbiter>();
    }
    FrameLoop::Step(1 / 60.0);
    for (auto _ : state) FrameLoop::Step(1 / 60.0);
    state.SetItemsProcessed(state.iterations() * 10'000);
    Scenes::Clear();
}
BENCHMARK(object_updates)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Tallow
