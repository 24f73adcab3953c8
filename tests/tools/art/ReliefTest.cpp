/*
 * Lights one disc as a full ball and as a flat slab, and compares single pixels with the plain
 * grey: brighter at the upper left, unchanged where flat, darker at the lower right.
 */
#include "tools/art/Relief.h"
#include "tools/art/Shapes.h"

#include <gtest/gtest.h>

namespace Tallow::Art {

TEST(Relief, ABallFacesTheSunAndASlabKeepsItsColourWhereItIsFlat) {
    Picture disc(200, 200);
    auto context = disc.Draw();
    EllipsePath(context, 180, 180);
    context->fill();
    const Colour grey{0.5, 0.5, 0.5};

    const Relief ball(disc, {});
    EXPECT_GT(ball.Lit(grey, 70, 55).g, 0.58);
    EXPECT_NEAR(ball.Lit(grey, 100, 100).g, 0.5, 0.02);
    EXPECT_LT(ball.Lit(grey, 130, 145).g, 0.35);

    const Relief slab(disc, {.edge = 6});
    EXPECT_NEAR(slab.Lit(grey, 70, 55).g, 0.5, 0.01);
    // The disc begins at y = 10, so row 12 lies within the bent edge of 6.
    EXPECT_GT(slab.Lit(grey, 100, 12).g, 0.53);
}

} // namespace Tallow::Art
