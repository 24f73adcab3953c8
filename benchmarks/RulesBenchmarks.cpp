#include "tests/engine/rules/Game.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace Tallow::QuillEngine {
namespace {

/// A move on a full board of six colours, from the swipe to the settled board. What the presentation would be
/// told is produced and dropped. `slowest_update_us` is the longest time that a frame waited for the rules.
void settled_moves(benchmark::State& state) {
    Game game(MakeOpenLevel());
    Random random(1);
    for (auto _ : state) {
        if (!PlayRandomMove(game, random)) return state.SkipWithError("The board has no move");
        game.engine.Commands().Reset();
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["updates"] = benchmark::Counter(double(game.updates), benchmark::Counter::kAvgIterations);
}
BENCHMARK(settled_moves);

} // namespace
} // namespace Tallow::QuillEngine
