/*
 * Measures what 300 analytics events in one frame cost, together with the step of the frame loop
 * that follows them. The services are built and switched on before the timed loop, so their start
 * doesn't count. Afterwards the application quits, and the folder of written events is removed as
 * proof that there was one.
 */
#include "analytics/events/AmplitudeEventsProvider.h"
#include "app/Application.h"
#include "app/dependencies/SceneDependencies.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// The frame of a level's end, from the builders to the file. An item is an event.
void analytics_events(benchmark::State& state) {
    constexpr int Events = 300;
    Clock::UseSteps();
    {
        // The block lets go of `events` before Application::Quit.
        Container& services = DIContainerShell::Container();
        InitDependenciesBuilder().Build(services);
        services.Resolve<IAnalyticsService>()->Init();
        services.Resolve<IAnalyticsService>()->SetEnableAutoLogAppEvents(true);
        auto events = services.Resolve<AmplitudeEventsProvider>();
        for (auto _ : state) {
            // Two events a round, so 150 rounds make the 300 that are counted as items.
            for (int move = 0; move < Events / 2; ++move) {
                events->LogGameObstaclesEvent("Grass", 3, move);
                events->LogBoosterUseEvent({SlotType::Bomb, move}, "win");
            }
            FrameLoop::Step(1 / 60.0);
        }
    }
    state.SetItemsProcessed(state.iterations() * Events);
    Application::Quit();
    // remove_all gives the number of things deleted, which is 0 for a folder that doesn't exist.
    if (std::filesystem::remove_all(Files::DataFolder() / "analytics") == 0)
        state.SkipWithError("Nothing was written");
}
BENCHMARK(analytics_events)->Unit(benchmark::kMicrosecond)->UseRealTime();

} // namespace
} // namespace Tallow
