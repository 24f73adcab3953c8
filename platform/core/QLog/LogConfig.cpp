/*
 * Gathers the formatter, categories and targets of a log, and keeps a table of the levels wanted
 * by at least one target, so that loggers can reject a message with one look-up.
 */
#include "platform/core/QLog/LogConfig.h"

namespace Tallow::QLog {

LogConfig::LogConfig(std::shared_ptr<IFormatter> formatter,
                     std::shared_ptr<LogCategoryRegistrar> categoryRegistrar)
    : Formatter(std::move(formatter)),
      CategoryRegistrar(categoryRegistrar ? std::move(categoryRegistrar)
                                          : std::make_shared<LogCategoryRegistrar>()) {}

void LogConfig::AddTarget(LogLevel minLevel, LogLevel maxLevel, std::shared_ptr<Target> target) {
    TargetConfigs.push_back({minLevel, maxLevel, std::move(target)});
    // Flags are only ever switched on: a target from Info to Error sets 2, 3 and 4 and leaves what
    // earlier targets set.
    for (size_t level = 0; level < Levels.size(); ++level)
        if (TargetConfigs.back().SupportsLevel(static_cast<LogLevel>(level))) Levels[level] = true;
}

} // namespace Tallow::QLog
