/*
 * Turns a call into one Entry and passes it to each target whose range includes the level. The
 * named methods lead to Log with category 0, which stands for no category.
 */
#include "platform/core/QLog/Logger.h"
#include "platform/core/QLog/LogConfig.h"

namespace Tallow::QLog {

void Logger::Trace(std::string_view message, std::exception_ptr exception) const {
    Log(LogLevel::Trace, 0, message, std::move(exception));
}
void Logger::Debug(std::string_view message, std::exception_ptr exception) const {
    Log(LogLevel::Debug, 0, message, std::move(exception));
}
void Logger::Info(std::string_view message, std::exception_ptr exception) const {
    Log(LogLevel::Info, 0, message, std::move(exception));
}
void Logger::Warn(std::string_view message, std::exception_ptr exception) const {
    Log(LogLevel::Warn, 0, message, std::move(exception));
}
void Logger::Error(std::string_view message, std::exception_ptr exception) const {
    Log(LogLevel::Error, 0, message, std::move(exception));
}

void Logger::Log(LogLevel level, int64_t categories, std::string_view message,
                 std::exception_ptr exception) const {
    // Checked before the entry is built, so a message nobody takes costs neither a copy of its
    // text nor a look at the clock.
    if (!_config->IsEnabled || !IsEnabled(level)) return;
    // The time stamp is taken here by its default initializer, so all targets show the same time.
    Entry entry{level, Tag, std::string(message), categories};
    entry.Exception = std::move(exception);
    for (const auto& config : _config->TargetConfigs) {
        // The check above says only that some target takes the level: with one from Trace and one
        // from Error, an Info entry must skip the second.
        if (!config.SupportsLevel(level)) continue;
        try {
            config.Target->Write(entry, *_config->Formatter);
        } catch (...) {
            // A failing target has nobody to tell; the others still get the entry.
        }
    }
}

bool Logger::IsEnabled(LogLevel level) const { return _config->Levels.at(static_cast<size_t>(level)); }

} // namespace Tallow::QLog
