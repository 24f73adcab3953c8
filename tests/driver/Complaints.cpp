/*
 * Listens to the log while it lives and keeps the warnings and errors that no excuse covers.
 * Errors that reach the engine's sink are logged too, so they arrive by the same way. The lists
 * are guarded by a lock, as lines may come from several threads.
 */
#include "tests/driver/Complaints.h"

#include "framework/logging/CrashReportInit.h"
#include "framework/logging/DebugLog.h"
#include "tests/framework/LogLines.h"

namespace Tallow {

/// The game's own readers of the log hear what they hear in the program.
static void PassOnToTheGame(const QLog::Entry& entry) {
    QLog::NullFormatter unused;
    DebugLog::LogTarget()->Write(entry, unused);
    if (entry.Level >= QLog::LogLevel::Error) CrashReportInit::LogTarget()->Write(entry, unused);
}

Complaints::Complaints() {
    // Discards the lines of earlier tests.
    LogLines::Take();
    LogLines::SetListener([this](const QLog::Entry& entry) {
        PassOnToTheGame(entry);
        if (entry.Level >= QLog::LogLevel::Warn) Hear(entry);
    });
    _sinkBefore = SetErrorSink([](const std::exception_ptr& error, std::string_view where) {
        QLog::LoggerOf<"Engine">().Error(std::string(where) + " failed", error);
    });
}

Complaints::~Complaints() {
    // Both hooks have to go before the object does, as the listener holds its address.
    SetErrorSink(std::move(_sinkBefore));
    LogLines::SetListener({});
}

void Complaints::Hear(const QLog::Entry& entry) {
    std::string line = entry.Tag + ": " + entry.Message;
    // Follows the chain of inner errors, so an excuse may also name the words of a cause.
    for (std::exception_ptr error = entry.Exception; error; error = ErrorInfo(error).Inner)
        line += ": " + ErrorInfo(error).Message;

    std::lock_guard lock(_lock);
    bool isExcused = false;
    // Doesn't stop at the first match, because one line may fulfil several expectations.
    for (Excuse& excuse : _excuses)
        if (line.find(excuse.Words) != line.npos) {
            excuse.IsAwaited = false;
            isExcused = true;
        }
    // A line that repeats, as in each frame, is kept once.
    if (!isExcused && std::ranges::find(_lines, line) == _lines.end()) _lines.push_back(std::move(line));
}

void Complaints::Expect(std::string words) {
    std::lock_guard lock(_lock);
    _excuses.push_back({std::move(words), true});
}

void Complaints::Allow(std::string words) {
    std::lock_guard lock(_lock);
    _excuses.push_back({std::move(words), false});
}

std::vector<std::string> Complaints::Unexpected() const {
    std::lock_guard lock(_lock);
    return _lines;
}

std::vector<std::string> Complaints::Take() {
    std::lock_guard lock(_lock);
    // Clearing the mark keeps the next Take from reporting it again, but the excuse itself stays
    // in force.
    for (Excuse& excuse : _excuses)
        if (std::exchange(excuse.IsAwaited, false)) _lines.push_back("Expected in vain: " + excuse.Words);
    return std::exchange(_lines, {});
}

} // namespace Tallow
