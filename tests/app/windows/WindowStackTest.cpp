/*
 * Drives the stack of windows through opening, covering, closing, slow loading and failure, and
 * checks what is on screen and which events are sent. Listen and Heard turn the window events into
 * timed lines, and Caller counts the tasks that wait for a window to close. The last test plays a
 * thousand seeded bursts of random deeds and expects the town to be free and no caller waiting
 * after each of them.
 */
#include "tests/app/PlayTest.h"

#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "match3/session/GameStateListener.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/windows/system/MessageBoxWindow.h"
#include "town/windows/system/NoticeWindows.h"
#include "ui/windows/OpenWindowCommand.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

WINDOW(BrokenWindowModel, void);
// Has neither a class nor a maker, so opening it is refused.
WINDOW(UnknownWindowModel, void);
WINDOW(SlowWindowModel, void);

// Its template does not exist, so loading the view fails.
struct BrokenWindowView : BaseWindowView {
    static constexpr const char* TemplatePath = "NoSuchWindow";
};
class BrokenWindowModel : public BaseWindowModel<BrokenWindowView> {};
// Takes a second to load and borrows the view of another window, which is why the tests look for
// "SoonWindow/Frame" when they mean this one.
class SlowWindowModel : public BaseWindowModel<SoonWindowView> {
public:
    // Read when the second is over, not when the window opens, and shared by all windows of this
    // kind.
    static inline bool Fails = false;

private:
    void Show() override { ShowAfter(Load()); }
    static Task<> Load() {
        co_await Seconds(1);
        if (Fails) throw Exception("Nothing came");
    }
};

namespace {

using testing::ElementsAre;

class WindowStackTest : public PlayTest {
protected:
    static IOpenWindowCommand& Open() { return The<IOpenWindowCommand>(); }
    static ICloseWindowCommand& Close() { return The<ICloseWindowCommand>(); }
    static std::shared_ptr<IWindowModel> Top() { return WindowsController::Current()->GetTopWindow(); }
    static bool IsWorldLive() { return The<ICamerasContainer>().WorldCamera().IsEnabled(); }
    static MessageBoxWindowModelData Message(std::string key = "hud_moves") {
        return {.MessageKey = std::move(key), .NeedOkButton = true};
    }

    /// From here on each event of the windows is a line, with the tenths of a second since `Heard`.
    void Listen() {
        // Needs _since to be set, so each listener calls since() first. The 0.01 makes up for
        // rounding: two tenths can come out as 1.9999, which the cast would cut to 1.
        auto note = [this](std::string what, const auto& model) {
            const std::string name = model ? Replace(model->Name(), "WindowModel", "") : "none";
            _heard.push_back(
                Format("{0} {1} {2}", int((Clock::RealTime() - *_since) * 10 + 0.01), what, name));
        };
        // Keeps the time of the first event; later ones leave it as it is.
        auto since = [this] { _since = _since.value_or(Clock::RealTime()); };
        _ears.push_back(EventsBus::Listen<FocusWindowEvent>([=](const FocusWindowEvent& e) {
            since();
            note(e.Focus ? "focus" : "unfocus", e.WindowModel);
        }));
        _ears.push_back(EventsBus::Listen<CustomCloseWindowEvent>([=](const CustomCloseWindowEvent& e) {
            since();
            note("hidden", e.WindowModel);
        }));
        _ears.push_back(EventsBus::Listen<WindowClosedEvent>([=](const WindowClosedEvent& e) {
            since();
            note(e.IsAnyWindowOpened ? "closed" : "closed last", e.WindowModel);
        }));
    }
    /// Those of the next second, timed from the first of them.
    std::vector<std::string> Heard() {
        // The second lets events that are still to come be heard. Then both clock and list are
        // emptied, so the next batch starts at 0 again.
        PlayFor(1);
        _since.reset();
        return std::exchange(_heard, {});
    }

    /// A caller that waits for a window; `Waiting` counts those who still do.
    Task<> Caller(Task<> wait) {
        ++Waiting;
        // Quietly reports a cancelled wait as false instead of throwing, so the count goes down
        // however the wait ends.
        const bool hasEnded = co_await Quietly(std::move(wait));
        Cancelled += !hasEnded;
        --Waiting;
    }
    void DoAnything(Random& random);

