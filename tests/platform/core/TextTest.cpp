/*
 * Holds formatting, lowercasing and parsing of text to exact results, and a map to the order in
 * which its keys were added. The inputs are mostly edge cases: halves, signs, braces, letters
 * beyond ASCII and numbers out of range.
 */
#include "platform/core/Text.h"
#include "platform/core/Exception.h"
#include "platform/core/OrderedMap.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

TEST(TextTest, PutsNumbersIntoPlaces) {
    struct Case {
        std::string pattern;
        FormatArgument value;
        std::string text;
    };
    // Halves round away from zero, so 2.5 gives 3. The double nearest to 2.675 lies just below it
    // and must still give 2.68. A result of zero loses its minus sign, D3 counts digits without
    // the sign, and inserted text is not searched for places again.
    for (const Case& c : std::initializer_list<Case>{{"{0}", 5, "5"},
                                                     {"{0}", 0.1f, "0.1"},
                                                     {"{0:00}", 5, "05"},
                                                     {"{0:D2}", 123, "123"},
                                                     {"{0:N0}", 1234567, "1,234,567"},
                                                     {"{0:0.00}", 2.675, "2.68"},
                                                     {"{0:0}", 2.5, "3"},
                                                     {"{0:0}", -0.4, "0"},
                                                     {"{0:G}", 1.5, "1.5"},
                                                     {"{0:0,0}", 1234, "1,234"},
                                                     {"{0:###.00}", 3, "3.00"},
                                                     {"{0:0.##}", 3.1, "3.1"},
                                                     {"{{{0}}}", "{1}", "{{1}}"},
                                                     {"{0:N0}", -1234, "-1,234"},
                                                     {"{0:D3}", -5, "-005"}})
        EXPECT_EQ(Format(c.pattern, c.value), c.text) << c.pattern;
    EXPECT_EQ(Format("{1}:{0:D2}", 7, "a"), "a:07");
    EXPECT_THROW(Format("{1}", 1), FormatError);
}

TEST(TextTest, LowersLettersAndLeavesAllElse) {
    EXPECT_EQ(ToLower("ÄPFEL 5 € — ЁЖ 🍎!"), "äpfel 5 € — ёж 🍎!");
}

TEST(TextTest, ParsesStrictly) {
    EXPECT_EQ(ParseInt(" +12 "), 12);
    EXPECT_THROW(ParseInt("12a"), FormatError);
    EXPECT_THROW(ParseInt(""), FormatError);
    // Well formed but above 2147483647, hence a different error from that for bad text.
    EXPECT_THROW(ParseInt("3000000000"), OverflowError);
    EXPECT_EQ(ParseNumber("-1.5e2"), -150);
}

TEST(OrderedMapTest, KeepsTheOrderOfItsKeysAtEverySize) {
    OrderedMap<int, int> map;
    // Adds the keys from 100 down to 1, so that the order of adding differs from a sorted one.
    for (int i = 100; i > 0; --i) map[i] = i * 2;
    EXPECT_TRUE(map.erase(50));
    // A key that was erased and added again goes to the end instead of its old place.
    map[50] = 1;
    EXPECT_EQ(map.size(), 100u);
    EXPECT_EQ(map.begin()->first, 100);
    EXPECT_EQ((map.end() - 1)->first, 50);
    for (int i = 1; i <= 100; ++i) EXPECT_EQ(map.at(i), i == 50 ? 1 : i * 2);
    EXPECT_THROW(map.at(101), NotFoundError);
}

} // namespace
