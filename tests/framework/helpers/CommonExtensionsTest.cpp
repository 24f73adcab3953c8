/*
 * Checks how small pieces of text become values, how a chain of errors is written out and how
 * numbers are rounded for display.
 */
#include "framework/helpers/CommonExtensions.h"
#include <gmock/gmock.h>

using namespace Tallow;
using namespace CommonExtensions;

namespace {
// The gap before 5 makes a value differ from its position, so reading "5" as Corn shows that
// numbers mean values.
enum class Crop { Wheat, Corn = 5 };
BOOST_DESCRIBE_ENUM(Crop, Wheat, Corn)
} // namespace

TEST(CommonExtensions, ReadsThePartsOfDataStrings) {
    EXPECT_TRUE(ToBool("TRUE"));
    EXPECT_FALSE(ToBool("1"));
    EXPECT_EQ(ToInt('7'), 7);
    EXPECT_THROW(ToInt('x'), FormatError);
    EXPECT_FLOAT_EQ(ToFloat("1.5"), 1.5f);
    EXPECT_THAT(ToEnumArray<Crop>("Corn, Wheat,5"),
                testing::ElementsAre(Crop::Corn, Crop::Wheat, Crop::Corn));
    // The comma leaves an empty last part, which is refused and not skipped.
    EXPECT_THROW(ToEnumArray<Crop>("Corn,"), ArgumentError);
    EXPECT_THROW(ToEnum<Crop>("corn"), ArgumentError);
}

TEST(CommonExtensions, TellsAnErrorWithItsCauses) {
    auto cause = std::make_exception_ptr(FormatError("b"));
    auto error = std::make_exception_ptr(Exception("a", cause));
    EXPECT_EQ(Aggregate(error), "\n!Exception(a)\n \n!FormatError(b)\n ");
    EXPECT_THAT(AggregateWithStack(error),
                testing::MatchesRegex("\n!Exception\\(a\\)\n-->\n(.|\n)*\n<--\n \n!FormatError\\(b\\)\n "));
}

TEST(StringExtensions, RoundsHalvesAwayFromZero) {
    // A half goes up to 3, where rounding to the nearest even number would give 2.
    EXPECT_EQ(StringExtensions::InsertFormat("{0}", 2.5f), "3");
    EXPECT_EQ(StringExtensions::InsertFormat("+{0}%", 2.4f), "+2%");
}
