/*
 * Sends two events through the editor's adapter and compares its log file with the exact text
 * expected.
 */
#include "analytics/networks/Adapters.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(EditorAdapter, WritesEachValueAsText) {
    // The log's path is relative, so the test works from the data folder and then goes back.
    const auto before = std::filesystem::current_path();
    std::filesystem::current_path(Files::DataFolder());
    Clock::UseSteps();
    auto adapter = NetworkFactory().Create({NetworkTypes::Editor});
    adapter->SendEvent("Start Loading");
    adapter->SendEvent("Sale",
                       {{"won", true}, {"price", 0.5}, {"count", 3}, {"name", "Robin"}, {"id", nullptr}});
    std::filesystem::current_path(before);

    // An event without values ends after its name, and null leaves nothing behind the colon.
    EXPECT_EQ(Files::Read(Files::DataFolder() / "analytics_debug/log_1767225600.txt"),
              "Start Loading\nSale| won:True\nprice:0.5\ncount:3\nname:Robin\nid:\n\n");
}

} // namespace Tallow
