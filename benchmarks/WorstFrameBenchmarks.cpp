#include "benchmarks/Brief.h"
#include "benchmarks/FreshProcess.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "server/calls/GroupEventCalls.h"
#include "tests/driver/AccountDeeds.h"
#include "tests/driver/TestSandbox.h"
#include "ui/loading/LoadingScreenViews.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace Tallow {
namespace {

/// What a deed's longest frame took, in milliseconds. Those behind a loading screen count apart.
struct DeedFrames {
    std::string Deed;
    double InPlay = 0, Covered = 0;
};
BOOST_DESCRIBE_STRUCT(DeedFrames, (), (Deed, InPlay, Covered))

/// Times the frames of a played game: what the main thread works, not what it waits for a core.
class FrameMeter {
public:
    void Begin(std::string deed) { _deeds.push_back({std::move(deed)}); }
    const std::vector<DeedFrames>& Deeds() const { return _deeds; }

private:
    static double Worked() {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    }
    void End() {
        if (_deeds.empty()) return;
        double& worst =
            _isCovered || LoadingScreenViewsRoot::IsCovering() ? _deeds.back().Covered : _deeds.back().InPlay;
        worst = std::max(worst, Worked() - _begin);
    }

    std::vector<DeedFrames> _deeds;
    DrawList _list;
    double _begin = 0;
    bool _isCovered = false;
    Subscription _beginning = FrameLoop::On(FramePhase::Input, [this] {
        _isCovered = LoadingScreenViewsRoot::IsCovering();
        _begin = Worked();
    });
    /// The first of its phase: the painting that follows is the driver's.
    Subscription _ending = FrameLoop::On(FramePhase::Drawing, [this] {
        for (const Camera* camera : Camera::AllEnabled()) camera->Collect(_list);
        End();
        // In the real game a frame lasts, and the pool is faster.
        if (AtlasPage::AreLoading()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
};

/// Some levels of a player who looks into every corner of his town.
std::vector<DeedFrames> PlayChapter() {
    constexpr int First = 28; // where the first competition begins
    const int Levels = 1 + Times(2);
    FrameMeter meter;
    static Driver player({.CanDraw = true});
    player.Sandbox().LetFollow(GroupEventTypes::BoosterEventName);
    player.PreparePlayer(First, [](UserDataContainer&) {});
    player.Pass(std::chrono::days(1)); // a new present waits
    player.Boot();
    Window::SetHidden(false);
    player.AwaitWelcome();

    const auto look = [&](const std::string& deed, const std::function<void()>& open) {
        meter.Begin(deed);
        open();
        player.PlayFor(1);
        while (!Driver::OpenWindows().empty()) player.CloseWindow(), player.PlayFor(0.5);
        player.PlayThroughTown();
    };
    meter.Begin("comes to town");
    player.BootIntoTown();
    for (int level = First; level < First + Levels; ++level) {
        const std::string at = Format(", level {0}", level);
        meter.Begin("the town's story" + at);
        player.PlayThroughTown();
        player.PlayFor(3);
        if (level == First) {
            look("settings", [&] { OpenSettings(player); });
            look("bank", [&] { player.Tap("GoldPanel/Plus"); });
            look("lives", [&] { player.Tap("LivesPanel/Plus"); });
            look("home", [&] { player.TapBuilding(BuildingType::Home); });
            look("competition", [&] { player.Tap("BoosterEventIconView"); });
        }
        meter.Begin("start window" + at);
        player.OpenStartWindow();
        player.PlayFor(1);
        meter.Begin("enters the level" + at);
        player.StartLevelFromTown();
        if (level == First + 1) {
            meter.Begin("runs out of moves");
            player.LoseLevel();
            player.AwaitWindow<PurchaseMovesWindowModel>();
            player.Tap("PurchaseMovesWindow/GoOn");
            player.AwaitNoWindow();
        }
        meter.Begin("plays the level" + at);
        player.WinLevel();
        meter.Begin("wins" + at);
        player.TapThroughWin();
    }
    meter.Begin("the town's story at the end");
    player.PlayThroughTown();
    return meter.Deeds();
}

/// The longest frame of a played chapter: what the main thread works in it, from the touch to the last draw
/// call. The driver takes those and paints nothing. A picture that is drawn before it is loaded can take two
/// milliseconds more of a player's frame. Each deed counts as in the best of its runs, since the
/// machine may be busy. Behind a loading screen, where scenes are built, frames are counted apart.
void worst_frame(benchmark::State& state) {
    std::vector<DeedFrames> best;
    for (auto _ : state) {
        const auto deeds = FreshProcess::Run("worst_frame", PlayChapter);
        if (best.empty()) best = deeds;
        for (size_t i = 0; i < best.size(); ++i) {
            best[i].InPlay = std::min(best[i].InPlay, deeds.at(i).InPlay);
            best[i].Covered = std::min(best[i].Covered, deeds.at(i).Covered);
        }
    }
    constexpr size_t Named = 5;
    std::ranges::sort(best, std::greater(), &DeedFrames::Covered);
    state.counters["ms behind a loading screen"] = best.front().Covered;
    std::ranges::sort(best, std::greater(), &DeedFrames::InPlay);
    state.counters["ms"] = best.front().InPlay;
    std::vector<std::string> worst;
    for (const DeedFrames& deed : std::span(best).first(std::min(Named, best.size())))
        worst.push_back(Format("{0}: {1:0.0} ms", deed.Deed, deed.InPlay));
    state.SetLabel(Join(worst, "; "));
}
BENCHMARK(worst_frame)->Iterations(Times(5))->Unit(benchmark::kSecond);

} // namespace
} // namespace Tallow
