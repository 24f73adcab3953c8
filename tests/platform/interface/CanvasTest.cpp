/*
 * Builds canvases from coloured areas, lets a frame pass and reads the window's pixels. AddColored
 * uses the colour as the object's name too, and ColorAt steps one frame before it reads, so
 * changes to order, alpha, masks or activity show in the next check. Expected colours are those
 * over a black background.
 */
#include "platform/interface/Mask.h"
#include "platform/interface/Text.h"
#include "tests/platform/interface/InterfaceTest.h"

namespace Tallow {
namespace {

/// Looks at what canvases really paint.
class CanvasTest : public InterfaceTest {
protected:
    CanvasTest() { Window::Open({}); }
    ~CanvasTest() { Window::Close(); }

    static Image& AddColored(const char* color, SceneObject& parent, glm::vec2 position, glm::vec2 size) {
        Image& image = AddArea(color, parent, position, size);
        image.SetColor(Color::Parse(color));
        return image;
    }
    /// The next frame's colour at a place, seen from the middle of the screen.
    static std::string ColorAt(float x, float y) {
        Step();
        const Picture picture = Window::Read();
        // The window is 1920 by 1080 with rows counted from the top, hence 540 - y. Seven
        // characters keep the colour and drop the alpha.
        return Color(picture.At(int(960 + x), int(540 - y))).ToString().substr(0, 7);
    }
};

TEST_F(CanvasTest, LaterIsAboveAndCanvasesHaveTheirOwnPlace) {
    auto& red = AddColored("#ff0000", Screen->Object(), {}, {200, 200});
    AddColored("#00ff00", red.Object(), {}, {100, 100});
    auto& window = AddCanvas("Window", &Screen->Object());
    AddColored("#0000ff", window.Object(), {}, {50, 50});
    // Moves red, with its green child, behind the window among the siblings, so it is painted
    // later and covers it.
    red.Object().SetSiblingIndex(1);
    EXPECT_EQ(ColorAt(0, 0), "#00ff00");
    window.SetSortingOrder(1);
    EXPECT_EQ(ColorAt(0, 0), "#0000ff");
    window.SetEnabled(false);
    EXPECT_EQ(ColorAt(0, 0), "#00ff00");
    window.SetEnabled(true);
    EXPECT_EQ(ColorAt(0, 0), "#0000ff");
    // The order of 1 no longer counts, and the window falls back to its place among its siblings,
    // below red.
    window.SetOverridesSorting(false);
    EXPECT_EQ(ColorAt(0, 0), "#00ff00");
    EXPECT_EQ(ColorAt(80, 0), "#ff0000");
}

TEST_F(CanvasTest, AGroupFadesAllBelow) {
    auto& group = AddColored("#ff0000", Screen->Object(), {}, {200, 200}).Object().Add<CanvasGroup>();
    auto& inner = AddColored("#ffffff", group.Object(), {300, 0}, {100, 100});
    inner.Object().Add<CanvasGroup>().SetAlpha(0.5f);
    group.SetAlpha(0.5f);
    EXPECT_EQ(ColorAt(0, 0), "#800000");
    // Alphas multiply down the tree: 0.5 * 0.5 = 0.25 of white is 0x40.
    EXPECT_EQ(ColorAt(300, 0), "#404040");
    group.SetAlpha(0);
    EXPECT_EQ(ColorAt(300, 0), "#000000");
}

TEST_F(CanvasTest, MasksCutByRectangleOrByPicture) {
    auto& frame = AddColored("#ff0000", Screen->Object(), {}, {200, 200});
    frame.Object().Add<Mask>();
    // Reaches from x = 0 to 200, but the frame ends at 100.
    AddColored("#00ff00", frame.Object(), {100, 0}, {200, 100});
    EXPECT_EQ(ColorAt(50, 0), "#00ff00");
    EXPECT_EQ(ColorAt(150, 0), "#000000");

    auto& round = AddColored("#ff0000", Screen->Object(), {500, 0}, {200, 200});
    round.SetSprite(FindSprite("disc"));
    Read(round.Object().Add<Mask>(), R"({"FollowsPicture": true, "ShowsPicture": false})");
    AddColored("#0000ff", round.Object(), {}, {200, 200});
    AddColored("#00ff00", Screen->Object(), {500, -150}, {200, 100}); // no longer masked
    EXPECT_EQ(ColorAt(500, 0), "#0000ff");
    // Within the square but outside the disc: the point is about 127 from the middle, and the
    // radius is 100.
    EXPECT_EQ(ColorAt(590, 90), "#000000");
    EXPECT_EQ(ColorAt(590, -150), "#00ff00");
}

TEST_F(CanvasTest, WhatIsSwitchedOffOrEndedIsGone) {
    auto& red = AddColored("#ff0000", Screen->Object(), {}, {200, 200});
    auto& green = AddColored("#00ff00", red.Object(), {}, {100, 100});
    EXPECT_EQ(ColorAt(0, 0), "#00ff00");
    green.SetEnabled(false);
    EXPECT_EQ(ColorAt(0, 0), "#ff0000");
    green.SetEnabled(true);
    // An inactive object takes its children along, though green itself is enabled again.
    red.Object().SetActive(false);
    EXPECT_EQ(ColorAt(0, 0), "#000000");
    red.Object().SetActive(true);
    EXPECT_EQ(ColorAt(0, 0), "#00ff00");
    green.Destroy();
    EXPECT_EQ(ColorAt(0, 0), "#ff0000");
}

} // namespace
} // namespace Tallow
