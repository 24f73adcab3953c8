#include "benchmarks/Brief.h"
#include "benchmarks/FreshProcess.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "tests/driver/Driver.h"
#include "tests/driver/Travel.h"
#include "tests/driver/WholeTown.h"
#include "tests/framework/LogLines.h"
#include "town/map/MapController.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace Tallow {
namespace {

constexpr int FirstLevel = 40;
const int Levels = Times(50);

/// In megabytes.
struct Holdings {
    double Level = 0, Town = 0;
};
BOOST_DESCRIBE_STRUCT(Holdings, (), (Level, Town))

struct MemoryReport {
    Holdings First, Last, Textures;
};
BOOST_DESCRIBE_STRUCT(MemoryReport, (), (First, Last, Textures))

/// What the process has of the machine's memory, apart from the files that it only reads.
double Held() {
    constexpr std::string_view Key = "RssAnon:";
    malloc_trim(0);
    const std::string status = Files::Read("/proc/self/status").value();
    return std::stod(status.substr(status.find(Key) + Key.size())) * 1024 / 1e6;
}

double LoadedTextures() {
    size_t bytes = 0;
    for (const AtlasPage* page : AtlasPage::Resident()) bytes += page->Bytes();
    return double(bytes) / 1e6;
}

void PlayLevel(Driver& player, int level) {
    constexpr int Moves = 3;
    Travel::ToLevel(level);
    player.AwaitBoard();
    LogLines::Take(); // the driver's
    for (int move = 0; move < Moves && player.IsPlayable(); ++move) player.PlayMove();
}

/// Finishes it first, and takes the camera over the whole valley.
void SeeTown(Driver& player) {
    Travel::ToTown();
    player.AwaitTown();
    WholeTown::Build();
    AppScope().Run(AtlasPage::KeepShown()); // as on his way there
    for (float x = -1100; x <= 1100; x += 550)
        for (float y : {-450, 0, 450}) player.LookAt(glm::vec2(x, y)), player.PlayFor(0.2);
}

Holdings PlayRound(Driver& player, int level, double (*measure)()) {
    Holdings held;
    PlayLevel(player, level);
    held.Level = measure();
    SeeTown(player);
    held.Town = measure();
    return held;
}

MemoryReport PlayFiftyLevels() {
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // as in the game
    MemoryReport report;
    {
        Driver player;
        player.OpenTown(FirstLevel);
        report.First = PlayRound(player, FirstLevel, Held);
        for (int level = 1; level < Levels - 1; ++level) {
            PlayLevel(player, FirstLevel + level);
            Travel::ToTown();
            player.AwaitTown();
        }
        report.Last = PlayRound(player, FirstLevel + Levels - 1, Held);
    }
    static Driver player({.CanDraw = true});
    player.OpenTown(FirstLevel);
    Window::SetHidden(false);
    report.Textures = PlayRound(player, FirstLevel, LoadedTextures);
    return report;
}

/// Megabytes that the game holds in a level and in the finished town, at the first one and after fifty: what
/// its process takes where nothing is drawn, and the textures that it loads where something is. The rest is
/// the graphics driver's own.
void memory(benchmark::State& state) {
    MemoryReport report;
    for (auto _ : state) report = FreshProcess::Run("memory", PlayFiftyLevels);
    state.counters["level"] = report.First.Level + report.Textures.Level;
    state.counters["level after fifty"] = report.Last.Level + report.Textures.Level;
    state.counters["its textures"] = report.Textures.Level;
    state.counters["town"] = report.First.Town + report.Textures.Town;
    state.counters["town after fifty"] = report.Last.Town + report.Textures.Town;
    state.counters["the town's textures"] = report.Textures.Town;
}
BENCHMARK(memory)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
} // namespace Tallow
