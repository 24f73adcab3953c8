/*
 * Checks how rectangles follow from anchors, pivots, margins and the parent's size, and how a
 * canvas fits the screen or a camera's view. Children are built from JSON fields the way a
 * template does it and are then measured from the lower left corner of their parent. Several tests
 * read the result without a step in between, because a rectangle has to be right as soon as its
 * parent changes. The canvas tests open the window anew or bring a camera of their own and step a
 * frame before they measure.
 */
#include "tests/platform/interface/InterfaceTest.h"

#include <boost/json/value.hpp>

namespace Tallow {
namespace {

class RectTransformTest : public InterfaceTest {
protected:
    RectTransform& Add(SceneObject& parent, std::string_view fields) {
        SceneObject& object = SceneObject::Create("Child", &parent);
        object.SetActive(false); // so that it is created with its fields, as from a template
        auto& rectangle = object.Add<RectTransform>();
        Read(rectangle, fields);
        object.SetActive(true);
        return rectangle;
    }
    /// Where it lies in its parent, from the parent's lower left.
    static Rect Place(const RectTransform& rectangle) {
        // Subtracting the corner of the parent's area takes the parent's pivot out of the result,
        // so the expected places hold for whatever pivot it has.
        const glm::vec2 origin = rectangle.Parent()->Area().Min(), place = rectangle.Object().LocalPosition();
        const Rect& area = rectangle.Area();
        return {area.x + place.x - origin.x, area.y + place.y - origin.y, area.width, area.height};
    }
};

TEST_F(RectTransformTest, HangsWhereItsAnchorsSay) {
    auto& parent = RectangleOf(AddArea("Parent", Screen->Object(), {30, 40}, {400, 200}));
    parent.SetPivot({0.25f, 1}); // must not matter to those inside
    // The parent is 400 by 200. A child at the top left corner hangs by its own top left unless a
    // pivot is given: its lower side is 200 - 20 - 50 = 130, but with a centred pivot 200 - 20 -
    // 25 = 155. On a stretched axis the size is added to the parent's, so -40 gives 360. Margins
    // run left, top, right, bottom and count on stretched axes: "LeftEdge" with 10 keeps x at 5
    // while its height shrinks to 180.
    const struct {
        const char* Fields;
        Rect Expected;
    } cases[]{
        {R"({"Size": [100, 50]})", {150, 75, 100, 50}},
        {R"({"Anchors": "TopLeft", "Position": [10, -20], "Size": [100, 50]})", {10, 130, 100, 50}},
        {R"({"Anchors": "TopLeft", "Pivot": [0.5, 0.5], "Position": [10, -20], "Size": [100, 50]})",
         {-40, 155, 100, 50}},
        {R"({"Anchors": "TopEdge", "Position": [0, -5], "Size": [-40, 60]})", {20, 135, 360, 60}},
        {R"({"Anchors": "Fill", "Margins": [10, 20, 30, 40]})", {10, 40, 360, 140}},
        {R"({"Anchors": "LeftEdge", "Position": [5, 0], "Size": [50, 0], "Margins": 10})", {5, 10, 50, 180}},
        {R"({"Anchors": [0, 0, 0.5, 1]})", {0, 0, 200, 200}},
    };
    for (const auto& [fields, expected] : cases)
        EXPECT_EQ(Place(Add(parent.Object(), fields)), expected) << fields;
}

TEST_F(RectTransformTest, FollowsItsParentAtOnce) {
    auto& parent = RectangleOf(AddArea("Parent", Screen->Object(), {}, {400, 200}));
    auto& edge = Add(parent.Object(), R"({"Anchors": "RightEdge", "Position": [-10, 0], "Size": [50, 0]})");
    auto& inner = Add(edge.Object(), R"({"Anchors": "Fill", "Margins": 5})");

    parent.SetSize({600, 300});
    // 600 - 10 - 50 = 540, and the height follows the parent.
    EXPECT_EQ(Place(edge), (Rect{540, 0, 50, 300}));
    EXPECT_EQ(Place(inner), (Rect{5, 5, 40, 290}));
    EXPECT_EQ(inner.Margins(), (Edges{5, 5, 5, 5}));

    // Moved by something that knows nothing of rectangles, it still hangs on the right edge.
    edge.Object().SetLocalPosition(edge.Object().LocalPosition() - glm::vec3(100, 0, 0));
    EXPECT_EQ(edge.Position(), glm::vec2(-110, 0));
    parent.SetSize({400, 200});
    // The move by 100 has become part of the anchored position: 400 - 110 - 50 = 240.
    EXPECT_EQ(Place(edge), (Rect{240, 0, 50, 200}));
}

TEST_F(RectTransformTest, IsKnownBeforeItsObjectIsActive) {
    auto& parent = RectangleOf(AddArea("Parent", Screen->Object(), {}, {400, 200}));
    SceneObject& window = SceneObject::Create("Window");
    window.SetActive(false);
    auto& rectangle = window.Add<RectTransform>();
    window.SetParent(&parent.Object(), Keep::LocalPlace);
    rectangle.Stretch();
    EXPECT_EQ(rectangle.Size(), glm::vec2(400, 200));
    // The parent shrinks while the window is closed, so the window has to catch up by the time it
    // opens.
    parent.SetSize({100, 100});
    window.SetActive(true);
    EXPECT_EQ(rectangle.Size(), glm::vec2(100, 100));
}

TEST_F(RectTransformTest, ScaledToNothingItHoldsNoPoint) {
    auto& star = RectangleOf(AddArea("Star", Screen->Object(), {}, {60, 60}));
    const glm::vec3 place = star.Object().Position();
    EXPECT_TRUE(star.Contains(place));
    // A scale of zero can't be undone, so no point of the world leads back to one inside the star.
    star.Object().SetLocalScale(glm::vec3(0));
    EXPECT_FALSE(star.Contains(place + glm::vec3(300, 0, 0)));
}

TEST_F(RectTransformTest, KeepsItsPlaceUnderAnotherParent) {
    auto& left = RectangleOf(AddArea("Left", Screen->Object(), {-500, 0}, {400, 200}));
    auto& right = RectangleOf(AddArea("Right", Screen->Object(), {500, 0}, {600, 800}));
    auto& corner = Add(left.Object(), R"({"Anchors": "TopLeft", "Size": [50, 50]})");
    const glm::vec3 place = corner.Object().Position();

    // Without a second argument the place in the world is kept, and the anchored position is
    // worked out anew from it; the way back therefore ends at (0, 0) again.
    corner.Object().SetParent(&right.Object());
    EXPECT_EQ(corner.Object().Position(), place);
    corner.Object().SetParent(&left.Object());
    EXPECT_EQ(corner.Position(), glm::vec2(0, 0));

    corner.SetPosition({10, -10});
    corner.Object().SetParent(&right.Object(), Keep::LocalPlace);
    // Here the anchored position is kept instead, and the child jumps: 800 - 10 - 50 = 740.
    EXPECT_EQ(Place(corner), (Rect{10, 740, 50, 50}));
}

TEST_F(RectTransformTest, ACanvasIsAsLargeAsTheScreenInUnitsOfTheDesign) {
    auto& corner = Add(Screen->Object(), R"({"Anchors": "TopRight", "Size": [100, 100]})");
    const struct {
        // The smaller of the two ratios to 1920 by 1080 sets the scale, so neither side falls
        // below the design. For 2048 by 1536 it is 2048 / 1920, and 1536 divided by that gives
        // 1440.
        glm::ivec2 Screen;
        glm::vec2 Expected;
    } cases[]{{{1920, 1080}, {1920, 1080}},
              {{2340, 1080}, {2340, 1080}},
              {{2048, 1536}, {1920, 1440}},
              {{960, 540}, {1920, 1080}}};
    for (const auto& [screen, expected] : cases) {
        Window::Open({.size = screen, .isDrawing = false});
        Step();
        EXPECT_NEAR(glm::distance(RectangleOf(*Screen).Size(), expected), 0, 0.01);
        // The corner's pivot is its own top right, so its position must be seen at the very corner
        // of the screen.
        const glm::vec3 seen = Screen->Camera()->WorldToScreen(corner.Object().Position());
        EXPECT_NEAR(seen.x, screen.x, 0.01);
        EXPECT_NEAR(seen.y, screen.y, 0.01);
    }
}

TEST_F(RectTransformTest, ACanvasCanFillTheViewOfACamera) {
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Object().SetPosition({1000, 50, -10});
    camera.SetOrthographicSize(270);
    Read(*Screen, R"({"Mode": "Camera"})");
    Screen->SetCamera(&camera);
    auto& corner = Add(Screen->Object(), R"({"Anchors": "BottomLeft", "Size": [100, 100]})");
    Step();
    // A half height of 270 shows 960 by 540 units, half the design, so 100 becomes 50. The lower
    // left corner is 1000 - 480 and 50 - 270.
    EXPECT_EQ(corner.WorldArea(), (Rect{520, -220, 50, 50}));
    corner.Object().Add<Image>();
    EXPECT_THAT(NamesAt({50, 50}), testing::ElementsAre("Child"));
}

TEST_F(RectTransformTest, TheSafeAreaLeavesOutTheNotch) {
    Window::Open({.size = {2400, 1080}, .insets = {88, 0, 88, 40}, .isDrawing = false});
    // Insets run left, top, right, bottom: 2400 - 88 - 88 = 2224 and 1080 - 40 = 1040.
    EXPECT_EQ(Window::SafeArea(), (Rect{88, 40, 2224, 1040}));
}

} // namespace
} // namespace Tallow
