/*
 * Holds the current log manager in an atomic pointer that Init replaces, and hands out loggers
 * from it. Each logger shares the configuration it was made with, so a later Init does not reach
 * it. Log caches one logger per source file under a mutex.
 */
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Clock.h"
#include "platform/core/Exception.h"
#include "platform/core/QLog/LogConfig.h"
#include <atomic>
#include <filesystem>
#include <map>
#include <mutex>

namespace Tallow::QLog {
namespace {

// Stands in until Init, so callers never meet a null manager; the disabled configuration makes
// Logger::Log return before it builds an entry.
std::shared_ptr<const LogManager> NullLogManager() {
    auto config = std::make_shared<LogConfig>(std::make_shared<NullFormatter>());
    config->IsEnabled = false;
    return std::make_shared<LogManager>(std::move(config));
}

std::atomic<std::shared_ptr<const LogManager>>& Instance() {
    static auto& instance = *new std::atomic<std::shared_ptr<const LogManager>>(NullLogManager());
    return instance;
}

} // namespace

std::shared_ptr<const LogManager> LogManager::Default() { return Instance().load(); }

void LogManager::Init(std::shared_ptr<const LogConfig> config) {
    auto manager = std::make_shared<const LogManager>(std::move(config));
    // Published before the first message, so a logger fetched from now on uses the new
    // configuration.
    Instance().store(manager);

    std::string now = FormatDate(Clock::UtcNow(), "%a, %d %b %Y %H:%M:%S GMT");
    manager->GetLogger("QLog.LogManager").Info(">>> LogManager initialized successfully. UTC time: " + now);
}

Logger LogManager::GetLogger(std::string tag, std::shared_ptr<const LogConfig> config) const {
    if (tag.empty()) throw ArgumentError("tag");
    // A configuration passed in takes the place of the manager's own for this logger alone.
    return Logger(std::move(tag), config ? std::move(config) : Config);
}

} // namespace Tallow::QLog

const Tallow::QLog::Logger& Tallow::Log(std::source_location caller) {
    // Never destroyed: objects and threads may log until the process ends.
    static auto& loggers = *new std::map<std::string_view, QLog::Logger>;
    static auto& mutex = *new std::mutex;
    std::lock_guard lock(mutex);
    std::string_view file = caller.file_name();
    if (auto known = loggers.find(file); known != loggers.end()) return known->second;
    // The tag is the file name without folder and extension: "core/SaveFile.cpp" gives "SaveFile".
    auto logger = QLog::LogManager::Default()->GetLogger(std::filesystem::path(file).stem());
    // A map's elements don't move when others are added, so the reference stays valid after the
    // lock is released.
    return loggers.emplace(file, std::move(logger)).first->second;
}
