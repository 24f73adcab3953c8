/*
 * Checks the arithmetic of cameras and the visibility of renderers in a window that draws nothing.
 * The fixture's camera and window size fix which part of the world is in view, and the numbers in
 * both tables of cases follow from them. Changing either means working out the tables anew.
 */
#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

/// Without drawing: cameras tell places, and renderers know whether they are seen.
class CameraTest : public SceneTest {
protected:
    CameraTest() {
        Files::SetAssetFolders(_folders);
        Window::Open({.size = {2000, 1000}, .isDrawing = false});
        SceneObject& object = SceneObject::Create("Camera");
        object.SetPosition({10, 20, -10});
        _camera = &object.Add<Camera>();
        // Half the height of the view is 50 units and the window is twice as wide as high, so the
        // camera sees x from -90 to 110 and y from -30 to 70, at ten pixels a unit.
        _camera->SetOrthographicSize(50);
    }
    Handle<Camera> _camera;
};

TEST_F(CameraTest, TurnsPointsIntoPixelsAndBack) {
    // The third part of a screen point is the distance from the camera, which stands at z = -10.
    // Turned by 90 degrees, 50 units up lie to the camera's right: 1000 + 500 = 1500. In the right
    // half of the window the view is square, so its left edge, 10 - 50 = -40, falls on pixel 1000.
    struct Case {
        Rect viewport;
        float angle;
        glm::vec3 world, screen;
    } cases[] = {
        {{0, 0, 1, 1}, 0, {10, 20, 0}, {1000, 500, 10}},
        {{0, 0, 1, 1}, 0, {110, 70, 5}, {2000, 1000, 15}},
        {{0, 0, 1, 1}, 90, {10, 70, 0}, {1500, 500, 10}},
        {{0.5f, 0, 0.5f, 1}, 0, {-40, -30, 0}, {1000, 0, 10}},
    };
    for (const Case& c : cases) {
        _camera->SetViewport(c.viewport);
        _camera->Object().SetLocalAngles({0, 0, c.angle});
        EXPECT_LT(glm::distance(_camera->WorldToScreen(c.world), c.screen), 0.01f) << c.screen.x;
        EXPECT_LT(glm::distance(_camera->ScreenToWorld(c.screen), c.world), 0.01f) << c.screen.x;
    }
}

/// Keeps what it was told.
class Watcher : public Component {
public:
    void OnVisible(bool isVisible) override { Told.push_back(isVisible); }
    std::vector<bool> Told;
};
REGISTER_COMPONENT(Watcher);

TEST_F(CameraTest, KnowsWhatIsInView) {
    SceneObject& object = SceneObject::Create("Sprite");
    auto& watcher = object.Add<Watcher>();
    auto& renderer = object.Add<SpriteRenderer>();
    auto sprite = std::make_shared<Sprite>();
    sprite->rect = {0, 0, 20, 10};
    renderer.SetSprite(sprite);
    // The sprite reaches 10 units sideways and 5 up and down. At x = 119 it begins at 109, inside
    // the edge at 110; at y = 79 it begins at 74, above the edge at 70, until turning makes it
    // begin at 69.
    struct Case {
        glm::vec2 at;
        float angle;
        bool isVisible;
    } cases[] = {{{119, 20}, 0, true}, {{121, 20}, 0, false}, {{10, 79}, 0, false}, {{10, 79}, 90, true}};
    for (const Case& c : cases) {
        object.SetPosition({c.at, 0});
        object.SetLocalAngles({0, 0, c.angle});
        EXPECT_EQ(renderer.IsVisible(), c.isVisible) << c.at.x << " " << c.at.y;
        Step();
    }
    EXPECT_THAT(watcher.Told, testing::ElementsAre(true, false, true)) << "only changes are told";
    // The mask has one bit a layer: 2 lets through layer 1 alone.
    _camera->SetCullingMask(2);
    EXPECT_FALSE(renderer.IsVisible());
    object.SetLayer(1);
    EXPECT_TRUE(renderer.IsVisible());
    _camera->SetEnabled(false);
    EXPECT_FALSE(renderer.IsVisible());
}

} // namespace
