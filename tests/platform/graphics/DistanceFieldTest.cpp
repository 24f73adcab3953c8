/*
 * Turns pictures of coverage into distance fields and checks the bytes against distances that can
 * be calculated, for a disc and for a blank picture.
 */
#include "platform/graphics/text/DistanceField.h"
#include <glm/geometric.hpp>
#include <gmock/gmock.h>

using namespace Tallow;

TEST(DistanceFieldTest, MeasuresADiscToAFractionOfAPixel) {
    constexpr int Size = 40, Margin = 8, Parts = 8;
    const glm::vec2 center(20.3f, 19.6f);
    const float radius = 14.2f;
    std::vector<uint8_t> disc;
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            int covered = 0;
            // Tries 8 by 8 points in each pixel and stores the share inside the disc, so 32 of 64
            // become 127.
            for (int part = 0; part < Parts * Parts; ++part)
                covered += glm::distance(glm::vec2(x + (part % Parts + 0.5f) / Parts,
                                                   y + (part / Parts + 0.5f) / Parts),
                                         center) < radius;
            disc.push_back(uint8_t(covered * 255 / (Parts * Parts)));
        }

    const std::vector<uint8_t> field = DistanceField(disc, {Size, Size}, Margin);
    constexpr int Full = Size + 2 * Margin;
    ASSERT_EQ(field.size(), size_t(Full * Full));
    float worst = 0;
    for (int i = 0; i < Full * Full; ++i) {
        // The field has a margin of 8 on each side; its first pixel has its centre at -7.5, -7.5
        // in the disc's picture.
        const glm::vec2 pixel(i % Full - Margin + 0.5f, i / Full - Margin + 0.5f);
        const float expected =
            glm::clamp(radius - glm::distance(pixel, center), float(-Margin), float(Margin));
        // Turns a byte back into pixels: 128 is the edge, more is inside, and 0 is about 8 pixels
        // outside.
        worst = std::max(worst, std::abs((field[size_t(i)] - 128) / 127.5f * Margin - expected));
    }
    EXPECT_LT(worst, 0.4f);
}

TEST(DistanceFieldTest, ABlankLiesOutsideEverywhere) {
    EXPECT_THAT(DistanceField(std::vector<uint8_t>(6), {3, 2}, 4), testing::Each(0));
}
