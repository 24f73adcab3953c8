/*
 * Checks what the log writes into client.log once it is set up, and what it ships to a server over
 * HTTP. Each scenario is a plain function that returns a text; ExpectOfANewProcess runs it in a
 * child process and matches that text, which the child hands over on stderr. The shipping scenario
 * goes through the player's consent, the network and a refusing server one after the other, and
 * returns the request that was finally taken together with marks for what else has to hold.
 */
#include "framework/logging/LogIniter.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/logging/ServiceSettings.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "tests/framework/Listener.h"
#include <gmock/gmock.h>

using namespace Tallow;
using testing::HasSubstr;

namespace {

/// What a function returns in a new process: the log can be set up once, and the other tests have theirs.
void ExpectOfANewProcess(std::string (*function)(), testing::Matcher<const std::string&> matcher) {
    // In this style the test program is started anew for the child, instead of going on from a
    // fork of the parent, so the log is not set up there yet.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto run = [&] {
        // EXPECT_EXIT matches the child's stderr, and the exit code 0 tells that the function came
        // to its end.
        std::fputs(function().c_str(), stderr);
        std::exit(0);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), matcher);
}

struct ConsentingPlayer : IUserPropertiesProvider, IPlayerConsent {
    Properties GetUserInfo() const override { return {{"PlayerName", "Ada"}}; }
    Properties GetDeviceInfo() const override { return {{"deviceModel", "Desk"}}; }
    bool GdprAccept() const override { return agrees; }
    // Can be flipped after registration, because the container holds the same instance as the
    // test.
    bool agrees = false;
};

std::string WriteTheLog() {
    SetUpLog();
    QLog::Logger log = QLog::LogManager::Default()->GetLogger("Post");
    log.Trace("never");
    log.Debug("first");
    log.Error("last", std::make_exception_ptr(Exception("torn")));
    // Goes into the log under the name Engine as "A window failed", with the exception behind it.
    ReportError(std::make_exception_ptr(Exception("unseen")), "A window");
    return Files::Read(Files::DataFolder() / "client.log").value_or("");
}

/// What reaches a listener that refuses the first sending. A line sent before its time would come alone.
std::string ShipTheLog() {
    Listener listener;
    Files::Write(Files::DataFolder() / "services.json", ToJson(ServiceSettings{{listener.Url(), "secret"}}));
    // What an earlier run has stored may be unreadable. The start has to get over it, and the end
    // of this function shows that the entry is emptied.
    Preferences::SetString(LogIniter::USER_PROPERTIES_KEY, "{ no JSON");
    auto player = std::make_shared<ConsentingPlayer>();
    DIContainerShell::Container().RegisterInstance<IUserPropertiesProvider>(player);
    DIContainerShell::Container().RegisterInstance<IPlayerConsent>(player);
    bool isOnline = true;
    // Captures the local variable by reference, so the assignments below switch the network off
    // and on.
    DeviceInfo::Current().IsOnline = [&] { return isOnline; };
    // Time then moves with the frame loop's steps, and the waits of six seconds below take no real
    // time.
    Clock::UseSteps();
    SetUpLog();
    SceneObject::Create("Log").Add<LogIniter>();
    // The six seconds give the shipper time to send the line if it wrongly thinks that it may.
    auto say = [](const char* line) {
        QLog::LogManager::Default()->GetLogger("Post").Info(line);
        FrameLoop::StepFor(6);
    };

    LogIniter::SetProperties();
    say("not agreed");
    player->agrees = true;
    isOnline = false;
    // Consent alone is not enough: the line that follows must wait until the network is back.
    LogIniter::SetProperties();
    say("offline");
    isOnline = true;
    QLog::LogManager::Default()->GetLogger("Post").Info("free");
    // The first answer refuses and the second accepts. The lines must survive the refusal, and if
    // both requests are equal, "sent again" is added to the result. All three lines are expected
    // in the accepted request, including the one logged before the player agreed.
    std::string refused = listener.Serve({{"}\n", Listener::HttpAnswer("503 Busy")}});
    std::string taken = listener.Serve({{"}\n", Listener::HttpAnswer("200 OK")}});

    LogIniter::ClearUserProperties();
    Scenes::Clear();
    return taken + (refused == taken ? "sent again" : "") + ", stored: '" +
           Preferences::GetString(LogIniter::USER_PROPERTIES_KEY) + "'";
}

} // namespace

TEST(LogIniter, WritesDebugToFatalIntoTheLogFile) {
    // The pattern lets nothing stand between the init line and "first", so a traced "never" would
    // break the match. The gaps after the exceptions are open to further lines.
    ExpectOfANewProcess(WriteTheLog,
                        testing::MatchesRegex(
                            "[0-9:]+\\|INFO \\|QLog.LogManager\\|-\\|>>> LogManager init[^\n]*\n"
                            "[0-9:]+\\|DEBUG\\|Post\\|-\\|first\n"
                            "[0-9:]+\\|ERROR\\|Post\\|-\\|last --> Exception: torn\n(.|\n)*"
                            "[0-9:]+\\|ERROR\\|Engine\\|-\\|A window failed --> Exception: unseen\n(.|\n)*"));
}

TEST(LogIniter, ShipsOnlyWithConsentAndOnlineAndKeepsWhatWasRefused) {
    ExpectOfANewProcess(ShipTheLog,
                        testing::AllOf(HasSubstr("Authorization: Bearer secret"),
                                       HasSubstr(R"({"PlayerName":"Ada","deviceModel":"Desk","message":")"),
                                       HasSubstr("|not agreed"), HasSubstr("|offline"), HasSubstr("|free"),
                                       HasSubstr("sent again, stored: ''")));
}
