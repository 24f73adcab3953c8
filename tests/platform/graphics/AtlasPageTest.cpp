/*
 * Checks when the page of an atlas is held in memory: while a renderer shows one of its sprites,
 * when it is asked for directly, or for good once the atlas is to be kept loaded. The helper runs
 * the two tasks of a scene change to their end, and the page is then looked for among the resident
 * ones.
 */
#include "platform/graphics/textures/AtlasPage.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

struct AtlasPageTest : GraphicsTest {
    bool IsLoaded() const {
        return std::ranges::count(AtlasPage::Resident(), dynamic_cast<AtlasPage*>(_kite->texture.get())) > 0;
    }
    /// As a change of scenes does behind its screen.
    void KeepShown() {
        Task<> keeping = AtlasPage::KeepShown();
        FrameLoop::StepUntil([&] { return keeping.IsDone(); });
        // Starts only when the first task is done, so the pages to keep are settled before any are
        // awaited.
        Task<> arriving = AtlasPage::Arrive();
        FrameLoop::StepUntil([&] { return arriving.IsDone(); });
    }

    std::shared_ptr<SpriteAtlas> _atlas = SpriteAtlas::Load("Small");
    // Needs the atlas, which must therefore stay declared above it.
    std::shared_ptr<const Sprite> _kite = _atlas->Find("kite");
};

TEST_F(AtlasPageTest, ItIsLoadedWhileItIsShownInSightOrNot) {
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    const auto picture = std::make_shared<RenderTexture>(glm::ivec2(100));
    camera.SetTarget(picture);
    camera.SetOrthographicSize(50);
    auto& renderer = SceneObject::Create("Kite").Add<SpriteRenderer>();
    renderer.SetSprite(_kite);
    // Far out of sight, as the camera sees only some 50 units each way.
    renderer.Object().SetPosition({5000, 0, 0});
    renderer.Object().SetActive(false);
    KeepShown();
    EXPECT_FALSE(IsLoaded()) << "was only looked up";

    renderer.Object().SetActive(true);
    KeepShown();
    EXPECT_TRUE(IsLoaded()) << "the camera may come there";

    renderer.Object().SetActive(false);
    KeepShown();
    EXPECT_FALSE(IsLoaded()) << "is shown no more";

    renderer.Object().SetActive(true);
    renderer.Object().SetPosition({0, 0, 0});
    // An ordinary frame, without the tasks of a scene change, is enough to bring the page back and
    // draw it.
    FrameLoop::Step(1 / 60.0);
    EXPECT_TRUE(IsLoaded()) << "is seen again";
    EXPECT_NE(picture->Read().At(50, 50), picture->Read().At(0, 0));

    _atlas->KeepLoaded();
    renderer.Object().SetActive(false);
    KeepShown();
    EXPECT_TRUE(IsLoaded()) << "may be shown at any time";
}

TEST_F(AtlasPageTest, ItCanBeThereAtOnce) {
    // Only begins the loading, whereas LoadNow has the page resident when it returns, without a
    // frame between.
    AtlasPage::LoadAhead(*_kite->texture);
    EXPECT_FALSE(IsLoaded());
    AtlasPage::LoadNow(*_kite->texture);
    EXPECT_TRUE(IsLoaded());
}

} // namespace
