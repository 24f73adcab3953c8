#include "platform/core/QLog/LogManager.h"
#include "platform/core/QLog/LogConfig.h"
#include <atomic>
#include <stdexcept>

namespace Tallow::QLog {
namespace {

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
    Instance().store(manager);

    std::time_t now = std::time(nullptr);
    std::tm utc{};
    gmtime_r(&now, &utc);
    char text[64];
    std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", &utc);
    manager->GetLogger("QLog.LogManager")
        .Info(std::string(">>> LogManager initialized successfully. UTC time: ") + text);
}

Logger LogManager::GetLogger(std::string tag, std::shared_ptr<const LogConfig> config) const {
    if (tag.empty()) throw std::invalid_argument("Value cannot be null. Parameter name: tag");
    return Logger(std::move(tag), config ? std::move(config) : Config);
}

} // namespace Tallow::QLog
