/*
 * Checks, on cameras loaded from a prefab, that stopping and starting the rendering restores the
 * set of enabled cameras, and that points map between world and interface both ways.
 */
#include "toolkit/cameras/CamerasContainer.h"
#include "platform/graphics/Window.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

class CamerasContainerTest : public SceneTest {
protected:
    // The member below is set up before this body runs: the prefab is loaded once SceneTest knows
    // its assets, and the window opens after that.
    CamerasContainerTest() : SceneTest("tests/toolkit/assets") { Window::Open({.isDrawing = false}); }
    Match3CamerasContainer& cameras = *Instantiate("Cameras").Get<Match3CamerasContainer>();
};

TEST_F(CamerasContainerTest, ComesBackAsItWasAtTheFirstStop) {
    EXPECT_FALSE(cameras.ScreenshotCamera().IsEnabled());
    cameras.ClipCamera().SetEnabled(false);
    cameras.StartRendering();
    cameras.StopRendering();
    // Only the interface camera is on by now. If this second stop noted that state again, the
    // start below would bring back no other camera.
    cameras.StopRendering();
    EXPECT_THAT(Camera::AllEnabled(), testing::ElementsAre(&cameras.UiCamera()));
    EXPECT_EQ(cameras.UiCamera().Clearing(), ClearMode::Color);
    cameras.StartRendering();
    EXPECT_THAT(
        Camera::AllEnabled(),
        testing::UnorderedElementsAre(&cameras.WorldCamera(), &cameras.FieldCamera(), &cameras.UiCamera()));
    // With cameras drawing beneath it again, the interface must not wipe their picture; alone it
    // had to clear to a colour.
    EXPECT_EQ(cameras.UiCamera().Clearing(), ClearMode::Nothing);
}

TEST_F(CamerasContainerTest, APlaceIsSeenAtTheSamePixelInWorldAndInterface) {
    EXPECT_LT(glm::distance(cameras.WorldToUI({300, 200, 0}), glm::vec3(100, 100, 0)), 0.01f);
    EXPECT_LT(glm::distance(cameras.UIToWorld({100, 100, 0}), glm::vec3(300, 200, 0)), 0.01f);
}

} // namespace
