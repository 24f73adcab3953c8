/*
 * Checks that scripted colours come in their order and then give no value, while a scripted trash
 * policy begins again.
 */
#include "match3/session/ScriptedPolicies.h"

#include <gtest/gtest.h>

namespace Tallow {
using namespace QuillEngine;

TEST(ScriptedPolicies, RunOutOrBeginAgain) {
    Policies policies;
    policies.ColorPolicy = CustomColorPolicy(std::vector{SlotColor::Blue, SlotColor::Red});
    for (std::optional<SlotColor> color : {std::optional(SlotColor::Blue), {SlotColor::Red}, {}, {}})
        EXPECT_EQ(policies.ColorPolicy(0), color);

    // Two entries answer three calls, and the third answer is the first one again.
    policies.TrashPolicy = TestTrashPolicy({0, 2});
    for (bool comesTrue : {false, true, false}) EXPECT_EQ(policies.TrashPolicy(50), comesTrue);
}

} // namespace Tallow
