#include "benchmarks/Brief.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Window.h"
#include "tests/driver/Travel.h"
#include "ui/loading/LoadingScreenViews.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

void AwaitUncovered(const std::string& scene) {
    if (!FrameLoop::StepUntil(
            [&] { return Scenes::Active().Name() == scene && !LoadingScreenViewsRoot::IsCovering(); }))
        throw Exception(scene + " doesn't open");
}

/// From the command until the banner has gone, on the stepped clock: all work but painting and the pages it
/// loads, and no waits.
void Hop(benchmark::State& state, bool countsWayToLevel) {
    constexpr int Level = 17;
    Driver player({.CanDraw = true});
    player.OpenTown(Level);

    const auto seeTown = [] { // whoever leaves it has its pictures
        Window::SetHidden(false);
        FrameLoop::Step(1 / 60.0);
        Window::SetHidden(true);
    };
    auto go = [&](bool toLevel) {
        state.PauseTiming();
        if (toLevel) seeTown();
        if (toLevel == countsWayToLevel) state.ResumeTiming();
        toLevel ? Travel::ToLevel(Level) : Travel::ToTown();
        AwaitUncovered(toLevel ? "Match3" : "Map");
        if (toLevel != countsWayToLevel) state.ResumeTiming();
    };
    for (auto _ : state) go(true), go(false);
}

void town_to_level(benchmark::State& state) { Hop(state, true); }
void level_to_town(benchmark::State& state) { Hop(state, false); }
BENCHMARK(town_to_level)->Iterations(Times(10))->Unit(benchmark::kMillisecond);
BENCHMARK(level_to_town)->Iterations(Times(10))->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Tallow