    int Waiting = 0, Cancelled = 0;
    // Declared after the counters, and so destroyed before them, while its tasks can still write
    // to them.
    TaskScope Callers;

private:
    std::vector<Subscription> _ears;
    std::vector<std::string> _heard;
    std::optional<double> _since;
};

TEST_F(WindowStackTest, TwoWindowsAndAPopupOverALevelThatRests) {
    Start(1);
    Listen();
    // Chosen while the board is in plain view, so the same swipe can be tried under a window and
    // again without one.
    const QuillEngine::ValidMove move = QuillEngine::AutoPlayer(Board()).Choose().value();
    // Tells whether any step has been counted since the level began, so the swipe that must fail
    // has to be tried first.
    auto swipeMovesAChip = [&] {
        DragAt(PointOfCell(move.From), PointOfCell(move.To));
        PlayFor(0.5);
        return The<GameStateListener>().CurrentStep() > 0;
    };

    Open().Execute<SoonWindowModel>();
    AwaitWindow<SoonWindowModel>();
    // No camera that is still on may draw one of the three lowest layers while a window covers the
    // level.
    for (const Camera* camera : Camera::AllEnabled())
        EXPECT_FALSE(camera->CullingMask() & 0b111) << camera->Object().Name();
    TapAt({20, 20});
    Open().Execute<NoConnectionWindowModel>(ConnectionType::fb);
    // Changing windows takes two tenths of a second, so after 0.18 the new one still waits for the
    // old one to go.
    PlayFor(0.18);
    EXPECT_EQ(Top()->State(), WindowState::Waiting);
    AwaitWindow<NoConnectionWindowModel>();
    EXPECT_FALSE(Sees("SoonWindow/Frame"));
    Open().ExecuteAsPopup<MessageBoxWindowModel>(Message());
    AwaitWindow<MessageBoxWindowModel>();
    EXPECT_TRUE(Sees("NoConnectionWindow/Frame"));
    // Only the covered window is told. A popup takes no focus from the window below, which stays
    // in sight, and in a level the tap beside the window has not closed it.
    EXPECT_THAT(Heard(), ElementsAre("0 unfocus Soon"));

    CloseWindow();
    EXPECT_THAT(Heard(), ElementsAre("0 hidden MessageBox", "0 closed MessageBox"));
    Tap("NoConnectionWindow/Ok");
    // The window below has its focus back before the closed one is reported, two tenths after it
    // was hidden.
    EXPECT_THAT(Heard(), ElementsAre("0 hidden NoConnection", "2 focus Soon", "2 closed NoConnection"));
    Find("SoonWindow/Ok").SetActive(false); // the swipe might end on it
    EXPECT_FALSE(swipeMovesAChip());
    CloseWindow();
    // With no window left below, the end takes four tenths, and only then does the world come
    // back.
    EXPECT_THAT(Heard(), ElementsAre("0 hidden Soon", "4 closed last Soon"));
    EXPECT_TRUE(IsWorldLive());
    EXPECT_TRUE(swipeMovesAChip());
}

TEST_F(WindowStackTest, AClearingCloseDropsTheRestAndACloseByNameLeavesTheTop) {
    Start(1);
    Open().Execute<SoonWindowModel>();
    const auto soon = Top();
    Open().Execute<ReinstallAppWindowModel>();
    AwaitWindow<ReinstallAppWindowModel>();
    Listen();
    // Closes a window that lies under another. The second call finds it gone and must send
    // nothing.
    Close().Execute(*soon);
    Close().Execute(*soon);
    EXPECT_THAT(Heard(), ElementsAre("0 hidden Soon", "0 closed Soon"));
    EXPECT_TRUE(Top()->IsFocused());

    Open().ExecuteAsPopup<MessageBoxWindowModel>(Message());
    // True clears the whole stack: the popup is hidden with its usual four tenths, while the
    // window below it goes at once, never shown again.
    Close().Execute(true);
    EXPECT_THAT(Heard(), ElementsAre("0 hidden MessageBox", "0 unfocus ReinstallApp",
                                     "0 closed last ReinstallApp", "4 closed last MessageBox"));
    EXPECT_FALSE(Sees("ReinstallAppWindow/Frame"));
}

TEST_F(WindowStackTest, AWindowGetsItsViewBackFromALaterOneOfItsKind) {
    Start(1);
    Open().Execute<MessageBoxWindowModel>(Message("reshuffle_title"));
    Open().Execute<SoonWindowModel>();
    Open().Execute<MessageBoxWindowModel>(Message("reshuffle_caption"));
    AwaitWindow<MessageBoxWindowModel>();
    CloseWindow();
    CloseWindow(); // which was covered before it was ever shown
    AwaitWindow<MessageBoxWindowModel>();
    // The words of the first message. Both boxes share one view, so it has to be filled anew when
    // the first comes back.
    EXPECT_EQ(TextOf("MessageBoxWindow/Message"), "No more moves!");
}

TEST_F(WindowStackTest, AWindowThatIsReadyTooLateWaitsBelowTheNext) {
    Start(1);
    The<WindowModelsFactory>().Register<SlowWindowModel>();
    Open().Execute<SlowWindowModel>();
    // Half of the load is over when the next window comes on top. It finishes during the two
    // seconds below and must stay out of sight until that window is closed.
    PlayFor(0.5);
    Open().Execute<ReinstallAppWindowModel>();
    PlayFor(2);
    EXPECT_FALSE(Sees("SoonWindow/Frame"));
    Close().Execute();
    AwaitWindow<SlowWindowModel>();
    EXPECT_TRUE(Sees("SoonWindow/Frame"));
}

TEST_F(WindowStackTest, ASpinnerTurnsWhileTheTopWindowKeepsThePlayerWaiting) {
    Start(1);
    The<WindowModelsFactory>().Register<SlowWindowModel>();
    const auto turns = [&] { return Sees("FadeScreen/Spinner"); };
    enum class End { Ready, Closed, Failed };
    for (const End end : {End::Ready, End::Closed, End::Failed}) {
        // Set anew in each round, before the load gets as far as reading it.
        SlowWindowModel::Fails = end == End::Failed;
        if (SlowWindowModel::Fails) Complaints.Expect("Showing SlowWindowModel");
        Open().Execute<SlowWindowModel>();
        // The spinner has to start between 0.45 and 0.65 seconds after the opening.
        PlayFor(0.45);
        EXPECT_FALSE(turns()) << "a quick window makes it flicker";
        PlayFor(0.2);
        EXPECT_TRUE(turns());
        Open().Execute<ReinstallAppWindowModel>();
        PlayFor(0.1);
        EXPECT_FALSE(turns());
        Close().Execute();
        PlayFor(0.1);
        // About 0.85 seconds in, so the window is closed just before its load would end, and the
        // late load must not bring it back.
        if (end == End::Closed) Close().Execute();
        PlayFor(1.5);
        EXPECT_FALSE(turns());
        // Only a window that was ready in the end is left; a failed one takes itself off the
        // stack.
        EXPECT_EQ(OpenWindows().size(), end == End::Ready ? 1u : 0u);
        Close().Execute(true);
        AwaitNoWindow();
    }
}

TEST_F(WindowStackTest, NobodyWaitsForAWindowThatIsRefusedOrWhoseSceneEnds) {
    Start(1);
    Complaints.Expect("Already opened and wait closed SoonWindowModel");
    Complaints.Expect("There is no maker of UnknownWindowModel");
    Callers.Run(Caller(Open().ExecuteAndWaitClosed<SoonWindowModel>()));
    Callers.Run(Caller(Open().ExecuteAndWaitClosed<SoonWindowModel>()));
    Callers.Run(Caller(Open().ExecuteAndWaitClosed<UnknownWindowModel>()));
    // The second is refused because such a window is already open, and the third has no maker.
    // Both return at once, and only the first goes on waiting.
    EXPECT_EQ(Waiting, 1);

    AppScope().Run(SceneLoader::Instance()->LoadSceneAsync(SceneType::Match3, nullptr));
    Await("the caller", [&] { return Waiting == 0; }, 2);
    // The end of the scene cancels the one true wait. The refused ones ended normally and do not
    // count.
    EXPECT_EQ(Cancelled, 1);
}

// One random deed: open, close, tap or let time pass. Every draw comes from the seed, so adding or
// reordering draws changes what each seed plays.
void WindowStackTest::DoAnything(Random& random) {
    const auto& stack = WindowsController::Current()->Windows();
    switch (random.Next(10)) {
    case 0: return Callers.Run(Caller(Open().ExecuteAndWaitClosed<SoonWindowModel>()));
    case 1: return Callers.Run(Caller(Open().ExecuteAndWaitClosed<MessageBoxWindowModel>(Message())));
    case 2:
        return Callers.Run(Caller(Open().ExecuteAndWaitClosed<NoConnectionWindowModel>(ConnectionType::fb)));
    case 3: return Open().ExecuteAsPopup<MessageBoxWindowModel>(Message());
    case 4:
        // Does nothing three times out of four, so the broken window stays rare.
        return random.Next(4) ? void()
                              : Callers.Run(Caller(Open().ExecuteAndWaitClosed<BrokenWindowModel>()));
    case 5: return Callers.Run(Caller(Close().ExecuteAwaitable()));
    case 6: return Close().Execute(true, random.Next(3));
    // The stack may be empty, and then there is no index to draw.
    case 7: return stack.empty() ? void() : Close().Execute(*stack[size_t(random.Next(int(stack.size())))]);
    case 8:
        // Two taps with no frame between them, as from a very quick finger.
        for (int taps = 0; taps < 2; ++taps) {
            Touch::Press({640, 150}); // where the windows have their button
            Touch::Release();
        }
        return;
    default: return FrameLoop::Step(0.15);
    }
}

TEST_F(WindowStackTest, AThousandBurstsLeaveNothingBehind) {
    OpenTown(1);
    The<WindowModelsFactory>().Register<BrokenWindowModel>();
    Complaints.Allow("Already opened");
    Complaints.Expect("NoSuchWindow");
    // The long steps just pass the two and four tenths that windows take to change and to end; the
    // short ones give the tasks frames in which to go on.
    auto settle = [] {
        for (double seconds : {0.21, 0.01, 0.01, 0.21, 0.01, 0.01, 0.41, 0.01}) FrameLoop::Step(seconds);
    };
    for (int seed = 0; seed < 1000; ++seed) {
        SCOPED_TRACE(seed);
        Random random(seed);
        // Two to nine deeds, about half of them followed by a frame, so that several often fall
        // into the same one.
        for (int deeds = 2 + random.Next(8); deeds > 0; --deeds) {
            DoAnything(random);
            if (random.Next(2)) PlayFrame();
        }
        while (!Touch::Fingers().empty()) PlayFrame();
        Touch::Reset();
        settle();
        // Windows may well be left open by the burst, but the top one must have the focus and be
        // in view, and the world must be off.
        if (Top()) {
            ASSERT_TRUE(Top()->IsFocused()) << Describe();
            AwaitWindow(Top()->Name(), 0.5);
            ASSERT_FALSE(IsWorldLive());
            Close().Execute(true);
            settle();
        }
        ASSERT_TRUE(WindowsController::Current()->IsIdle()) << Describe();
        ASSERT_TRUE(IsWorldLive());
        ASSERT_TRUE(IsTownFree());
        ASSERT_TRUE(Sees("PlayM3Button/Body"));
        // Every caller has returned, whether its window was closed, refused, broken or cancelled.
        ASSERT_EQ(Waiting, 0);
        for (SceneObject* view : Find("WindowsRoot").Children())
            ASSERT_FALSE(Sight::IsShown(*view)) << view->Name();
        ASSERT_FALSE(The<FadeScreenView>().Object().Get<Image>()->IsEnabled());
    }
}

} // namespace
} // namespace Tallow
