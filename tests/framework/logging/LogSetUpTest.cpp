/*
 * Checks the lines in client.log by setting up the log in a forked child, while the parent waits
 * for its end and then compares the file with a pattern.
 */
#include "framework/logging/LogIniter.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include <gmock/gmock.h>
#include <sys/wait.h>

using namespace Tallow;

// In a process of its own: the log can be set up once, and the other tests have theirs.
TEST(LogSetUp, WritesDebugToFatalIntoTheLogFile) {
    auto file = Files::DataFolder() / "client.log";
    pid_t child = fork();
    if (child == 0) {
        SetUpLog();
        QLog::Logger log = QLog::LogManager::Default()->GetLogger("Post");
        log.Trace("never");
        log.Debug("first");
        log.Error("last", std::make_exception_ptr(Exception("torn")));
        ReportError(std::make_exception_ptr(Exception("unseen")), "A window");
        // Leaves without exit handlers and without flushing the stdio buffers inherited from the
        // parent, so the test framework doesn't finish twice. The lines must be in the file by
        // then.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Zero means a normal exit with code 0; a signal or another code gives a different status.
    EXPECT_EQ(status, 0);
    auto text = Files::Read(file);
    ASSERT_TRUE(text);
    EXPECT_THAT(*text, testing::MatchesRegex(
                           "[0-9:]+\\|INFO \\|QLog.LogManager\\|-\\|>>> LogManager init(.|\n)*"
                           "[0-9:]+\\|DEBUG\\|Post\\|-\\|first\n"
                           "[0-9:]+\\|ERROR\\|Post\\|-\\|last --> Exception: torn\n(.|\n)*"
                           "[0-9:]+\\|ERROR\\|Engine\\|-\\|A window failed --> Exception: unseen\n(.|\n)*"));
}
