#pragma once
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/LogManager.h"

#include <iostream>
#include <mutex>

namespace Tallow {

/// What the classes under test wrote to the log, as "LEVEL|Tag|-|message". A test reads and empties it with
/// `Take`. With TALLOWMERE_LOG=1 it is shown as it comes.
class LogLines : public QLog::Target {
public:
    static std::vector<std::string> Take() {
        std::lock_guard lock(Instance()->_lock);
        return std::exchange(Instance()->_lines, {});
    }
    /// Hears every entry as it comes, on any thread.
    static void SetListener(std::function<void(const QLog::Entry&)> listener) {
        std::lock_guard lock(Instance()->_lock);
        Instance()->_listener = std::move(listener);
    }

    void Write(const QLog::Entry& entry, QLog::IFormatter& formatter) override {
        Target::Write(entry, formatter);
        std::lock_guard lock(_lock);
        if (_listener) _listener(entry);
    }
    void Write(const std::string& line) override {
        static const bool isShown = getenv("TALLOWMERE_LOG");
        if (isShown) std::cerr << line << '\n';
        std::lock_guard lock(_lock);
        _lines.push_back(line.substr(line.find('|') + 1));
    }

private:
    static std::shared_ptr<LogLines> Instance() {
        static auto lines = [] {
            auto made = std::make_shared<LogLines>();
            auto categories = std::make_shared<QLog::DefaultCategoryFormatter>(
                std::make_shared<QLog::LogCategoryRegistrar>());
            auto config =
                std::make_shared<QLog::LogConfig>(std::make_shared<QLog::LineFormatter>(categories, true));
            config->AddTarget(QLog::LogLevel::Debug, QLog::LogLevel::Fatal, made);
            QLog::LogManager::Init(config);
            return made;
        }();
        return lines;
    }
    // Before the first test, since loggers that are taken earlier stay silent.
    inline static const std::shared_ptr<LogLines> _first = Instance();

    std::mutex _lock;
    std::vector<std::string> _lines;
    std::function<void(const QLog::Entry&)> _listener;
};

} // namespace Tallow
