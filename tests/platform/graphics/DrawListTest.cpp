/*
 * Checks how a draw list sorts, joins, culls and clips the pieces given to it. A test adds small
 * squares with a sort key and a paint, finishes the list, and reads back batches, indices and
 * corners. Finishing has to come before the reading. Each square carries its number in its colour,
 * so the drawn order can be told from the corners alone.
 */
#include "platform/graphics/DrawList.h"
#include <glm/gtc/matrix_transform.hpp>
#include <gmock/gmock.h>

using namespace Tallow;
using testing::ElementsAre;

namespace {

/// Adds squares of side 10 that are told apart by their colour, and tells the order in which they are drawn.
class DrawListTest : public testing::Test {
protected:
    // This is the view against which squares are found to be out of sight.
    DrawListTest() { _list.Begin({0, 0, 1000, 1000}); }

    void Add(uint8_t name, const SortKey& key, const Paint& paint = {}, glm::vec2 at = {0, 0}) {
        const Color32 color(name, 0, 0);
        const Vertex corners[] = {{{0, 0, 0}, {0, 0}, color},
                                  {{0, 10, 0}, {0, 1}, color},
                                  {{10, 10, 0}, {1, 1}, color},
                                  {{10, 0, 0}, {1, 0}, color}};
        _list.AddQuads(key, paint, corners, glm::translate(glm::mat4(1), {at, 0}));
    }
    /// One list of names a draw call.
    std::vector<std::vector<int>> Drawn() {
        _list.Finish();
        std::vector<std::vector<int>> drawn;
        for (const auto& batch : _list.Batches()) {
            auto& names = drawn.emplace_back();
            // A whole square takes six indices, so the first of every six names it. Clipped
            // squares may take other counts, which is why the clip tests walk through triangles
            // instead.
            for (uint32_t i = 0; i < batch.indexCount; i += 6)
                names.push_back(_list.Corners()[_list.Indices()[batch.firstIndex + i]].color.r);
        }
        return drawn;
    }

    /// Only their addresses count here.
    const Texture* Page(int number) { return reinterpret_cast<const Texture*>(&_pages[number]); }

