/*
 * Checks that command-line words are either understood or refused with an ArgumentError, and that
 * a start with a damaged asset ends as a failure. The asset is replaced before Start, so that the
 * start already reads the broken text.
 */
#include "app/Application.h"
#include "app/CommandLine.h"
#include "tests/app/PlayTest.h"

namespace Tallow {

TEST(CommandLineTest, TakesALevelAndRefusesWhatMakesNoSense) {
    EXPECT_EQ(CommandLine::Read({"--level", "12"}).Level, 12);
    EXPECT_TRUE(CommandLine::Read({"--level", "12", "--help"}).WantsHelp);
    EXPECT_EQ(CommandLine::Read({"--notification", "0"}).Notification, 0);
    // The edges of a level: no value, zero, a negative, digits followed by letters, a number
    // beyond 32 bits, and a value without its option.
    const std::vector<std::string> refused[] = {
        {"--level"},        {"--level", "0"},          {"--level", "-3"},
        {"--level", "3rd"}, {"--level", "9999999999"}, {"12"}};
    for (const auto& words : refused) EXPECT_THROW(CommandLine::Read(words), ArgumentError) << words.back();
}

TEST_F(PlayTest, ADamagedTitleScreenEndsTheStartInsteadOfLeavingACandle) {
    UseAsset("scenes/Welcome.json", "{ \"children\": {");
    Complaints.Expect("The start");
    Start();
    Application::Boot(); // the driver's own waits for the title screen
    PlayFor(1);
    EXPECT_TRUE(Application::Failure());
}

TEST_F(PlayTest, AStartThatFailsGivesUpInsteadOfShowingNothing) {
    UseAsset("Data/DataPacks/levels/config/goals.json", "No table");
    Complaints.Expect("The start");
    Start();
    PlayFor(1);
    EXPECT_TRUE(Application::Failure());
    EXPECT_EQ(Scenes::Active().Name(), "Player");
}

} // namespace Tallow
