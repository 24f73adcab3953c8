/*
 * Opens windows over the town and checks how taps, the back key, a change of language and
 * nightfall leave it. Most tests end by waiting for the free town or by asking whether the world
 * camera is on, since a window or the night that fails to clean up would leave the town covered or
 * dark.
 */
#include "tests/app/PlayTest.h"

#include "framework/events/EventsBus.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/fx/NightRenderer.h"
#include "ui/loading/LockScreenView.h"
#include "ui/windows/OpenWindowCommand.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

struct TownWindowsTest : PlayTest {
    void SetUp() override { OpenTown(1); }
    static bool IsWorldLive() { return The<ICamerasContainer>().WorldCamera().IsEnabled(); }
};

TEST_F(TownWindowsTest, ATapBesideAWindowClosesItEachTimeUnlessTheScreenIsLocked) {
    // The second round shows that the first close left nothing behind that would stop the next.
    for (int time = 0; time < 2; ++time) {
        The<IOpenWindowCommand>().Execute<SoonWindowModel>();
        AwaitWindow<SoonWindowModel>();
        EXPECT_FALSE(IsTownFree());

        LockScreenView& lock = *LockScreenView::Instance();
        // Two locks are set and one is released. The lock on input must outlast Unlock, so the tap
        // finds the window still open.
        lock.Lock();
        lock.LockInput();
        lock.Unlock();
        TapAt({20, 20});
        EXPECT_THAT(OpenWindows(), testing::SizeIs(1));
        lock.UnlockInput();

        TapAt({20, 20});
        AwaitTown(1);
    }
}

TEST_F(TownWindowsTest, TheBackKeyClosesAWindowThatAFingerCouldClose) {
    The<IOpenWindowCommand>().Execute<LocalizationWindowModel>();
    AwaitWindow<LocalizationWindowModel>();
    // The key obeys the same lock as a finger does.
    LockScreenView::Instance()->LockInput();
    PressKey(SDLK_ESCAPE);
    EXPECT_THAT(OpenWindows(), testing::SizeIs(1));
    LockScreenView::Instance()->UnlockInput();
    PressKey(SDLK_ESCAPE);
    AwaitTown(1);
}

TEST_F(TownWindowsTest, ALanguageIsChosenAndTheTownComesBackInIt) {
    The<IOpenWindowCommand>().Execute<LocalizationWindowModel>();
    // A handle and not a reference, because the window is destroyed with its scene and the wait
    // below has to see that happen.
    const Handle<SceneObject> window = &AwaitWindow<LocalizationWindowModel>();
    // The third language in the list, whose title is checked at the end.
    Tap(*Find("LocalizationsWindow/List").Children()[2]->Find("Name"));
    Await("the town to go", [&] { return !window; });
    AwaitTown();

    The<IOpenWindowCommand>().Execute<LocalizationWindowModel>();
    AwaitWindow<LocalizationWindowModel>();
    EXPECT_EQ(TextOf("LocalizationsWindow/Title"), "Sprache");
}

TEST_F(TownWindowsTest, DayDuringNightfallLeavesTheWorldAlive) {
    EventsBus::Publish(SetNightEvent{true});
    Await("the night", [] { return !IsWorldLive(); }, 5);
    EventsBus::Publish(SetNightEvent{false});
    // Too short for the change to finish, so the next event arrives while the last one is still
    // running.
    PlayFor(0.5);
    EventsBus::Publish(SetNightEvent{true});
    PlayFor(0.5);
    EventsBus::Publish(SetNightEvent{false});
    // Time for whatever is still running to end; a leftover nightfall would switch the camera off
    // again here.
    PlayFor(4);
    EXPECT_TRUE(IsWorldLive());
    EXPECT_FALSE(The<NightRenderer>().Object().IsActive());
}

} // namespace
} // namespace Tallow
