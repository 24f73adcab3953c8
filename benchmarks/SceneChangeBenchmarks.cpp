#include "app/Application.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Window.h"
#include "tests/driver/Travel.h"
#include "ui/loading/LoadingScreenViews.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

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
    const auto folder = std::filesystem::temp_directory_path() / Format("tallowmere-hops-{0}", getpid());
    Files::SetDataFolder(folder);
    Clock::UseSteps();
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Window::Open({});
    Window::SetHidden(true);
    Application::ShowTown(Level);
    AwaitUncovered("Map");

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

    Application::Quit();
    Window::Close();
    std::filesystem::remove_all(folder);
}

void town_to_level(benchmark::State& state) { Hop(state, true); }
void level_to_town(benchmark::State& state) { Hop(state, false); }
BENCHMARK(town_to_level)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK(level_to_town)->Iterations(10)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Tallow
