#pragma once
#include "platform/core/QLog/Logger.h"
#include <algorithm>
#include <source_location>

namespace Tallow::QLog {

/// Hands out loggers. Those taken before `Init` stay silent for good, so the log is set up first thing.
class LogManager {
public:
    explicit LogManager(std::shared_ptr<const LogConfig> config) : Config(std::move(config)) {}

    /// The manager of the last `Init`; before that, one whose loggers write nothing.
    static std::shared_ptr<const LogManager> Default();
    static void Init(std::shared_ptr<const LogConfig> config);

    Logger GetLogger(std::string tag, std::shared_ptr<const LogConfig> config = nullptr) const;

    const std::shared_ptr<const LogConfig> Config;
};

/// A text as a template argument.
template <size_t Size>
struct ClassName {
    constexpr ClassName(const char (&text)[Size]) { std::copy_n(text, Size, Text); }
    char Text[Size];
};

/// The logger of a class whose file has another name, taken at its first use.
template <ClassName Name>
const Logger& LoggerOf() {
    // Never destroyed: objects and threads may log until the process ends.
    static const Logger& logger = *new Logger(LogManager::Default()->GetLogger(Name.Text));
    return logger;
}

} // namespace Tallow::QLog

namespace Tallow {

/// The logger named after the calling file, taken at its first use: `Log().Info("...")`.
const QLog::Logger& Log(std::source_location caller = std::source_location::current());

} // namespace Tallow
