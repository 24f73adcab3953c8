#include "benchmarks/DrawnFrames.h"
#include "engine/level/LevelProvider.h"
#include "engine/rules/AutoPlayer.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"
#include "tests/driver/Driver.h"
#include "tests/engine/rules/Game.h"

#include <benchmark/benchmark.h>

namespace Tallow {
namespace {

/// The game itself in a level that fills the board and never ends. The next move comes as soon as the last is
/// played. Nothing is painted until somebody shows the window.
class EndlessLevel {
public:
    explicit EndlessLevel(const QuillEngine::QuillConfig& level) {
        const auto bytes = QuillEngine::WriteLevel(level.Metadata);
        _player.UseAsset("Data/DataPacks/levels/00000_00006/level_00001.bytes",
                         std::string(bytes.begin(), bytes.end()));
        _player.Start(1);
    }

    void PlayFrame(double seconds) {
        constexpr int FramesOfAMove = 6; // that a finger takes
        if (++_sinceMove > FramesOfAMove && _player.IsPlayable()) {
            MakeMove();
            _sinceMove = 0;
            ++_moves;
        }
        FrameLoop::Step(seconds);
    }
    int Moves() const { return _moves; }

private:
    /// Swipes, or taps twice, where a good player would; it takes the next frames.
    void MakeMove() {
        const auto move = QuillEngine::AutoPlayer(_player.Board()).Choose();
        for (int tap = !move ? 0 : move->From == move->To ? 2 : 1; tap > 0; --tap) {
            Touch::Press(_player.PointOfCell(move->From));
            Touch::Move(_player.PointOfCell(move->To));
            Touch::Release();
        }
    }

    Driver _player{{.CanDraw = true}};
    int _moves = 0, _sinceMove = 0;
};

/// Belts, stoves, honey and a dozen animals, with goals that are never reached.
QuillEngine::QuillConfig MakeCrowdedLevel() {
    const auto map = Files::Read(Files::FindAsset("levels/mechanics/everything.level").value());
    auto level = QuillEngine::ReadLevelText(map.value());
    level.Metadata.MoveLimit = level.Metadata.ColorsToCollect.front().Count = 1'000'000'000;
    return level;
}

/// A frame of a level with its HUD, on a full board that is never at rest. Counts all work but painting. An
/// item is a frame; the draw calls are those of the fullest.
void board_frame(benchmark::State& state, QuillEngine::QuillConfig (*makeLevel)()) {
    EndlessLevel level(makeLevel());
    DrawList list;
    size_t mostDrawCalls = 0;
    for (auto _ : state) {
        level.PlayFrame(1 / 60.0);
        size_t drawCalls = 0;
        for (const Camera* camera : Camera::AllEnabled()) {
            camera->Collect(list);
            drawCalls += list.Batches().size();
        }
        mostDrawCalls = std::max(mostDrawCalls, drawCalls);
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["draw calls"] = double(mostDrawCalls);
    state.counters["moves"] = level.Moves();
}
BENCHMARK_CAPTURE(board_frame, open, QuillEngine::MakeOpenLevel)
    ->MinTime(Times(2))
    ->Unit(benchmark::kMicrosecond);
// Short, so that most of the animals are still there at its end.
BENCHMARK_CAPTURE(board_frame, crowded, MakeCrowdedLevel)
    ->Iterations(Times(1200))
    ->Unit(benchmark::kMicrosecond);

/// The same with its picture, as the player sees it.
void drawn_board(benchmark::State& state, QuillEngine::QuillConfig (*makeLevel)()) {
    EndlessLevel level(makeLevel());
    DrawFrames(state, [&] { level.PlayFrame(1 / 30.0); });
    state.counters["moves"] = level.Moves();
}
BENCHMARK_CAPTURE(drawn_board, open, QuillEngine::MakeOpenLevel)->Apply(AsDrawn);
BENCHMARK_CAPTURE(drawn_board, crowded, MakeCrowdedLevel)->Apply(AsDrawn);

} // namespace
} // namespace Tallow
