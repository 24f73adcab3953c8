#pragma once

#include "app/Application.h"
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "match3/board/BaseSlotView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/session/GameController.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"
#include "tests/engine/rules/TestPlayer.h"
#include "tests/platform/scene/SceneTest.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The whole game, played with a finger on the screen. With TALLOWMERE_FRAMES=FOLDER it is drawn, and each
/// tenth of a second becomes a picture in that folder.
struct PlayTest : SceneTest {
    PlayTest() {
        Files::SetAssetFolders(_folders);
        AppModel::Seed = 1;
        if (const char* folder = getenv("TALLOWMERE_FRAMES")) _frames = folder;
        Window::Open({.size = {1280, 720}, .isDrawing = !_frames.empty()});
    }
    ~PlayTest() override {
        Application::Quit();
        Window::Close();
        AppModel::Seed.reset();
    }

    void Start(int level) {
        Application::Start(level);
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 10));
    }
    bool IsPlayable() {
        return Scenes::Active().Name() == EnumName(SceneType::Match3) && !Session().GameField().IsLocked();
    }
    GameController& Session() { return *DIContainerShell::Container().Resolve<GameController>(); }
    const QuillEngine::Services& Board() { return Session().Engine().State(); }

    /// Frame by frame; tells whether it came true in that many seconds.
    bool PlayUntil(const std::function<bool()>& condition, double seconds) {
        for (double end = Clock::Time() + seconds; Clock::Time() < end;) {
            PlayFrame();
            if (condition()) return true;
        }
        return false;
    }
    void PlayFrame() {
        Step();
        if (_frames.empty()) return;
        if (Clock::FrameCount() % 6 == 0) Window::Read().Save(_frames / Format("{0:00000}.png", _pictures++));
        Window::Present();
    }

    void Play(QuillEngine::ValidMove move) {
        for (int tap = move.From == move.To ? 2 : 1; tap > 0; --tap) {
            Touch::Press(PointOf(move.From));
            PlayFrame();
            if (move.From != move.To) Touch::Move(PointOf(move.To));
            PlayFrame();
            Touch::Release();
            PlayFrame();
        }
    }
    glm::vec2 PointOf(Index2D index) {
        auto cameras = DIContainerShell::Container().Resolve<ICamerasContainer>();
        return cameras->WorldCamera().WorldToScreen(Session().GameField().Transform().Position() +
                                                    GameFieldHelper::IndexToWorld(index));
    }

    /// Each view shows the engine's chip at its place.
    void CompareBoards() {
        auto& views = Session().GameField().SlotViews();
        for (int x = 0; x < Board().Cols(); ++x)
            for (int y = 0; y < Board().Rows(); ++y) {
                auto* chip = Board().Slot({x, y});
                auto view = views.GetItem({x, y});
                ASSERT_EQ(chip != nullptr, bool(view)) << x << ", " << y;
                if (!chip) continue;
                ASSERT_EQ(view->Type(), chip->slotType()) << x << ", " << y;
                ASSERT_EQ(view->CreationIndex(), chip->creationIndex()) << x << ", " << y;
                if (auto* colored = dynamic_cast<BaseColoredSlotView*>(view.Get())) {
                    ASSERT_EQ(colored->Color(), chip->slotColor()) << x << ", " << y;
                }
                ASSERT_EQ(GameFieldHelper::WorldToIndex(view->Transform().LocalPosition()), (Index2D{x, y}));
            }
    }

    std::filesystem::path _frames;
    int _pictures = 0;
};

} // namespace Tallow