    DrawList _list;
    int64_t _pages[4]{};
};

TEST_F(DrawListTest, OrdersByLayerOrderQueueAndDepthAndKeepsTies) {
    Add(1, {.layer = 1});
    Add(2, {.order = 5, .depth = 100});
    Add(3, {.order = 5, .queue = 2900, .depth = -100});
    Add(4, {.depth = -2});
    Add(5, {.depth = 7});
    Add(6, {.depth = -2});
    // Layer counts first, then order, queue and depth, with greater depth drawn earlier. So 3
    // precedes 2 by its queue although 2 is farther away, and 4 and 6, equal in everything, stay
    // as they were added.
    EXPECT_THAT(Drawn(), ElementsAre(ElementsAre(5, 4, 6, 3, 2, 1)));
}

TEST_F(DrawListTest, AGroupStandsTogetherWhereItBelongs) {
    // An order inside a group is compared only with its neighbours there. Within the outer group
    // this gives -100, then the inner group at -9, then 100; the 50 of piece 3 never competes with
    // them. Outside, piece 1 with order 2 follows the whole group.
    const int outer = _list.AddGroup({.order = 1}), inner = _list.AddGroup({.order = -9, .group = outer});
    Add(1, {.order = 2});
    Add(2, {.order = 100, .group = outer});
    Add(3, {.order = 50, .group = inner});
    Add(4, {.order = 1, .depth = 1}); // farther than the group
    Add(5, {.order = -100, .group = outer});
    EXPECT_THAT(Drawn(), ElementsAre(ElementsAre(4, 5, 3, 2, 1)));
}

TEST_F(DrawListTest, JoinsLikePiecesUnlessSomethingLiesBetween) {
    // The second picture covers x from 20 to 30 and the first text 2 to 12, so the picture may
    // move ahead of the text and join the first one. The badge, from 45 to 55, overlaps the last
    // text, from 42 to 52, and needs a draw call of its own on top.
    const Paint picture{.texture = Page(0)}, text{.texture = Page(1)};
    for (uint8_t button = 0; button < 3; ++button) { // each a picture with a text on it
        Add(uint8_t(10 + button), {}, picture, {button * 20, 0});
        Add(uint8_t(20 + button), {}, text, {button * 20 + 2, 0});
    }
    Add(30, {}, picture, {45, 0}); // a badge over the last text
    EXPECT_THAT(Drawn(), ElementsAre(ElementsAre(10, 11, 12), ElementsAre(20, 21, 22), ElementsAre(30)));
}

TEST_F(DrawListTest, NothingPassesTheEdgeOfAMask) {
    Add(1, {}, {.texture = Page(0)});
    Add(2, {}, {.maskUse = MaskUse::Open}, {500, 0});
    Add(3, {}, {.texture = Page(0), .maskLevel = 1}, {500, 0});
    Add(4, {}, {.maskUse = MaskUse::Close}, {500, 0});
    // Has the paint of piece 1 and touches nothing, so it could join it but for the mask opened
    // and closed in between.
    Add(5, {}, {.texture = Page(0)}, {700, 0});
    EXPECT_THAT(Drawn(),
                ElementsAre(ElementsAre(1), ElementsAre(2), ElementsAre(3), ElementsAre(4), ElementsAre(5)));
}

TEST_F(DrawListTest, LeavesOutWhatIsOutOfView) {
    // Ends at x = -1, just outside the view, while the next one reaches one unit into it.
    Add(1, {}, {}, {-11, 0});
    Add(2, {}, {}, {-9, 990});
    EXPECT_THAT(Drawn(), ElementsAre(ElementsAre(2)));
}

struct ClipCase {
    Rect rect;
    float turn, mirror;
    float area; // of a square of side 10 at the origin that is left
};

class ClipTest : public DrawListTest, public testing::WithParamInterface<ClipCase> {};

TEST_P(ClipTest, LeavesTheCommonArea) {
    const auto& [rect, turn, mirror, expected] = GetParam();
    glm::mat4 place = glm::rotate(glm::mat4(1), glm::radians(turn), {0, 0, 1});
    // The matrix mirrors first and turns afterwards, so a case's turn is that of the mirrored
    // rectangle.
    const ClipArea clip(rect, glm::scale(place, {mirror, 1, 1}));
    Add(1, {}, {.clip = &clip});
    _list.Finish();
    float area = 0;
    const auto& indices = _list.Indices();
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        const auto &a = _list.Corners()[indices[i]], &b = _list.Corners()[indices[i + 1]],
                   &c = _list.Corners()[indices[i + 2]];
        const glm::vec2 ab = b.position - a.position, ac = c.position - a.position;
        // Half the cross product is the area of a triangle; the absolute value makes the sum
        // independent of its winding. With nothing left the loop does not run and the area stays
        // 0.
        area += std::abs(ab.x * ac.y - ab.y * ac.x) / 2;
        EXPECT_NEAR(a.position.x / 10, a.uv.x, 1e-5) << "the picture stays where it was";
    }
    EXPECT_NEAR(area, expected, 1e-3);
}
// Mirrored, x from -6 to -2 becomes 2 to 6, leaving 4 by 5 = 20. Turned by 45 degrees, the area
// that starts at the origin keeps only the half of the square above its diagonal, 50, while the
// one reaching below its origin as well holds it all.
INSTANTIATE_TEST_SUITE_P(Areas, ClipTest,
                         testing::Values(ClipCase{{-5, -5, 50, 50}, 0, 1, 100},
                                         ClipCase{{2, 3, 4, 5}, 0, 1, 20}, ClipCase{{-6, 3, 4, 5}, 0, -1, 20},
                                         ClipCase{{20, 0, 5, 5}, 0, 1, 0},
                                         ClipCase{{0, -50, 100, 100}, 45, 1, 100},
                                         ClipCase{{0, 0, 100, 100}, 45, 1, 50}));

TEST_F(DrawListTest, NestedAreasLeaveWhatAllOfThemHold) {
    // The outer area ends at x = 4, the inner one begins at x = 2 and ends at y = 5, so 2 by 5
    // units remain.
    const ClipArea outer({0, 0, 4, 10}, glm::mat4(1)), inner({2, 0, 10, 5}, glm::mat4(1), &outer);
    Add(1, {}, {.clip = &inner});
    _list.Finish();
    // Starts with the bounds the wrong way round, so that the first corner sets both.
    glm::vec2 min(100), max(-100);
    for (uint32_t index : _list.Indices()) {
        min = glm::min(min, _list.Corners()[index].position);
        max = glm::max(max, _list.Corners()[index].position);
    }
    EXPECT_EQ(Rect::Between(min, max), (Rect{2, 0, 2, 5}));
}

} // namespace
