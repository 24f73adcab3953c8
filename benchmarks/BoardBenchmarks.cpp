#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/SpriteRenderer.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// 12 by 9 cells with grounds and chips; every chip plays its animator while a tween moves it.
void FillBoard() {
    const char* fruit[] = {"strawberry", "pear", "lemon", "grapes", "cornflower", "bilberry"};
    for (int i = 0; i < 12 * 9; ++i) {
        const glm::vec3 place(i % 12 * 112 - 616, i / 12 * 112 - 448, 0);
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetPosition(place);
        ground.Add<SpriteRenderer>().SetSprite(FindSprite("field_0"));

        SceneObject& chip = Instantiate(i % 9 == 0 ? "Match3/Slots/Special" : "Match3/Slots/Chip");
        chip.SetPosition(place);
        chip.Find("Body")->Get<SpriteRenderer>()->SetSprite(FindSprite(fruit[i % 6]));
        chip.Get<Animator>()->SetTrigger("Help");
        Tween::LocalMoveBy(chip, {0, -112, 0}, 0.5f).SetLoops(Tween::Forever, true);
    }
}

/// A frame of a full board in motion with panels that count beside it: all of its work but painting. An item
/// is a frame.
void board_frame(benchmark::State& state) {
    Clock::UseSteps();
    Scenes::Clear();
    SceneObject::Create("Camera").Add<Camera>();
    FillBoard();
    SceneObject& screen = Instantiate("ui/Screen");
    SceneObject& panel = Instantiate("ui/Panel", &screen);
    RectTransform::Of(panel).SetPosition({-800, 0});
    SceneObject& rows = SceneObject::Create("Rows", &panel);
    rows.Add<VerticalLayout>();
    std::vector<Text*> counts;
    for (int i = 0; i < 4; ++i) counts.push_back(Instantiate("ui/Badge", &rows).Find("Number")->Get<Text>());
    Slider& progress = *Instantiate("ui/ProgressBar", &screen).Get<Slider>();

    DrawList list;
    size_t drawCalls = 0, triangles = 0;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        counts[size_t(frame % 4)]->SetValue(std::to_string(frame));
        progress.SetValue(progress.Min() + (progress.Max() - progress.Min()) * float(frame % 60) / 60);
        FrameLoop::Step(1 / 60.0);
        drawCalls = triangles = 0;
        for (Camera* camera : Camera::AllEnabled()) {
            camera->Collect(list);
            drawCalls += list.Batches().size();
            triangles += list.Indices().size() / 3;
        }
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["draw calls"] = double(drawCalls);
    state.counters["triangles"] = double(triangles);
    Scenes::Clear();
}
BENCHMARK(board_frame)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Tallow
