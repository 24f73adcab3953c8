/*
 * Checks single widgets: the shape of partly filled pictures, the size a picture takes from its
 * sprite, the room a text asks for, and when a text lays out its characters again. The first test
 * computes on bare vertices, the others set up objects on the canvas. Layouts are rebuilt by hand
 * here, so sizes can be read without stepping a frame.
 */
#include "platform/interface/Text.h"
#include "tests/platform/interface/InterfaceTest.h"

namespace Tallow {
namespace {

class WidgetTest : public InterfaceTest {};

TEST_F(WidgetTest, AFilledPictureShowsAsMuchAsItsAmount) {
    using enum FillMethod;
    // The amounts below are whole eighths. For the round methods a turn of 45 degrees cuts a
    // triangle of 0.5 * 0.5 / 2 = 0.125 from the unit square, so angle and area agree there; at
    // amounts in between they need not.
    const struct {
        FillMethod Method;
        glm::vec2 First; // where it begins, from 0 to 1
    } cases[]{{FromLeft, {0.01, 0.5}}, {FromRight, {0.99, 0.5}}, {FromBottom, {0.5, 0.01}},
              {FromTop, {0.5, 0.99}},  {Clockwise, {0.51, 0.9}}, {Counterclockwise, {0.49, 0.9}}};
    auto cross = [](glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; };
    for (const auto& [method, first] : cases)
        for (float amount : {0.f, 0.125f, 0.25f, 0.625f, 1.f}) {
            const auto shape = FilledShape({10, 20, 200, 100}, {0, 0, 1, 1}, method, amount);
            float area = 0;
            bool isFirstSeen = false;
            // The shape is read as a fan around its first vertex. Areas are taken from the uv,
            // where the whole picture is 1, so the sum can be compared with the amount whatever
            // the size in units.
            for (size_t i = 2; i < shape.size(); ++i) {
                const glm::vec2 a = shape[0].uv, b = shape[i - 1].uv, c = shape[i].uv;
                area += std::abs(cross(b - a, c - a)) / 2;
                const float sides[]{cross(b - a, first - a), cross(c - b, first - b),
                                    cross(a - c, first - c)};
                // A point lies in the triangle when it is on the same side of its three edges.
                isFirstSeen |= (sides[0] <= 0) == (sides[1] <= 0) && (sides[1] <= 0) == (sides[2] <= 0);
            }
            EXPECT_NEAR(area, amount, 1e-5) << int(method);
            EXPECT_EQ(isFirstSeen, amount > 0) << int(method) << " " << amount;
        }
}

TEST_F(WidgetTest, APictureWithoutASizeTakesItsOwn) {
    SceneObject& icon = SceneObject::Create("Icon", &Screen->Object());
    icon.SetActive(false);
    // The fields are read while the object is inactive, so the sprite is known when it becomes
    // active.
    Read(icon.Add<Image>(), R"({"Sprite": "icon_star"})");
    icon.SetActive(true);
    EXPECT_EQ(RectTransform::Of(icon).Size(), FindSprite("icon_star")->Size());
}

TEST_F(WidgetTest, ATextAsksForTheRoomItNeeds) {
    SceneObject& bubble = AddArea("Bubble", Screen->Object(), {}, {300, 10}).Object();
    Read(bubble.Add<VerticalLayout>(),
         R"({"Padding": 20, "ChildWidth": "Stretched", "ChildHeight": "Preferred"})");
    // The width stays at 300, which leaves the text 260 between the paddings; the height alone
    // follows the content.
    Read(bubble.Add<ContentFitter>(), R"({"Width": false})");
    auto& text = SceneObject::Create("Text", &bubble).Add<Text>();
    text.SetValue("Hello");
    Layout::Rebuild();
    const float line = RectTransform::Of(bubble).Size().y - 40;
    EXPECT_GT(line, 32);
    text.SetValue("Hello to everyone who comes along this way");
    Layout::Rebuild();
    EXPECT_EQ(text.Mesh().lines.size(), 4u);
    EXPECT_NEAR(RectTransform::Of(bubble).Size().y, 40 + 4 * line, 4);
}

TEST_F(WidgetTest, MovedCharactersStayUntilTheTextChanges) {
    auto& text = AddArea("Sign", Screen->Object(), {}, {300, 100}).Object().Add<Text>();
    text.SetValue("ab");
    EXPECT_TRUE(text.HasChanged());
    // Mesh has laid the text out and cleared the change, so this moves a vertex of the kept mesh
    // in place.
    text.Mesh().vertices[0].position.y += 50;
    const float moved = text.Mesh().vertices[0].position.y;
    EXPECT_FALSE(text.HasChanged());
    text.SetAlpha(0.5f);
    EXPECT_FALSE(text.HasChanged()) << "Fading must not cost a layout";
    text.SetSize(40);
    EXPECT_TRUE(text.HasChanged());
    // The new size makes Mesh lay out again, which throws the moved vertex away.
    EXPECT_NE(text.Mesh().vertices[0].position.y, moved);
}

} // namespace
} // namespace Tallow
