/*
 * Puts errors and events into crash reporting, through CrashReportInit, through a log target or
 * straight into a CrashReporter, and reads back the text files that appear in the reporter's
 * folder. The fixture supplies the player's data and a reported state through the container and
 * begins with an empty folder. Errors that come before SetProperties wait for the player's
 * consent, while an event that comes before it is refused. After Anonymize no more errors are
 * reported. The last test captures stderr instead of reading files.
 */
#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"
#include "framework/logging/CrashReportInit.h"
#include "platform/core/GameRun.h"
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/LogManager.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::HasSubstr;
using testing::Not;

namespace {

struct Player : IUserPropertiesProvider {
    Properties GetUserInfo() const override { return {{"UserID", "4711"}, {"PlayerName", "Ada"}}; }
    Properties GetDeviceInfo() const override { return {{"deviceModel", "Desk"}}; }
};
// Registered below under "dump", which becomes its key in the report: State: {"dump":{"gold":25}}.
struct Purse : IReportedState {
    JsonValue ReportedState() const override { return JsonObject{{"gold", 25}}; }
};

struct CrashReportTest : SceneTest {
    CrashReportTest() {
        GameRun::End(); // and with it the errors that nobody has reported
        // Reports are files and outlast a test, so the exact counts below hold only if the folder
        // is gone first.
        std::filesystem::remove_all(CrashReporter::Folder());
        auto& container = DIContainerShell::Container();
        container.RegisterSingleton<IUserPropertiesProvider, Player>();
        container.RegisterSingleton<IReportedState, Purse>("dump");
        SceneObject::Create("CrashReports").Add<CrashReportInit>();
    }
    ~CrashReportTest() override {
        // The scenes go first, so that components which are destroyed here still find their
        // services in the container.
        Scenes::Clear();
        DIContainerShell::Clear();
    }
    static std::vector<std::string> Reports() {
        std::vector<std::filesystem::path> files;
        if (std::filesystem::exists(CrashReporter::Folder()))
            for (const auto& file : std::filesystem::directory_iterator(CrashReporter::Folder()))
                files.push_back(file);
        // A directory is listed in no particular order. The tests take reports[0] for the oldest
        // and the last for the newest, so the file names must sort in the order of writing.
        std::sort(files.begin(), files.end());
        std::vector<std::string> texts;
        for (const auto& file : files) texts.push_back(*Files::Read(file));
        return texts;
    }
};

} // namespace

TEST_F(CrashReportTest, ReportsErrorsWithTheirCauseAndThePlayersState) {
    auto cause = std::make_exception_ptr(FormatError("No comma"));
    CrashReportInit::TrackException(std::make_exception_ptr(Exception("No bread", cause)));
    auto config = std::make_shared<QLog::LogConfig>(std::make_shared<QLog::LineFormatter>());
    // Sends logged errors to the same place as tracked ones, which is what lets an exception that
    // comes both ways be recognised.
    config->AddTarget(QLog::LogLevel::Error, QLog::LogLevel::Fatal, CrashReportInit::LogTarget());
    QLog::Logger log("Oven", config);
    log.Error("Too hot");
    auto late = std::make_exception_ptr(Exception("No tram"));
    log.Error("Late for work", late);
    // The same exception pointer was logged just before, so the four errors give three reports:
    // "No bread", "Too hot" and "Late for work".
    CrashReportInit::TrackException(late);
    Step();
    EXPECT_THAT(Reports(), testing::IsEmpty()) << "the player hasn't agreed yet";

    // Consent releases what was held back: the errors above were recorded before it and are
    // written only in the next step.
    CrashReportInit::SetProperties();
    Step();
    auto reports = Reports();
    ASSERT_EQ(reports.size(), 3u) << "what is logged and tracked is one error";
    EXPECT_THAT(reports[0],
                testing::AllOf(HasSubstr("User: 4711"), HasSubstr("deviceModel: Desk"),
                               HasSubstr("Exception: No bread"), HasSubstr("FormatError: No comma"),
                               HasSubstr("State: {\"dump\":{\"gold\":25}}")));
    EXPECT_THAT(reports[1], HasSubstr("Oven: Too hot"));
    EXPECT_THAT(reports[2],
                testing::AllOf(HasSubstr("Oven: Late for work"), HasSubstr("Exception: No tram")));

    CrashReportInit::Anonymize();
    // A fourth error after the player's data is withdrawn leaves the number of files at 3.
    CrashReportInit::TrackException(std::make_exception_ptr(Exception("Late")));
    Step();
    EXPECT_EQ(Reports().size(), 3u);
}

