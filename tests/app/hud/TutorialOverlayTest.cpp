/*
 * Plays a tutorial step over the town and checks what its mask lets through and when it goes away.
 * Step runs ShowTutorialCommand as a task: a tap in the hole ends it, and so does a stop request
 * or dropping the task. The mask and the focus are shared by successive steps, so the end of one
 * step must not switch off what the next one is using.
 */
#include "tests/app/PlayTest.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/camera/CameraMovementController.h"
#include "ui/tutorial/ShowTutorialCommand.h"

namespace Tallow {

namespace {

struct TutorialOverlayTest : PlayTest {
    void SetUp() override {
        OpenTown(3);
        PlayFor(0.5);
        The<OpenM3Button>().SetClickLocked(true); // so that the town stays
    }
    static Task<> Step(std::stop_token token = {}, TutorialObjectType hole = TutorialObjectType::StartLevel) {
        return CommandsExecuter::ExecuteAwaitable<ShowTutorialCommand>(
            TutorialCommandData{hole, TutorialObjectType::StartLevel}, token);
    }
    static bool IsMasked() { return The<TutorialMask>().Object().IsActive(); }
};

TEST_F(TutorialOverlayTest, OnlyATapInTheHoleGetsThroughAndEndsTheStep) {
    int clicks = 0;
    // The listeners count presses on two buttons outside the hole, so clicks stays 0 for as long
    // as the mask holds.
    for (const char* button : {"GoldPanel/Plus", "SettingsButton"})
        Find(button).Get<CustomButton>()->AddListener([&] { ++clicks; });
    const glm::vec2 plus = PointOf("GoldPanel/Plus"), gear = PointOf("SettingsButton");
    const glm::vec3 camera = The<CameraMovementController>().Position();

    auto step = Step();
    PlayFor(0.5);
    TapAt(plus);
    TapAt(gear);
    DragAt({600, 400}, {300, 300});
    PlayFor(0.5);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(The<CameraMovementController>().Position(), camera);
    EXPECT_FALSE(step.IsDone());

    Tap("PlayM3Button/Body");
    PlayFor(0.5);
    EXPECT_TRUE(step.IsDone());
    EXPECT_FALSE(The<FXBuffer>().GrabUICamera().IsEnabled());
    // The same point that was blocked before now counts one click, which shows that the mask was
    // what stopped it.
    TapAt(plus);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TutorialOverlayTest, AStepThatEndsLeavesTheNextOneItsMask) {
    // The town has no such object to point at, so the step fails, and it must not leave a mask
    // behind.
    EXPECT_THROW(Step({}, TutorialObjectType::PortalIn).Result(), NotFoundError);
    EXPECT_FALSE(IsMasked());

    for (double pause : {0.0, 0.1}) { // before the first has noticed, and while it fades
        std::stop_source stop;
        auto first = Step(stop.get_token());
        PlayFor(0.5);
        stop.request_stop();
        PlayFor(pause);
        auto second = Step();
        PlayFor(1);
        EXPECT_TRUE(first.IsDone());
        EXPECT_TRUE(IsMasked());
        EXPECT_TRUE(The<TutorialFocus>().Object().IsActive());

        // Dropping the task ends the step without a tap, and the mask has half a second to go.
        second = {};
        PlayFor(0.5);
        EXPECT_FALSE(IsMasked());
    }
}

} // namespace

} // namespace Tallow
