/*
 * Measures how long it takes to move 324 sprites and have a camera collect them into a draw list.
 * The scene is built before the timed loop and cleared on both sides of it, so that nothing is
 * shared with other benchmarks. The counters describe the list of the last frame.
 */
#include "platform/graphics/Camera.h"
#include "platform/graphics/SpriteRenderer.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

using namespace Tallow;

namespace {

/// A full board of 12 by 9 cells, each with a ground, a chip and something on top, all of them moving.
void BoardFrameDrawing(benchmark::State& state) {
    Scenes::Clear();
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    std::vector<SceneObject*> moving;
    const char* sprites[] = {"field_0", "strawberry", "icon_star"};
    for (int x = 0; x < 12; ++x)
        for (int y = 0; y < 9; ++y)
            for (int level = 0; level < 3; ++level) {
                SceneObject& object = SceneObject::Create("Sprite");
                // Centres the board on the origin: x runs from -616 to 616 and y from -448 to 448.
                object.SetPosition({x * 112 - 616, y * 112 - 448, 0});
                auto& renderer = object.Add<SpriteRenderer>();
                renderer.SetSprite(FindSprite(sprites[level]));
                renderer.SetSortingOrder(level);
                moving.push_back(&object);
            }

    DrawList list;
    float shift = 1;
    for (auto _ : state) {
        for (SceneObject* object : moving)
            object->SetLocalPosition(object->LocalPosition() + glm::vec3(shift, 0, 0));
        // One step there and one back, so the sprites stay in place however many iterations are
        // run.
        shift = -shift;
        camera.Collect(list);
        benchmark::DoNotOptimize(list.Indices().data());
    }
    state.counters["draw calls"] = double(list.Batches().size());
    // A sprite of two triangles has 6 indices, so 324 of them make 1944.
    state.counters["sprites"] = double(list.Indices().size()) / 6;
    Scenes::Clear();
}
BENCHMARK(BoardFrameDrawing)->Name("board_frame/drawing")->Unit(benchmark::kMicrosecond);

} // namespace
