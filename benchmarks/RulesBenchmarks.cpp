#include "benchmarks/Brief.h"
#include "tests/engine/rules/Game.h"
#include "tests/framework/LogLines.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace Tallow::QuillEngine {
namespace {

/// A full board of six colours on which random legal moves are played. What the presentation and the log
/// would be told is produced and dropped.
class OpenGame {
public:
    bool PlayMove() {
        bool hasMoved = PlayRandomMove(Played, _random);
        Played.engine.Commands().Reset();
        LogLines::Take();
        return hasMoved;
    }

    Game Played{MakeOpenLevel()};

private:
    Random _random{1};
};

/// The longest time that a frame waits for the rules, in microseconds. The same game is played three times
/// and each update counts with its best time: what the machine did besides doesn't.
double MeasureSlowestUpdate(int moves) {
    using Time = std::chrono::steady_clock;
    std::vector<Time::duration> times;
    for (int round = 0; round < 3; ++round) {
        OpenGame game;
        Time::time_point start;
        size_t update = 0;
        game.Played.afterUpdate = [&] {
            if (update == times.size()) times.push_back(Time::duration::max());
            times[update] = std::min(times[update], Time::now() - start);
            ++update;
            start = Time::now();
        };
        for (int move = 0; move < moves; ++move) {
            start = Time::now();
            game.PlayMove();
        }
    }
    return std::chrono::duration<double, std::micro>(std::ranges::max(times)).count();
}

/// An item is one move, from the search for it to the settled board.
void settled_moves(benchmark::State& state) {
    OpenGame game;
    for (auto _ : state)
        if (!game.PlayMove()) return state.SkipWithError("The board has no move");
    state.SetItemsProcessed(state.iterations());
    state.counters["updates"] = benchmark::Counter(game.Played.updates, benchmark::Counter::kAvgIterations);
    static const double slowest = MeasureSlowestUpdate(Times(10'000));
    state.counters["slowest_update_us"] = slowest;
}
BENCHMARK(settled_moves);

} // namespace
} // namespace Tallow::QuillEngine
