#include "benchmarks/DrawnFrames.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "tests/driver/Driver.h"
#include "tests/driver/WholeTown.h"
#include "town/map/MapController.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// A frame of the fully built town from as far as the camera goes, on its way from one end of the valley to
/// the other. Counts all work but painting. An item is a frame; the draw calls are those of the fullest, the
/// textures all that were seen.
void town_frame(benchmark::State& state) {
    Driver player({.CanDraw = true});
    player.OpenTown(21);
    WholeTown::Build();
    Window::SetHidden(true);

    const Handle<CameraMovementController> eye =
        DIContainerShell::Container().Resolve<CameraMovementController>().Get();
    DrawList list;
    std::set<const Texture*> textures;
    size_t mostDrawCalls = 0;
    for (auto _ : state) {
        eye->OnMove(
            {1100 * std::sin(Clock::Time() / 2), 450 * std::sin(Clock::Time() / 3), eye->Position().z}, 1000);
        FrameLoop::Step(1 / 60.0);
        size_t drawCalls = 0;
        for (const Camera* camera : Camera::AllEnabled()) {
            camera->Collect(list);
            drawCalls += list.Batches().size();
            for (const auto& batch : list.Batches())
                if (batch.paint.texture) textures.insert(batch.paint.texture);
        }
        mostDrawCalls = std::max(mostDrawCalls, drawCalls);
    }
    size_t bytes = 0;
    for (const Texture* texture : textures) {
        const auto* page = dynamic_cast<const AtlasPage*>(texture);
        bytes += page ? page->Bytes() : size_t(texture->Width()) * texture->Height() * 4;
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["draw calls"] = double(mostDrawCalls);
    state.counters["MB of textures"] = double(bytes) / 1e6;
}
BENCHMARK(town_frame)->MinTime(Times(2))->Unit(benchmark::kMicrosecond);

/// The same town as the player sees it, with its picture, at rest or on the way through the valley.
void drawn_town(benchmark::State& state, float zoom, float way) {
    Driver player({.CanDraw = true});
    player.OpenTown(21);
    WholeTown::Build();
    auto& eye = Driver::The<CameraMovementController>();
    const double start = Clock::Time();
    DrawFrames(state, [&] {
        const double time = Clock::Time() - start;
        eye.OnMove({way * std::sin(time * 0.7), 140 + way / 3 * std::sin(time / 2), eye.Position().z}, zoom);
        FrameLoop::Step(1 / 30.0);
    });
}
BENCHMARK_CAPTURE(drawn_town, resting, 450, 0)->Apply(AsDrawn);
BENCHMARK_CAPTURE(drawn_town, gliding, 450, 1000)->Apply(AsDrawn);
BENCHMARK_CAPTURE(drawn_town, gliding_afar, 1000, 1000)->Apply(AsDrawn);

} // namespace
} // namespace Tallow
