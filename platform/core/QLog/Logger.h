#pragma once
#include "platform/core/QLog/Entry.h"
#include <memory>

namespace Tallow::QLog {

struct LogConfig;

/// Writes messages under one tag to every target that takes their level. Never fails; any thread may log.
/// In a catch block, `std::current_exception()` is the exception to pass along.
class Logger {
public:
    Logger(std::string tag, std::shared_ptr<const LogConfig> config)
        : Tag(std::move(tag)), _config(std::move(config)) {}

    void Trace(std::string_view message, std::exception_ptr exception = nullptr) const;
    void Debug(std::string_view message, std::exception_ptr exception = nullptr) const;
    void Info(std::string_view message, std::exception_ptr exception = nullptr) const;
    void Warn(std::string_view message, std::exception_ptr exception = nullptr) const;
    void Error(std::string_view message, std::exception_ptr exception = nullptr) const;
    void Log(LogLevel level, int64_t categories, std::string_view message,
             std::exception_ptr exception) const;

    /// Ask before building a costly message.
    bool IsEnabled(LogLevel level) const;

    const std::string Tag;

private:
    std::shared_ptr<const LogConfig> _config;
};

} // namespace Tallow::QLog
