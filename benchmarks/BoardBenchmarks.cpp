#include "app/Application.h"
#include "benchmarks/DrawnFrames.h"
#include "engine/level/LevelProvider.h"
#include "engine/rules/AutoPlayer.h"
#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/session/GameController.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Scenes.h"
#include "tests/engine/rules/Game.h"
#include "toolkit/cameras/CamerasContainer.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace Tallow {
namespace {

/// The game itself in a level that fills the board and never ends. The next move comes as soon as the last is
/// played. Nothing is painted until somebody shows the window.
class EndlessLevel {
public:
    explicit EndlessLevel(const QuillEngine::QuillConfig& level) {
        WriteFirstLevel(level);
        Clock::UseSteps();
        setenv("SDL_VIDEODRIVER", "offscreen", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        Window::Open({.size = {1280, 720}});
        Window::SetHidden(true);
        Application::Start(1);
        if (!FrameLoop::StepUntil([] { return IsPlayable(); })) throw Exception("The level doesn't begin");
    }
    ~EndlessLevel() {
        Application::Quit();
        Window::Close();
        Touch::Reset();
        Files::SetAssetFolders(_assets);
        std::filesystem::remove_all(_folder);
    }

    void PlayFrame(double seconds) {
        constexpr int FramesOfAMove = 6; // that a finger takes
        if (++_sinceMove > FramesOfAMove && IsPlayable()) {
            MakeMove();
            _sinceMove = 0;
            ++_moves;
        }
        FrameLoop::Step(seconds);
    }
    int Moves() const { return _moves; }

private:
    static bool IsPlayable() {
        return Scenes::Active().Name() == EnumName(SceneType::Match3) && !Session().GameField().IsLocked();
    }

    /// Swipes, or taps twice, where a good player would; it takes the next frames.
    static void MakeMove() {
        const auto move = QuillEngine::AutoPlayer(Session().Engine().State()).Choose();
        for (int tap = !move ? 0 : move->From == move->To ? 2 : 1; tap > 0; --tap) {
            Touch::Press(PointOf(move->From));
            Touch::Move(PointOf(move->To));
            Touch::Release();
        }
    }

    static GameController& Session() { return *DIContainerShell::Container().Resolve<GameController>(); }
    static glm::vec2 PointOf(Index2D index) {
        const glm::vec3 place =
            Session().GameField().Transform().Position() + GameFieldHelper::IndexToWorld(index);
        return DIContainerShell::Container().Resolve<ICamerasContainer>()->WorldCamera().WorldToScreen(place);
    }

    /// Into a folder that goes before the game's own assets, and holds the player's data too.
    void WriteFirstLevel(const QuillEngine::QuillConfig& level) {
        const auto file = _folder / "Data/DataPacks/levels/00000_00006/level_00001.bytes";
        const auto bytes = QuillEngine::WriteLevel(level.Metadata);
        std::filesystem::create_directories(file.parent_path());
        Files::Write(file, std::string(bytes.begin(), bytes.end()));
        auto folders = _assets;
        folders.insert(folders.begin(), _folder);
        Files::SetAssetFolders(folders);
        Files::SetDataFolder(_folder);
    }

    const std::vector<std::filesystem::path> _assets = Files::AssetFolders();
    const std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / Format("tallowmere-board-{0}", getpid());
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
BENCHMARK_CAPTURE(board_frame, open, QuillEngine::MakeOpenLevel)->MinTime(2)->Unit(benchmark::kMicrosecond);
// Short, so that most of the animals are still there at its end.
BENCHMARK_CAPTURE(board_frame, crowded, MakeCrowdedLevel)->Iterations(1200)->Unit(benchmark::kMicrosecond);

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
