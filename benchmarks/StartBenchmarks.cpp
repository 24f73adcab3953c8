#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "tests/driver/Driver.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// Side by side, as for one who watches.
Task<> LoadTitle() {
    const Subscription still = Window::Freeze();
    Window::SetHidden(false);
    co_await AtlasPage::KeepShown();
    co_await AtlasPage::Arrive();
}

/// From the boot to the first picture of the Play button, for a player who comes back, with the sandbox as
/// his server. The clock is stepped, so that no animation is waited for.
void start_to_play(benchmark::State& state) {
    Driver player({.CanDraw = true});
    player.Sandbox();
    player.PreparePlayer(12);
    for (auto _ : state) {
        player.Boot();
        player.AwaitWelcome();
        const Task<> pictures = LoadTitle();
        player.Await("the title's pictures", [&] { return pictures.IsDone(); });
        player.Look();
        state.PauseTiming();
        player.Quit();
        state.ResumeTiming();
    }
}
BENCHMARK(start_to_play)
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond); // only the first is cold

} // namespace
} // namespace Tallow
