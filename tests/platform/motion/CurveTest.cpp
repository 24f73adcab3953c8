/*
 * Samples curves built from a named ease, from a list of keys and from JSON text. Calling a curve
 * with a time gives its value, and eases are also checked to stay at 0 before time 0 and at 1
 * after time 1.
 */
#include "platform/motion/Curve.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

TEST(CurveTest, EasesRunFromZeroToOne) {
    struct {
        Ease ease;
        // Expected at times 0.25 and 0.5: InQuad squares the time, giving 0.0625 and 0.25.
        float early, half;
    } cases[] = {
        {Ease::Linear, 0.25f, 0.5f},
        {Ease::InQuad, 0.0625f, 0.25f},
        {Ease::OutQuad, 0.4375f, 0.75f},
        {Ease::InOutQuad, 0.125f, 0.5f},
        {Ease::InQuart, 0.00390625f, 0.0625f},
        {Ease::OutExpo, 0.8232233f, 0.96875f},
        {Ease::InBack, -0.0641366f, -0.0876975f},
        {Ease::OutBack, 0.8174097f, 1.0876975f},
        {Ease::Hold, 0, 0},
    };
    for (auto [ease, early, half] : cases) {
        Curve curve = ease;
        EXPECT_NEAR(curve(0.25f), early, 1e-5f) << EnumName(ease);
        EXPECT_NEAR(curve(0.5f), half, 1e-5f) << EnumName(ease);
    }
    for (Ease ease : EnumValues<Ease>()) {
        Curve curve = ease;
        EXPECT_FLOAT_EQ(curve(-1), 0) << EnumName(ease);
        EXPECT_FLOAT_EQ(curve(1), 1) << EnumName(ease);
        EXPECT_FLOAT_EQ(curve(2), 1) << EnumName(ease);
    }
}

TEST(CurveTest, SmoothKeysNeverSwingPastTheirValues) {
    Curve curve{{0, 0}, {1, 10}, {1.2f, 10}, {2, -3}, {4, 0}};
    for (float t = 0; t <= 4; t += 0.01f) {
        EXPECT_LE(curve(t), 10.0001f);
        EXPECT_GE(curve(t), -3.0001f);
    }
    // A round one goes on evenly where it closes.
    Curve wave{{0, 0}, {1, 1}, {3, -1}, {4, 0}};
    // The first and last values are equal, so the slope leaving the start has to match the slope
    // reaching the end.
    EXPECT_NEAR(wave(0.01f) - wave(0), wave(4) - wave(3.99f), 1e-4f);
    EXPECT_GT(wave(0.1f), 0.05f);
}

TEST(CurveTest, ReadsFromText) {
    // The ease in a key shapes the stretch that leads to it: time 0.5 is a quarter of the way from
    // 1 to 5, giving 2. Hold keeps the 0 of key 3 until time 4, then jumps to 7.
    auto curve = FromJson<Curve>(R"({"0": 1, "2 Linear": 5, "3": [0, -8, 0], /* held */ "4 Hold": 7,})");
    EXPECT_FLOAT_EQ(curve(0.5f), 2);
    EXPECT_FLOAT_EQ(curve(3), 0);
    EXPECT_GT(curve(2.9f), 0.4f); // comes in steeply
    EXPECT_FLOAT_EQ(curve(3.9f), 0);
    EXPECT_FLOAT_EQ(curve(4), 7);
    EXPECT_EQ(FromJson<Curve>(R"("OutBack")"), Curve(Ease::OutBack));

    for (auto wrong : {R"("Swirl")", R"({"x": 1})", R"({"0 Swirl": 1})", R"({"0": "a"})", "{}", "3"})
        EXPECT_THROW(FromJson<Curve>(wrong), JsonError) << wrong;
}

} // namespace
} // namespace Tallow
