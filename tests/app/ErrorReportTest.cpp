/*
 * Lets a step of a queue fail during a level and reads the crash report that results. The report
 * must hold the error with its cause, a stack trace and the state of player and level.
 */
#include "framework/logging/CrashReportInit.h"
#include "framework/queues/BaseQueueRunner.h"
#include "tests/app/PlayTest.h"

using namespace Tallow;
using testing::HasSubstr;

namespace {

struct ErrorReportTest : PlayTest {};

struct BrokenStep : IQueueExecutable {
    void Execute(QueueCallback) override {
        // The second error is nested as the cause, and the report must name both.
        throw Exception("No award", std::make_exception_ptr(FormatError("No comma")));
    }
};

} // namespace

TEST_F(ErrorReportTest, AnErrorInALevelLeavesItsCauseThePlayersStateAndTheLevelsLog) {
    Start(3);
    // With older reports gone, the first file found in the folder is the one made here.
    std::filesystem::remove_all(CrashReporter::Folder());
    CrashReportInit::SetProperties();
    Complaints.Expect("No award");
    QueueRunnersFactory().Build({std::make_shared<BrokenStep>()})->Run();
    PlayFrame();

    std::string report = *Files::Read(*std::filesystem::directory_iterator(CrashReporter::Folder()));
    EXPECT_THAT(report, testing::AllOf(HasSubstr("Exception: No award"), HasSubstr("FormatError: No comma"),
                                       HasSubstr("at Tallow::BaseQueueRunner::")));
    constexpr std::string_view label = "State: ";
    // Everything behind the label must be JSON, down to the report's end.
    JsonValue state = ParseJson(report.substr(report.find(label) + label.size()));
    EXPECT_EQ(state.at("dump"), *FindReportedState("dump"));
    EXPECT_EQ(state.at("m3log").at("Level"), 3);
}
