/*
 * Checks where layout components put the children of a 400 by 300 group and how large content
 * fitters make their objects. A test fills the group with plain areas, adds a layout from JSON
 * fields, lets a frame pass or rebuilds by hand, and compares places measured from the group's
 * upper left corner. How a length is shared out is tested by itself, without a scene.
 */
#include "platform/interface/Layout.h"
#include "tests/platform/interface/InterfaceTest.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

TEST(LayoutShareTest, EveryoneGetsWhatTheyAskForAsFarAsItReaches) {
    // Least, preferred and flexible length. 170 is the sum of the preferred ones; of 210 the spare
    // 40 is split 1 to 3 into 10 and 30. 120 lies halfway between the sums 70 and 170, and so do
    // the results. At 10 the least lengths stand, though they overrun.
    const std::vector<WantedLength> wanted{{50, 100, 0}, {0, 50, 1}, {20, 20, 3}};
    EXPECT_THAT(Layout::Share(wanted, 170), ElementsAre(100, 50, 20));
    EXPECT_THAT(Layout::Share(wanted, 210), ElementsAre(100, 60, 50));
    EXPECT_THAT(Layout::Share(wanted, 120), ElementsAre(75, 25, 20));
    EXPECT_THAT(Layout::Share(wanted, 10), ElementsAre(50, 0, 20));
}

class LayoutTest : public InterfaceTest {
protected:
    LayoutTest() : Group(AddArea("Group", Screen->Object(), {}, {400, 300}).Object()) {}

    template <class T>
    T& Add(std::string_view fields) {
        T& component = Group.Add<T>();
        Read(component, fields);
        return component;
    }
    /// Of all children, from the group's upper left corner.
    std::vector<Rect> Places() const {
        std::vector<Rect> places;
        const Rect& around = Group.Get<RectTransform>()->Area();
        for (SceneObject* child : Group.Children()) {
            const Rect& area = child->Get<RectTransform>()->Area();
            // Positions are those of pivots, so the area's own offset is added to reach the
            // corner; y points up and is turned round.
            const glm::vec2 place = child->LocalPosition();
            places.push_back(
                {place.x + area.x - around.x, around.Top() - place.y - area.Top(), area.width, area.height});
        }
        return places;
    }

    SceneObject& Group;
};

TEST_F(LayoutTest, RowsAndColumnsKeepOrderAndPadding) {
    auto& first = AddArea("First", Group, {}, {100, 50});
    AddArea("Second", Group, {}, {60, 80});
    auto& row = Add<HorizontalLayout>(R"({"Padding": [10, 20, 30, 40], "Spacing": 5})");
    Step();
    EXPECT_THAT(Places(), ElementsAre(Rect{10, 20, 100, 50}, Rect{115, 20, 60, 80}));

    first.Object().SetSiblingIndex(1);
    Step();
    EXPECT_THAT(Places(), ElementsAre(Rect{10, 20, 60, 80}, Rect{75, 20, 100, 50}));

    row.Destroy();
    Add<VerticalLayout>(R"({"Spacing": 10, "Alignment": "Bottom", "ChildWidth": "Stretched"})");
    Step();
    // 80 + 10 + 50 leave 160 of the 300 free, which "Bottom" puts above the first child.
    EXPECT_THAT(Places(), ElementsAre(Rect{0, 160, 400, 80}, Rect{0, 250, 400, 50}));
}

TEST_F(LayoutTest, AGridBreaksIntoRows) {
    for (int i = 0; i < 5; ++i) AddArea("Cell", Group, {}, {10, 10});
    Add<GridLayout>(R"({"CellSize": [100, 50], "Spacing": [20, 10], "Alignment": "Top"})");
    Step();
    // Three cells need 340 of the 400, a fourth would need 460. The spare 60 is halved into 30 on
    // the left, and the short row keeps to the same columns.
    EXPECT_THAT(Places(), ElementsAre(Rect{30, 0, 100, 50}, Rect{150, 0, 100, 50}, Rect{270, 0, 100, 50},
                                      Rect{30, 60, 100, 50}, Rect{150, 60, 100, 50}));
}

TEST_F(LayoutTest, AChangeDeepInsideReachesTheOutermostFitter) {
    Add<VerticalLayout>(R"({"Padding": 10, "Spacing": 4})");
    Group.Add<ContentFitter>();
    auto& box = AddArea("Box", Group, {}, {50, 50});
    box.Object().Add<HorizontalLayout>();
    box.Object().Add<ContentFitter>();
    auto& inner = AddArea("Inner", box.Object(), {}, {70, 30});
    AddArea("Line", Group, {}, {20, 20});
    Step();
    EXPECT_EQ(RectangleOf(box).Size(), glm::vec2(70, 30));
    // 10 + 70 + 10 wide and 10 + 30 + 4 + 20 + 10 high.
    EXPECT_EQ(RectTransform::Of(Group).Size(), glm::vec2(90, 74));

    RectangleOf(inner).SetSize({200, 100});
    Layout::Rebuild(); // not only at the end of the frame
    EXPECT_EQ(RectTransform::Of(Group).Size(), glm::vec2(220, 144));
    EXPECT_THAT(Places(), ElementsAre(Rect{10, 10, 200, 100}, Rect{10, 114, 20, 20}));

    box.Object().SetActive(false);
    Step();
    // The closed box takes its spacing with it: 20 + 20 remains.
    EXPECT_EQ(RectTransform::Of(Group).Size(), glm::vec2(40, 40));
}

TEST_F(LayoutTest, ElementsAskForRoomOrStandAside) {
    AddArea("Fixed", Group, {}, {100, 50}).Object().Add<LayoutElement>().SetPreferredSize({100, 50});
    auto& wide = AddArea("Wide", Group, {}, {10, 10}).Object().Add<LayoutElement>();
    wide.SetFlexibleSize({1, -1});
    auto& badge = AddArea("Badge", Group, {7, 7}, {10, 10});
    badge.Object().Add<LayoutElement>().SetIgnored(true);
    Add<HorizontalLayout>(R"({"ChildWidth": "Preferred"})");
    Step();
    EXPECT_EQ(Places()[0], (Rect{0, 0, 100, 50}));
    // The fixed neighbour keeps 100, the flexible one gets the other 300.
    EXPECT_EQ(Places()[1], (Rect{100, 0, 300, 10}));
    EXPECT_EQ(RectangleOf(badge).Position(), glm::vec2(7, 7));
}

} // namespace
} // namespace Tallow
