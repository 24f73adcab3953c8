/*
 * Checks that the frame rate is renewed only when half a second has been gathered.
 */
#include "framework/logging/FpsView.h"
#include "platform/core/FrameLoop.h"
#include <gtest/gtest.h>

using namespace Tallow;

TEST(FpsProvider, TellsTheRateOfEachHalfSecond) {
    FpsProvider provider;
    auto play = [&](int frames, double seconds) {
        for (int i = 0; i < frames; ++i) {
            FrameLoop::Step(seconds);
            provider.Refresh(0.5f);
        }
        return provider.Fps();
    };
    // 29 frames last 0.483 s, so there is no rate yet; two more pass the half second.
    EXPECT_EQ(play(29, 1 / 60.0), 0);
    EXPECT_NEAR(play(2, 1 / 60.0), 60, 0.1);
    EXPECT_NEAR(play(16, 1 / 30.0), 30, 2);
    // One frame in 2 s makes 0.5.
    EXPECT_FLOAT_EQ(play(1, 2), 0.5) << "a long frame counts alone";
}
