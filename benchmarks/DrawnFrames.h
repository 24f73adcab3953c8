#pragma once
#include "benchmarks/Brief.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <chrono>

namespace Tallow {

/// Measures from one frame to the next, each with its picture finished: `play` takes the game one frame on.
/// The benchmark's processor time is that of all threads, since without a graphics card all of them paint.
template <class Play>
void DrawFrames(benchmark::State& state, Play play) {
    constexpr int FirstFrames = 60; // that load pictures and compile shaders
    using Time = std::chrono::steady_clock;
    const auto draw = [&] {
        const Time::time_point start = Time::now();
        play();
        Window::Present();
        glFinish();
        return std::chrono::duration<double, std::milli>(Time::now() - start).count();
    };
    Window::SetHidden(false);
    for (int i = 0; i < FirstFrames; ++i) draw();
    std::vector<double> times;
    int mostDrawCalls = 0;
    for (auto _ : state) {
        times.push_back(draw());
        mostDrawCalls = std::max(mostDrawCalls, Camera::DrawCalls());
    }
    std::ranges::sort(times);
    state.SetItemsProcessed(state.iterations());
    state.counters["ms of the slow"] = times[times.size() * 95 / 100]; // one in twenty takes longer
    state.counters["draw calls"] = mostDrawCalls;
}

inline void AsDrawn(benchmark::internal::Benchmark* drawn) {
    drawn->Iterations(Times(200))->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
}

} // namespace Tallow
