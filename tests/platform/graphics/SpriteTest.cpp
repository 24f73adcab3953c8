/*
 * Reads a small atlas and checks its sprites' places, outlines and stretched borders. Find looks a
 * sprite up by name, and its mesh is in units around the sprite's pivot, while its texture
 * coordinates are fractions of the page. AppendSliced writes four vertices a quad, which the last
 * test picks apart by index.
 */
#include "platform/graphics/Sprite.h"
#include "platform/graphics/textures/Texture.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;

namespace {

class SpriteTest : public SceneTest {
protected:
    SpriteTest() : SceneTest("tests/platform/graphics/assets") {}
    std::shared_ptr<SpriteAtlas> _atlas = SpriteAtlas::Load("Small");
};

TEST_F(SpriteTest, AreReadWithTheirPlaceInThePage) {
    auto panel = _atlas->Find("SMALL_PANEL");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->name, "small_panel");
    EXPECT_EQ(panel->rect, (Rect{10, 60, 40, 20})) << "counted from below";
    EXPECT_EQ(panel->border, glm::vec4(4, 3, 2, 1));
    EXPECT_EQ(panel->Size(), glm::vec2(20, 10));
    EXPECT_EQ(panel->Bounds(), (Rect{0, -10, 20, 10}));
    const Vertex& first = panel->mesh.vertices.front();
    EXPECT_EQ(first.position, glm::vec3(0, -10, 0));
    // The rectangle starts at (10, 60) on a page of 100 by 100. Its 40 by 20 pixels make 20 by 10
    // units, two pixels a unit.
    EXPECT_EQ(first.uv, glm::vec2(0.1f, 0.6f));
    EXPECT_EQ(_atlas->Find("nothing"), nullptr);
}

TEST_F(SpriteTest, MayHaveAnOutlineOfTheirOwn) {
    const Mesh& mesh = _atlas->Find("kite")->mesh;
    EXPECT_THAT(mesh.triangles, ElementsAre(0, 1, 2));
    EXPECT_EQ(mesh.vertices[0].position, glm::vec3(0, 5, 0));
    EXPECT_EQ(mesh.vertices[1].position, glm::vec3(-5, -5, 0));
}

TEST_F(SpriteTest, KeepTheirBordersWhenStretched) {
    struct Case {
        Rect area;
        bool fillsCenter;
        size_t quads;
        glm::vec2 innerMin, innerMax; // where the lower left corner ends and the upper right one begins
    } cases[] = {
        {{0, 0, 100, 50}, true, 9, {4, 3}, {98, 49}},
        {{0, 0, 100, 50}, false, 8, {4, 3}, {98, 49}},
        {{0, 0, 3, 50}, true, 6, {2, 3}, {2, 49}}, // too narrow: the borders share the width
    };
    for (const Case& c : cases) {
        std::vector<Vertex> quads;
        _atlas->Find("small_panel")->AppendSliced(quads, c.area, 1, c.fillsCenter);
        EXPECT_EQ(quads.size(), c.quads * 4);
        // The first quad's third vertex is its upper right corner; the last quad's first vertex is
        // its lower left one.
        EXPECT_EQ(glm::vec2(quads[2].position), c.innerMin);
        EXPECT_EQ(glm::vec2(quads[quads.size() - 4].position), c.innerMax);
        EXPECT_EQ(quads[2].uv, glm::vec2(0.14f, 0.63f));
    }
}

} // namespace
