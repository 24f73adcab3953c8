#include "platform/core/Files.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "tests/driver/Driver.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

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
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    setenv("SDL_AUDIODRIVER", "dummy", true);
    const auto folder = std::filesystem::temp_directory_path() / Format("tallowmere-start-{0}", getpid());
    Files::SetDataFolder(folder);
    {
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
    std::filesystem::remove_all(folder);
}
BENCHMARK(start_to_play)
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond); // only the first is cold

} // namespace
} // namespace Tallow
