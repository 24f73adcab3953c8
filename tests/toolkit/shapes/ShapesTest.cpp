/*
 * Compares triangulated outlines, smooth paths and an arched text with numbers that can be worked
 * out by hand. A path is one row of points in which index 3 * i is anchor i and the two between
 * are controls. The text test also needs frames to pass, since the bending happens in Step and not
 * when the value is set.
 */
#include "tests/platform/interface/InterfaceTest.h"
#include "toolkit/shapes/ArchedText.h"
#include "toolkit/shapes/Path.h"
#include "toolkit/shapes/TriangulateUnility.h"

namespace Tallow {
namespace {

using Points = std::vector<glm::vec2>;

// Adds up half the cross product of two sides of each triangle. The absolute value ignores their
// winding, so an overlap makes the sum larger instead of cancelling out.
float AreaOfTriangles(const Points& points, bool& clockwise) {
    const auto triangles = TriangulateUnility::Triangulate(points, clockwise);
    float area = 0;
    for (size_t i = 0; i < triangles.size(); i += 3) {
        const glm::vec2 a = points[triangles[i]], b = points[triangles[i + 1]] - a,
                        c = points[triangles[i + 2]] - a;
        area += std::abs(b.x * c.y - b.y * c.x) / 2;
    }
    return area;
}

TEST(Triangulation, FillsAConcaveOutlineExactlyEitherWayRound) {
    // The 3 by 3 square less its 1 by 2 notch leaves 9 - 2 = 7.
    Points letterU{{0, 0}, {3, 0}, {3, 3}, {2, 3}, {2, 1}, {1, 1}, {1, 3}, {0, 3}};
    for (bool isReversed : {false, true}) {
        bool clockwise;
        EXPECT_EQ(AreaOfTriangles(letterU, clockwise), 7);
        EXPECT_EQ(clockwise, isReversed);
        std::ranges::reverse(letterU);
    }
}

TEST(Triangulation, GivesUpOnWhatHasNoArea) {
    bool clockwise;
    for (const Points& points : {Points{}, Points{{0, 0}, {1, 1}}, Points{{0, 0}, {1, 1}, {2, 2}}})
        EXPECT_THAT(TriangulateUnility::Triangulate(points, clockwise), testing::IsEmpty());
}

TEST(BezierPath, PassesSmoothlyThroughItsAnchors) {
    const Points anchors{{0, 0}, {100, 0}, {100, 100}, {0, 100}};
    const Path ring = Path::Through(anchors, true);
    const Points points = ring.GetBezierPoints();
    ASSERT_EQ(points.size(), 20u);
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(points[5 * i], anchors[i]);
        // Controls on both sides of an anchor mirror each other, so they add up to twice the
        // anchor. For i = 0 the index is -1, which wraps round to the ring's last point.
        EXPECT_LT(glm::distance(ring[3 * i - 1] + ring[3 * i + 1], 2.f * anchors[i]), 0.01f);
    }
    EXPECT_LT(points[2].y, -15) << "it bulges";
    EXPECT_EQ(Path::Through(anchors, false).GetBezierPoints().size(), 15u);
}

TEST(BezierPath, AnchorsComeGoAndMove) {
    Path path = Path::Through(Points{{0, 0}, {100, 0}, {200, 0}}, false);
    // Three anchors make two segments, and the path refuses to go below that, so the anchor at 100
    // stays.
    path.RemoveSegment(3);
    EXPECT_EQ(path.SegmentsCount(), 2) << "two are kept";
    path.SplitSegment(0, {50, 40});
    path.MovePoint(9, {300, 0});
    EXPECT_EQ(path[3], glm::vec2(50, 40));
    path.MovePoint(2, {50, 0});
    EXPECT_NEAR(path[4].x, 50, 0.01) << "the opposite control stays in line";
    path.RemoveSegment(9);
    EXPECT_EQ(path[-1], glm::vec2(100, 0));
    EXPECT_TRUE(path.Updated());
    EXPECT_FALSE(path.Updated());
}

using ArchedTextTest = InterfaceTest;

TEST_F(ArchedTextTest, BendsEachNewTextOnce) {
    SceneObject& object = SceneObject::Create("Title", &Screen->Object());
    object.Add<RectTransform>().SetSize({900, 200});
    Text& text = object.Add<Text>();
    object.Add<ArchedText>();
    // With four vertices to a letter, vertex 8 begins the third of five letters, the middle of the
    // arch.
    const auto rise = [&] { return text.Mesh().vertices[8].position.y - text.Mesh().vertices[0].position.y; };

    for (const char* value : {"HHHHH", "EEEEE"}) {
        text.SetValue(value);
        EXPECT_EQ(rise(), 0);
        Step();
        const float bent = rise();
        EXPECT_GT(bent, 10);
        // Further frames must leave a bent mesh alone, or the arch would grow with each of them.
        Step(3);
        EXPECT_EQ(rise(), bent);
    }
}

} // namespace
} // namespace Tallow
