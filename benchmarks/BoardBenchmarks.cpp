#include "app/Application.h"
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

/// The game itself in a level that fills the board and never ends. All that is seen is there, particles too,
/// but its cameras paint nothing: they only tell what they would.
class EndlessLevel {
public:
    explicit EndlessLevel(const QuillEngine::QuillConfig& level) {
        WriteFirstLevel(level);
        Clock::UseSteps();
        setenv("SDL_VIDEODRIVER", "offscreen", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        Window::Open({});
        Application::Start(1);
        if (!FrameLoop::StepUntil([] { return IsPlayable(); })) throw Exception("The level doesn't begin");
        _cameras = Camera::AllEnabled();
        for (Camera* camera : _cameras) camera->SetEnabled(false);
    }
    ~EndlessLevel() {
        Application::Quit();
        Window::Close();
        Touch::Reset();
        Files::SetAssetFolders(_assets);
        std::filesystem::remove_all(_folder);
    }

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

    /// Gives the draw calls of the frame.
    size_t PlayFrame() {
        FrameLoop::Step(1 / 60.0);
        size_t drawCalls = 0;
        for (const Camera* camera : _cameras) {
            camera->Collect(_list);
            drawCalls += _list.Batches().size();
        }
        return drawCalls;
    }

private:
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
    std::vector<Camera*> _cameras;
    DrawList _list;
};

/// Belts, stoves, honey and a dozen animals, with goals that are never reached.
QuillEngine::QuillConfig MakeCrowdedLevel() {
    const auto map = Files::Read(Files::FindAsset("levels/mechanics/everything.level").value());
    auto level = QuillEngine::ReadLevelText(map.value());
    level.Metadata.MoveLimit = level.Metadata.ColorsToCollect.front().Count = 1'000'000'000;
    return level;
}

/// A frame of a level with its HUD, on a full board that is never at rest: the next move comes as soon as the
/// last is played. Counts all work but painting. An item is a frame; the draw calls are those of the fullest.
void board_frame(benchmark::State& state, QuillEngine::QuillConfig (*makeLevel)()) {
    constexpr int FramesOfAMove = 6; // that a finger takes
    EndlessLevel level(makeLevel());
    size_t drawCalls = 0;
    int moves = 0, sinceMove = FramesOfAMove;
    for (auto _ : state) {
        if (++sinceMove > FramesOfAMove && level.IsPlayable()) {
            level.MakeMove();
            sinceMove = 0;
            ++moves;
        }
        drawCalls = std::max(drawCalls, level.PlayFrame());
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["draw calls"] = double(drawCalls);
    state.counters["moves"] = moves;
}
BENCHMARK_CAPTURE(board_frame, open, QuillEngine::MakeOpenLevel)->MinTime(2)->Unit(benchmark::kMicrosecond);
// Short, so that most of the animals are still there at its end.
BENCHMARK_CAPTURE(board_frame, crowded, MakeCrowdedLevel)->Iterations(1200)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Tallow
