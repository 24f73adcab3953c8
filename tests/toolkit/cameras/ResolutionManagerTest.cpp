/*
 * Runs two resolution managers on a 16:9, a wider and a 4:3 screen and compares the sizes they
 * work out.
 */
#include "toolkit/cameras/ResolutionManager.h"
#include "platform/graphics/Window.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

TEST(ResolutionManagerTest, FitsTheDesignIntoEveryScreen) {
    struct Case {
        glm::ivec2 screen;
        int uiWidth, uiHeight, worldWidth, cutRenderWidth;
    };
    // On 2048 by 1536 the interface keeps its width of 1920 and grows to 1920 * 3 / 4 = 1440 in
    // height, while the world keeps 1080 in height and narrows to 1440. The cut only touches the
    // wide screen, from 2340 to 1080 * 16 / 9 = 1920.
    for (const Case& c :
         {Case{{1920, 1080}, 1920, 1080, 1920, 1920}, Case{{2340, 1080}, 2340, 1080, 2340, 1920},
          Case{{2048, 1536}, 1920, 1440, 1440, 2048}}) {
        Window::Open({.size = c.screen, .isDrawing = false});
        DefaultResolutionManager usual;
        HardCutResolutionManager cut;
        usual.Init();
        cut.Init();
        EXPECT_EQ(usual.UiWidth(), c.uiWidth);
        EXPECT_EQ(usual.UiHeight(), c.uiHeight);
        EXPECT_EQ(usual.WorldWidth(), c.worldWidth);
        EXPECT_EQ(usual.CameraRect().width, 1);
        EXPECT_EQ(cut.RenderWidth(), c.cutRenderWidth);
    }
    Window::Close();
}

} // namespace
