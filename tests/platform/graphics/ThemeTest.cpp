/*
 * Checks that colours and type sizes are found by name, that misspelt names throw, and that a
 * percentage scales the alpha already given: half of 128 is 64.
 */
#include "platform/graphics/Theme.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

TEST(ThemeTest, TemplatesNameColoursAndTypeSizes) {
    const Color ink = Color::Parse("ink");
    EXPECT_NE(ink, Color::White);
    EXPECT_EQ(Color::Parse("ink 40%"), ink.WithAlpha(0.4f));
    EXPECT_FLOAT_EQ(Color::Parse("#ffffff80 50%").a, 64 / 255.f);
    EXPECT_THROW(Color::Parse("inc"), FormatError);

    EXPECT_GT(FromJson<TypeSize>(R"("title")"), FromJson<TypeSize>(R"("caption")"));
    EXPECT_EQ(FromJson<TypeSize>("20"), 20);
    EXPECT_THROW(FromJson<TypeSize>(R"("tytle")"), NotFoundError);
}

} // namespace
} // namespace Tallow
