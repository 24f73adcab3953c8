/*
 * Tests the debug log that can be opened inside the game. Lines go through a logger whose target
 * is DebugLog, taps into the corners of the window open its view, and the numbered files in the
 * data folder are read back to see what was kept. Each test works on a fresh session, with a
 * camera and an instance of the DebugLog template made by the fixture.
 */
#include "framework/logging/DebugLog.h"
#include "framework/container/DIContainerShell.h"
#include "framework/logging/ReportSources.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/Logger.h"
#include "platform/graphics/Camera.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Template.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;
using testing::HasSubstr;
using testing::Not;

namespace {

struct LoggedPurse : IReportedState {
    JsonValue ReportedState() const override { return JsonObject{{"gold", 25}}; }
};

struct DebugLogTest : GraphicsTest {
    DebugLogTest() {
        Files::SetAssetFolders(_folders);
        // Without a stored number the session is number 0, whatever ran before, and the tests can
        // name Log0.txt, Dump0.json and Screen0.png.
        Preferences::DeleteKey(DebugLog::session_number_key);
        Touch::Reset();
        SceneObject::Create("Camera").Add<Camera>();
        auto config = std::make_shared<QLog::LogConfig>(std::make_shared<QLog::LineFormatter>());
        config->AddTarget(QLog::LogLevel::Debug, QLog::LogLevel::Fatal, DebugLog::LogTarget());
        log = std::make_unique<QLog::Logger>("Oven", config);
        debugLog = Instantiate("DebugLog").Get<DebugLog>();
        Step();
    }
    // The place is a fraction of the window, with y growing upwards: (0.05, 0.95) is the upper
    // left. Press and release each get a step of their own, so that both are seen.
    void Tap(glm::vec2 place) {
        Touch::Press(place * glm::vec2(Window::Size()));
        Step();
        Touch::Release();
        Step();
    }
    static std::string FileText(const char* name) {
        // A missing file reads like an empty one, so comparing with "" accepts either.
        return Files::Read(Files::DataFolder() / name).value_or("");
    }

    DebugLog* debugLog;
    std::unique_ptr<QLog::Logger> log;
};

constexpr glm::vec2 UpperLeft{0.05f, 0.95f}, UpperRight{0.95f, 0.95f}, LowerLeft{0.05f, 0.05f},
    LowerRight{0.95f, 0.05f};

} // namespace

TEST_F(DebugLogTest, FourTapsShowTheNewestLines) {
    for (int i = 0; i < 30; ++i) log->Info("loaf " + std::to_string(i));
    log->Error("burnt", std::make_exception_ptr(Exception("too hot")));
    SceneObject& view = *debugLog->Object().Find("View");
    // Both rounds contain lower right, upper left, lower left, upper right in this order. Here the
    // tap into the middle breaks the row; in the next round an extra tap at the upper right stands
    // before it and does no harm.
    for (glm::vec2 place : {LowerRight, UpperLeft, glm::vec2(0.5f), LowerLeft, UpperRight}) Tap(place);
    EXPECT_FALSE(view.IsActive()) << "a tap into the middle begins anew";
    for (glm::vec2 place : {UpperRight, LowerRight, UpperLeft, LowerLeft, UpperRight}) Tap(place);
    EXPECT_TRUE(view.IsActive());
    const std::string& shown = view.Find("Lines")->Get<Text>()->Value();
    // Of the 31 entries only the newest fit into the view, newest first. The "<" in "loaf 2<" is
    // what follows the text in the view's markup, so that "loaf 20" to "loaf 29" don't match.
    EXPECT_EQ(std::count(shown.begin(), shown.end(), '\n'), 27);
    EXPECT_LT(shown.find("burnt"), shown.find("loaf 29"));
    EXPECT_THAT(shown, Not(HasSubstr("loaf 2<")));
    Step();
    Save(Window::Read(), "debug_log");

    EXPECT_THAT(FileText("Log0.txt"),
                testing::AllOf(testing::StartsWith("Start log at: 2026-01-01 00:00:00, version: v"),
                               HasSubstr("loaf 0\n"), HasSubstr("burnt\tException: too hot")));
    // Deleting takes two calls: the first leaves the file where it is, the second removes it.
    debugLog->ClearLogs();
    EXPECT_TRUE(std::filesystem::exists(Files::DataFolder() / "Log0.txt"));
    debugLog->ClearLogs();
    EXPECT_FALSE(std::filesystem::exists(Files::DataFolder() / "Log0.txt"));
}

TEST_F(DebugLogTest, ALongSessionKeepsItsNewestLines) {
    const std::string loaf(1000, '#');
    for (int i = 0; i < 10'000; ++i) {
        log->Info(Format("{0} {1}", loaf, i));
        if (i % 1000 == 999) Step();
    }
    const std::string text = FileText("Log0.txt");
    EXPECT_LT(text.size(), 5'000'000u);
    EXPECT_GT(text.size(), 2'000'000u);
    EXPECT_THAT(text, testing::EndsWith(" 9999\n"));
    // The first line left still holds all 1000 signs, so the file is cut between lines and not
    // within one.
    EXPECT_THAT(text.substr(0, text.find('\n')), HasSubstr(loaf)) << "a line is whole";
}

TEST_F(DebugLogTest, GathersWhatBelongsToAMail) {
    DIContainerShell::Container().RegisterSingleton<IReportedState, LoggedPurse>("dump");
    Task<> send = debugLog->SendLogs(0, true); // no address is set, so nothing leaves
    Task<> second = debugLog->SendLogs(0, true);
    // While one sending is under way, another ends at once instead of gathering the same files
    // twice.
    EXPECT_TRUE(second.IsDone());
    for (int i = 0; i < 10 && !send.IsDone(); ++i) Step();
    // Throws if the sending failed, and so also checks that a mail without an address is no error.
    send.Result();
    EXPECT_THAT(FileText("Dump0.json"), HasSubstr("\"gold\": 25"));
    EXPECT_EQ(FileText("Match3Log0.json"), "");
    EXPECT_THAT(FileText("Screen0.png"), HasSubstr("PNG"));
    // Gathering the files must not end the session's log: later lines still reach the same file.
    log->Info("still open");
    Step();
    EXPECT_THAT(FileText("Log0.txt"), HasSubstr("still open"));
    DIContainerShell::Clear();
}
