#pragma once
#include "platform/core/QLog/Target.h"

namespace Tallow::QLog {

/// A target and the levels it takes, both bounds included.
struct TargetConfig {
    LogLevel MinLevel;
    LogLevel MaxLevel;
    std::shared_ptr<QLog::Target> Target;

    bool SupportsLevel(LogLevel level) const { return MinLevel <= level && level <= MaxLevel; }
};

/// What is logged, how and where to; shared by all loggers made from it.
/// Complete it before it is given away: loggers read it without a lock.
struct LogConfig {
    explicit LogConfig(std::shared_ptr<IFormatter> formatter,
                       std::shared_ptr<LogCategoryRegistrar> categoryRegistrar = nullptr);

    void AddTarget(LogLevel minLevel, LogLevel maxLevel, std::shared_ptr<Target> target);

    bool IsEnabled = true;
    std::shared_ptr<IFormatter> Formatter;
    std::shared_ptr<LogCategoryRegistrar> CategoryRegistrar;
    std::vector<TargetConfig> TargetConfigs;
    /// Which levels at least one target takes.
    std::array<bool, LogLevels::Levels.size()> Levels{};
};

} // namespace Tallow::QLog