TEST_F(CrashReportTest, ReportsAnEventEachTimeItIsSentIfThePlayerAgrees) {
    const CrashEvent event{"M3 Error 12", {{"location", "m3"}}, {{"context", "{\"Level\":12}"}}};
    EXPECT_FALSE(CrashReportInit::SendEvent(event)) << "the player hasn't agreed yet";

    CrashReportInit::SetProperties();
    // Equal events are not merged as errors are: two sendings give two files, and they are there
    // without a step in between.
    EXPECT_TRUE(CrashReportInit::SendEvent(event));
    EXPECT_TRUE(CrashReportInit::SendEvent(event));
    auto reports = Reports();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_THAT(reports[1], testing::AllOf(HasSubstr("User: 4711"), HasSubstr("Event: M3 Error 12\n"),
                                           HasSubstr("location: m3\ncontext: {\"Level\":12}\n")));
}

TEST_F(CrashReportTest, CountsRepeatedErrorsAndKeepsTheNewestReports) {
    CrashReporter reporter;
    int states = 0;
    // Counts how often the state is asked for. Five records of one exception ask once, so the
    // state is gathered for an error's first report and not for its repetitions.
    auto state = [&] { return std::to_string(++states); };
    auto again = std::make_exception_ptr(Exception("Again"));
    for (int i = 0; i < 5; ++i) reporter.Record(again, state);
    EXPECT_EQ(states, 1);
    // The repetitions go into the first report's file, but not each of them: the second and the
    // fourth leave a note, the third does not.
    EXPECT_THAT(Reports()[0], testing::AllOf(HasSubstr("2 times by"), HasSubstr("4 times by"),
                                             Not(HasSubstr("3 times by"))));

    // A foreign file in the same folder. Clearing away old reports must pass over it, and the
    // remove below returns true only if it is still there; it also takes the file out of the count
    // that follows.
    const std::filesystem::path own = CrashReporter::Folder() / "0 my notes.txt";
    Files::Write(own, "");
    // With "Again" this makes 106 reports, of which 100 stay: "Again" and 0 to 4 are dropped, so
    // the oldest left is 5 and the newest 104.
    for (int i = 0; i < 105; ++i)
        reporter.Record(std::make_exception_ptr(Exception(std::to_string(i))), state);
    EXPECT_TRUE(std::filesystem::remove(own)) << "it is no report";
    auto reports = Reports();
    ASSERT_EQ(reports.size(), 100u);
    EXPECT_THAT(reports[0], HasSubstr("Exception: 5\n"));
    EXPECT_THAT(reports[99], HasSubstr("Exception: 104\n"));
    // With its file gone, the repeated error gets a full new report instead of a note.
    reporter.Record(again, state);
    EXPECT_THAT(Reports().back(), HasSubstr("Exception: Again")) << "its first report was gone";
}

TEST_F(CrashReportTest, OnlyDevelopersSeeTheLogsErrorsInTheTerminal) {
    auto config = std::make_shared<QLog::LogConfig>(std::make_shared<QLog::LineFormatter>());
    config->AddTarget(QLog::LogLevel::Error, QLog::LogLevel::Fatal, CrashSdkStarter::LogTarget());
    for (bool isDeveloper : {false, true}) {
        DebugBuild::Set(isDeveloper);
        SceneObject::Create("CrashSdk").Add<CrashSdkStarter>();
        // Switched off again before anything is logged, so whether the terminal shows errors must
        // have been settled when the component was added.
        DebugBuild::Set(false);
        Step();
        testing::internal::CaptureStderr();
        QLog::Logger("Oven", config).Error("Too hot");
        EXPECT_EQ(testing::internal::GetCapturedStderr().find("Too hot") != std::string::npos, isDeveloper);
    }
}
