/*
 * Passes formatted log lines on to log4cxx or to the error stream. Both targets format an entry
 * with their own Formatter if they have one, else with the one they are handed.
 */
#include "framework/logging/LogTargets.h"
#include <cstdio>
#include <log4cxx/logger.h>

namespace Tallow {
namespace {

const log4cxx::LoggerPtr& FrameworkLog() {
    static const auto& log = *new log4cxx::LoggerPtr(log4cxx::Logger::getLogger("QLog"));
    return log;
}

} // namespace

void LogFrameworkTarget::Write(const QLog::Entry& entry, QLog::IFormatter& formatter) {
    std::string line = (Formatter ? *Formatter : formatter).Format(entry);
    switch (entry.Level) {
    case QLog::LogLevel::Error: LOG4CXX_ERROR(FrameworkLog(), line); break;
    case QLog::LogLevel::Warn: LOG4CXX_WARN(FrameworkLog(), line); break;
    case QLog::LogLevel::Info: LOG4CXX_INFO(FrameworkLog(), line); break;
    default: Write(line);
    }
}

void LogFrameworkTarget::Write(const std::string& content) { LOG4CXX_DEBUG(FrameworkLog(), content); }

void EngineConsoleTarget::Write(const QLog::Entry& entry, QLog::IFormatter& formatter) {
    // Indexed by the number of the level, so the order has to follow LogLevel; a level beyond the
    // sixth makes "at" throw.
    constexpr std::array<const char*, 6> colors{"\33[35m", "\33[32m", "\33[92m", "\33[33m", "\33[31m", ""};
    Write(colors.at(size_t(entry.Level)) + (Formatter ? *Formatter : formatter).Format(entry) + "\33[0m");
}

// Goes through %s, so percent signs in a line aren't read as formats.
void EngineConsoleTarget::Write(const std::string& content) { std::fprintf(stderr, "%s\n", content.c_str()); }

} // namespace Tallow
