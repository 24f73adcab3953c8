/*
 * Fills a journal with far more than it may keep, once switched on and once switched off until the
 * end, then reads both of its files back, the old one first.
 */
#include "analytics/networks/CallJournal.h"
#include "platform/core/Files.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(CallJournal, KeepsTheNewestCallsAsWholeLines) {
    constexpr int Calls = 120;
    const std::string padding(100'000, 'x');
    for (bool isOn : {true, false}) {
        const auto folder = Files::DataFolder() / "analytics";
        std::filesystem::remove_all(folder);
        {
            CallJournal journal("test");
            journal.SetOn(isOn);
            for (int i = 1; i <= Calls; ++i) journal.Add("Event", {{"number", i}, {"padding", padding}});
            // In the second round the calls were added while the journal was off, and they must
            // still reach the file.
            journal.SetOn(true);
        }
        std::string kept =
            Files::Read(folder / "test.old.jsonl").value_or("") + Files::Read(folder / "test.jsonl").value();
        EXPECT_GE(kept.size(), CallJournal::MostBytes / 3);
        EXPECT_LE(kept.size(), CallJournal::MostBytes * 4);
        auto lines = Split(Trim(kept), '\n');
        // With 30 lines left, counting starts at 90, so they must be calls 91 to 120 without a
        // gap.
        int number = Calls - int(lines.size());
        for (const std::string& line : lines) ASSERT_EQ(ParseJson(line).at("number"), ++number);
    }
}

} // namespace Tallow
