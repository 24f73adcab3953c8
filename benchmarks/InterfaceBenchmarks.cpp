/*
 * Measures a frame of the interface, from a change through a step of the frame loop to the
 * collected draw list. The variants build the same screen and differ in the one thing that they
 * touch in each frame. Building and clearing the scene stay outside the timed loop.
 */
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Text.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

#include <benchmark/benchmark.h>

using namespace Tallow;

namespace {

/// A screen with 24 buttons in a grid and a counter: at rest, counting, with something that comes and goes,
/// or with the grid laid out anew.
enum Change { None, Count, Order, Places };

void InterfaceFrame(benchmark::State& state, Change change) {
    Scenes::Clear();
    SceneObject& screen = Instantiate("ui/Screen");
    SceneObject& grid = SceneObject::Create("Grid", &screen);
    auto& layout = grid.Add<GridLayout>();
    RectTransform::Of(grid).Stretch();
    for (int i = 0; i < 24; ++i)
        Instantiate("ui/Button", &grid).Find("Label")->Get<Text>()->SetValue("Button");
    auto& counter = *Instantiate("ui/Title", &screen).Get<Text>();

    Camera& camera = *screen.Get<Canvas>()->Camera();
    DrawList list;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // The number grows, so the text is a new one in each frame.
        if (change == Count) counter.SetValue(std::to_string(frame));
        // Shown in odd frames and hidden in even ones, so each frame from the second on switches
        // it.
        if (change == Order) counter.Object().SetActive(frame % 2);
        // The width goes between 251 and 250, since a size that stayed the same would be no change
        // to lay out.
        if (change == Places) layout.SetCellSize({250 + frame % 2, 100});
        FrameLoop::Step(1 / 60.0);
        camera.Collect(list);
        benchmark::DoNotOptimize(list.Indices().data());
    }
    state.SetItemsProcessed(state.iterations());
    // Tells of the last frame alone; for `order` that depends on whether its number was odd.
    state.counters["draw calls"] = double(list.Batches().size());
    Scenes::Clear();
}
// The base for the others: what they take beyond it is the price of their change.
BENCHMARK_CAPTURE(InterfaceFrame, rest, None)->Name("interface_frame/rest")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(InterfaceFrame, count, Count)->Name("interface_frame/count")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(InterfaceFrame, order, Order)->Name("interface_frame/order")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(InterfaceFrame, layout, Places)
    ->Name("interface_frame/layout")
    ->Unit(benchmark::kMicrosecond);

} // namespace
