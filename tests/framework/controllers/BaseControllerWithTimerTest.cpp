/*
 * Checks when WaitForClearScreen ends and with what answer. The fixture loads a scene, gives it a
 * town whose root controller holds the offer, and leaves windows and hud unattached, so a test
 * decides whether the wait can find them. The tests then move on by stepping the frame loop.
 */
#include "framework/controllers/BaseControllerWithTimer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/scenes/SceneLoader.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

// Supplies empty hooks for either controller base, so the structs below show just what a test
// sets.
template <class Base>
struct Quiet : Base {
    void OnInitialize() override {}
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override {}
};
struct Root : Quiet<BaseController> {};
struct Windows : Quiet<BaseController>, IWindowsState {
    bool IsAnyWindowOpened() const override { return isOpen; }
    bool isOpen = false;
};
struct Hud : Quiet<BaseController>, IScreensState {
    bool ScreenShown() const override { return isShown; }
    bool isShown = false;
};
// The using declaration gives the tests public access to the wait.
struct Offer : Quiet<BaseControllerWithTimer> {
    using BaseControllerWithTimer::WaitForClearScreen;
};

struct Town : ISceneIniter {
    void OnAwake() override {}
    void OnStart() override {}
    void OnUpdate() override {}
    void OnDestroy() override { root->Dispose(); }
    void OnApplicationFocus(bool) override {}
    BaseController* Controller() override { return root.get(); }
    std::shared_ptr<Root> root = CreateControllerCommand().Create<Root>();
};

struct ClearScreenTest : SceneTest {
    ClearScreenTest() : SceneTest("tests/framework/assets") {
        Scenes::Load("Welcome");
        Step(3);
        AppScope().Run(SceneLoader::Instance()->LoadSceneAsync(SceneType::Welcome, town));
        Step(4);
        town->root->AddController(offer);
        town->root->Start();
    }
    ~ClearScreenTest() override {
        Scenes::Clear();
        DIContainerShell::Clear();
    }
    /// Milliseconds until the wait is over.
    int TimeOf(Task<bool>& wait) {
        double start = Clock::RealTime();
        while (!wait.IsDone()) FrameLoop::Step(0.01);
        // Steps of 10 ms set the resolution, which the tolerance of 15 in the test allows for;
        // adding 0.5 rounds to the nearest millisecond.
        return int((Clock::RealTime() - start) * 1000 + 0.5);
    }

    CreateControllerCommand create;
    std::shared_ptr<Town> town = std::make_shared<Town>();
    std::shared_ptr<Offer> offer = create.Create<Offer>();
    std::shared_ptr<Windows> windows = create.Create<Windows>();
    std::shared_ptr<Hud> hud = create.Create<Hud>();
};

} // namespace

TEST_F(ClearScreenTest, WaitsUntilNothingCoversTheTown) {
    town->root->AddController(windows).AddController(hud);
    windows->isOpen = true;
    Task<bool> wait = offer->WaitForClearScreen({});
    FrameLoop::Step(1);
    EventsBus::Publish<LevelEventsDoneEvent>();
    FrameLoop::Step(1);
    EXPECT_FALSE(wait.IsDone());
    windows->isOpen = false;
    // One short step lets the wait notice the closed window without getting through its pause, so
    // that the hud can still interrupt it.
    FrameLoop::Step(0.01);
    hud->isShown = true; // an award came with the window's end
    FrameLoop::Step(1);
    EXPECT_FALSE(wait.IsDone());
    hud->isShown = false;
    // The wait runs on for about 410 ms after the last cover is gone, whereas a screen that is
    // clear from the start is answered at once, as the end of this test shows.
    EXPECT_NEAR(TimeOf(wait), 410, 15);
    EXPECT_TRUE(wait.Result());

    Task<bool> free = offer->WaitForClearScreen({});
    EXPECT_TRUE(free.IsDone() && free.Result());
}

TEST_F(ClearScreenTest, AnswersNoWithoutATownAndWhenItIsCancelled) {
    // Neither windows nor hud hang in the tree yet, and the wait answers false at once.
    Task<bool> alone = offer->WaitForClearScreen({});
    EXPECT_TRUE(alone.IsDone() && !alone.Result());

    town->root->AddController(windows).AddController(hud);
    std::stop_source stop;
    // This wait is cancelled before the level events are done, the later one in the pause after
    // the window has closed.
    Task<bool> cancelled = offer->WaitForClearScreen(stop.get_token());
    stop.request_stop();
    Step();
    EXPECT_FALSE(cancelled.Result());

    EventsBus::Publish<LevelEventsDoneEvent>();
    windows->isOpen = true;
    std::stop_source late;
    Task<bool> pausing = offer->WaitForClearScreen(late.get_token());
    windows->isOpen = false;
    Step();
    late.request_stop(); // after the window, before the pause is over
    Step();
    EXPECT_FALSE(pausing.Result());
}
