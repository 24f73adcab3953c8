/*
 * Checks that a render texture is made at its first request, in a size taken from the window or
 * the resolution manager, and is the same one afterwards.
 */
#include "toolkit/RenderTexturesContainer.h"
#include "framework/container/DIContainerShell.h"

#include <gtest/gtest.h>

using namespace Tallow;
using namespace Tallow::RenderTextureNames;

TEST(RenderTexturesContainerTest, MakesEachTextureOnceInItsSize) {
    Window::Open({.size = {2341, 1080}, .isDrawing = false});
    Container& services = DIContainerShell::Container();
    services.RegisterSingleton<IResolutionManager, HardCutResolutionManager>();
    // Init reads the window, so it must follow Open.
    services.Resolve<IResolutionManager>()->Init();
    RenderTexturesContainer textures;
    DIContainerShell::BuildUp(textures);

    EXPECT_EQ(textures.Get(WorldScreenshotTexture)->Size(), glm::ivec2(2341, 1080));
    // Half of 2341 is 1170.5, which is rounded up.
    EXPECT_EQ(textures.Get(WorldHalfSizeTexture)->Size(), glm::ivec2(1171, 540));
    // The hard cut renders 1920 of the 2341 columns, so the half is 960.
    EXPECT_EQ(textures.Get(Match3GrabTexture)->Size(), glm::ivec2(960, 540)) << "half of what is rendered";
    EXPECT_EQ(textures.Get(UIFullSizeTexture), textures.Get(UIFullSizeTexture));
    EXPECT_NE(textures.Get(UIFullSizeTexture), textures.Get(WorldScreenshotTexture));
    EXPECT_THROW(textures.Get("Mirror"), NotFoundError);
    EXPECT_THROW(textures.Get("Mirror"), NotFoundError) << "nothing was kept for it";
    DIContainerShell::Clear();
}
