/*
 * Checks the form of log lines and which of them reach which target. A Logger takes its format and
 * targets from a LogConfig, and each target gets the lines within its range of levels; the tests
 * read them back from a target that keeps them in memory. One test installs its config through
 * LogManager::Init, while the other loggers that write get theirs directly.
 */
#include "platform/core/Exception.h"
#include "platform/core/QLog/ExceptionUtil.h"
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/LogManager.h"
#include <gmock/gmock.h>
#include <mutex>
#include <thread>

using namespace Tallow::QLog;
using testing::ElementsAre;
using testing::MatchesRegex;

namespace {

struct Lines : Target {
    using Target::Target;
    using Target::Write;
    // Locked because one test writes from twelve threads. The using line above keeps the base's
    // other Write overloads visible, which this override would hide.
    void Write(const std::string& content) override {
        std::lock_guard guard(lock);
        lines.push_back(content);
    }
    std::vector<std::string> lines;
    std::mutex lock;
};

struct Broken : Target {
    using Target::Write;
    void Write(const std::string&) override { throw std::runtime_error("disk full"); }
};

// Without categories the field is dropped altogether, so a line ends in Stove|warm and not in
// Stove|-|warm.
std::shared_ptr<LogConfig> Config(bool withCategories = true) {
    auto categories = std::make_shared<DefaultCategoryFormatter>(std::make_shared<LogCategoryRegistrar>());
    return std::make_shared<LogConfig>(
        std::make_shared<LineFormatter>(withCategories ? categories : nullptr));
}

} // namespace

TEST(QLog, WritesLinesInTheFixedForm) {
    auto config = Config();
    auto target = std::make_shared<Lines>();
    config->AddTarget(LogLevel::Debug, LogLevel::Fatal, target);
    Logger log = LogManager::Default()->GetLogger("Juggler", config);

    log.Trace("not taken");
    log.Info("started");
    log.Error("stopped", std::make_exception_ptr(std::runtime_error("no hands")));

    EXPECT_FALSE(log.IsEnabled(LogLevel::Trace));
    // The level is padded to five characters. The second pattern lets more lines follow, since
    // what is written about an exception may run on.
    EXPECT_THAT(
        target->lines,
        ElementsAre(
            MatchesRegex("[0-2][0-9]:[0-5][0-9]:[0-5][0-9]:[0-9][0-9][0-9]\\|INFO \\|Juggler\\|-\\|started"),
            MatchesRegex(".*\\|ERROR\\|Juggler\\|-\\|stopped --> runtime_error: no hands(.|\n)*")));
}

TEST(QLog, EachTargetTakesItsLevelsAndABrokenOneStopsNobody) {
    auto config = Config(false);
    auto all = std::make_shared<Lines>(), errors = std::make_shared<Lines>();
    // Added first, so that its throw comes before the others get their turn.
    config->AddTarget(LogLevel::Trace, LogLevel::Fatal, std::make_shared<Broken>());
    config->AddTarget(LogLevel::Trace, LogLevel::Fatal, all);
    config->AddTarget(LogLevel::Error, LogLevel::Fatal, errors);
    Logger log("Stove", config);
    log.Warn("warm");
    log.Error("hot");
    EXPECT_THAT(all->lines, ElementsAre(MatchesRegex(".*\\|WARN \\|Stove\\|warm"),
                                        MatchesRegex(".*\\|ERROR\\|Stove\\|hot")));
    EXPECT_EQ(errors->lines.size(), 1u);
}

TEST(QLog, LoggersTakenBeforeInitStaySilent) {
    // Taken without a config before Init, and Init must not reach it afterwards.
    Logger early = LogManager::Default()->GetLogger("Early");
    auto target = std::make_shared<Lines>();
    auto config = Config();
    config->AddTarget(LogLevel::Debug, LogLevel::Fatal, target);
    // Init writes a line of its own, which is why two lines are expected below.
    LogManager::Init(config);
    early.Error("unheard");
    LoggerOf<"Late">().Info("heard");
    EXPECT_THAT(
        target->lines,
        ElementsAre(
            MatchesRegex(".*\\|QLog.LogManager\\|-\\|>>> LogManager initialized successfully. UTC time: "
                         "[A-Z][a-z]+, [0-9]+ [A-Z][a-z]+ [0-9]+ [0-9:]+ GMT"),
            MatchesRegex(".*\\|Late\\|-\\|heard")));
}

TEST(QLog, ManyThreadsShareTheSevenBuilders) {
    auto config = Config();
    auto target = std::make_shared<Lines>();
    config->AddTarget(LogLevel::Info, LogLevel::Info, target);
    Logger log("Crowd", config);
    std::vector<std::thread> threads;
    // Each thread writes twenty copies of a letter of its own, so text mixed between threads would
    // show. 12 threads with 200 lines each make the 2400 below.
    for (int i = 0; i < 12; ++i)
        threads.emplace_back([&log, text = std::string(20, static_cast<char>('a' + i))] {
            for (int n = 0; n < 200; ++n) log.Info(text);
        });
    for (auto& thread : threads) thread.join();
    ASSERT_EQ(target->lines.size(), 2400u);
    // The last 21 characters are the bar and the text, compared with the line's own last letter.
    for (const auto& line : target->lines)
        ASSERT_EQ(line.substr(line.size() - 21), "|" + std::string(20, line.back())) << line;
}

TEST(QLog, ALoggerNeedsATag) {
    try {
        LogManager::Default()->GetLogger("");
        // Returns from the test as failed and throws nothing, so the catch below can't swallow it.
        FAIL();
    } catch (const Tallow::ArgumentError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("tag"));
    }
}

TEST(QLog, CategoriesAreNamedWhenTheSetHoldsThem) {
    DefaultCategoryFormatter formatter(std::make_shared<LogCategoryRegistrar>(
        std::map<int64_t, std::string>{{1, "net"}, {2, "ui"}, {4, "sound"}}));
    EXPECT_EQ(formatter.GetString(0), "-");
    // 5 is 1 + 4, so net and sound are named, and ui, which is 2, is left out.
    EXPECT_EQ(formatter.GetString(5), "-net-sound-");
}
