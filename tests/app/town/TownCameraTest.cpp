/*
 * Moves the town's camera by touch, wheel and command, and checks where it comes to rest. The
 * fixture opens the town and centres the camera, so tests start from the same place. Positions are
 * in world units while touches are in screen points, and the right border is read from a marker in
 * the scene. Time advances only as the tests play frames, which lets them tell a resting finger
 * from a fling.
 */
#include "tests/app/town/TownTest.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct TownCameraTest : TownTest {
    TownCameraTest() {
        OpenTown(1);
        LookAt({0, 0});
    }
    static Rect View() { return The<ICamerasContainer>().WorldCamera().View(); }
    float Border() { return Find("UpperRight").Position().x; }
};

TEST_F(TownCameraTest, TheGroundStaysUnderTheFingerAtAnyZoom) {
    for (float zoom : {370.f, 1000.f}) {
        LookAt({0, 0}, zoom);
        // The camera's position is the ground at the middle of the screen, so after the drag that
        // ground should appear at the drag's end.
        const glm::vec2 ground = Eye().Position(), to = Middle + glm::vec2(-200, 90);
        DragAt(Middle, to);
        PlayFor(1);
        EXPECT_LT(glm::distance(PointOfPlace(ground), to), 1) << zoom;
    }
}

TEST_F(TownCameraTest, AFlingRunsOutButNotOnceTheFingerHasRested) {
    Fling({-60, 0});
    const float lifted = Eye().Position().x;
    PlayFor(3);
    // For a speed of 60 this comes to about 544 units, measured from where the finger was lifted.
    EXPECT_NEAR(Eye().Position().x - lifted, 4 * std::pow(60, 1.2), 1);

    Touch::Press(Middle);
    PlayFrame();
    Touch::Move(Middle + glm::vec2(120, 0));
    PlayFor(0.1);
    const glm::vec3 rested = Eye().Position();
    Touch::Release();
    PlayFor(1);
    EXPECT_EQ(Eye().Position(), rested);
}

TEST_F(TownCameraTest, AFlingBouncesOffTheBorder) {
    // Leaves 800 units to the border. By the formula above a fling of 100 would run about 1005,
    // enough to cross it.
    LookAt({Border() - View().width / 2 - 800, 0});
    Fling({-100, 0});
    float farthest = 0;
    // The condition is never true, so the full two seconds are played while the farthest point is
    // noted.
    PlayUntil([&] { return farthest = std::max(farthest, View().Right()), false; }, 2);
    EXPECT_GT(farthest, Border());
    EXPECT_LT(farthest, Border() + 200);
    EXPECT_NEAR(View().Right(), Border(), 0.1);
}

TEST_F(TownCameraTest, TheBorderHoldsADragBackAndTakesTheCameraIn) {
    LookAt({Border(), 0});
    Touch::Press({1200, 360});
    // The finger goes left in 55 small steps, with a frame after each, far more than the border
    // lets the camera follow.
    for (float x = 1200; x > 100; x -= 20) Touch::Move({x, 360}), PlayFrame();
    PlayFor(0.1);
    EXPECT_NEAR(View().Right(), Border() + 150, 60);
    Touch::Release();
    PlayFor(1.5);
    EXPECT_NEAR(View().Right(), Border(), 0.1);
}

TEST_F(TownCameraTest, PinchAndWheelZoomWithinTheirLimits) {
    The<IOpenWindowCommand>().Execute<SoonWindowModel>();
    AwaitWindow<SoonWindowModel>(); // it takes one finger alone, and gives the others back
    CloseWindow();
    AwaitNoWindow();
    Pinch(Middle, 0.5f);
    const float pinched = Eye().Zoom();
    EXPECT_GT(pinched, 480);
    Touch::Move(Middle);
    Touch::TurnWheel(1);
    PlayFor(1);
    EXPECT_LT(Eye().Zoom(), pinched - 10);
    for (float notch : {-1.f, 1.f}) {
        // Forty notches are more than the range needs, so the zoom must stop at its limit: 1000
        // outwards, 370 inwards.
        for (int i = 0; i < 40; ++i) Touch::TurnWheel(notch), PlayFor(0.1);
        PlayFor(1);
        EXPECT_NEAR(Eye().Zoom(), notch < 0 ? 1000 : 370, 1);
    }
}

TEST_F(TownCameraTest, EachMoveStopsTheOneBefore) {
    auto first = Eye().MoveToAwaitable({900, 0}, CameraZoom::Middle, CameraSpeed::Slow);
    auto second = Eye().MoveToAwaitable({-700, 200}, CameraZoom::FreakingFar, CameraSpeed::Fast);
    PlayFor(3.1);
    EXPECT_EQ(first.Result(), MovementResult::Stopped);
    EXPECT_EQ(second.Result(), MovementResult::Finished);
    EXPECT_EQ(glm::vec2(Eye().Position()), glm::vec2(-700, 200));
    EXPECT_EQ(Eye().Zoom(), 1000);

    auto touched = Eye().MoveToAwaitable({900, 0}, CameraZoom::Far, CameraSpeed::Slow);
    // A finger interrupts a commanded move just as a second command does.
    DragAt(Middle, Middle + glm::vec2(30, 0));
    EXPECT_EQ(touched.Result(), MovementResult::Stopped);
}

TEST_F(TownCameraTest, AFrameOfNoLengthAppliesTheStep) {
    // Frames now take no time, so a step scaled by the frame's length would leave the camera where
    // it was.
    Clock::SetTimeScale(0);
    Touch::Press(Middle);
    PlayFrame();
    Touch::Move(Middle + glm::vec2(80, 0));
    PlayFrame();
    EXPECT_NEAR(Eye().Position().x, -100, 0.01);
}

TEST_F(TownCameraTest, BlocksAreCountedAndNeverFallBelowNone) {
    auto moves = [&](std::initializer_list<bool> blocks) {
        for (bool block : blocks) EventsBus::Publish(BlockInputMovementEvent{block});
        const glm::vec3 before = Eye().Position();
        DragAt(Middle, Middle + glm::vec2(50, 0));
        return Eye().Position() != before;
    };
    // The count goes 0, 1, 2, 1, so the camera is still held. Had the first release counted as
    // minus one, the sum would be 0 and the camera would move.
    EXPECT_FALSE(moves({false, true, true, false}));
    EXPECT_TRUE(moves({false}));
}

} // namespace Tallow
