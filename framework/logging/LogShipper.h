#pragma once
#include "framework/logging/ReportSources.h"
#include "platform/core/QLog/Target.h"
#include "platform/core/Task.h"
#include <deque>
#include <mutex>

namespace Tallow {

/// Sends log lines in bulk to a listener, each with the same properties. What can't be sent yet waits, the
/// newest thousands of lines.
class LogShipper : public QLog::Target {
public:
    LogShipper(std::string url, std::string token) : _url(std::move(url)), _token(std::move(token)) {}

    using Target::Write;
    void Write(const std::string& line) override;
    void SetProperties(Properties properties);
    /// Sends what waits, unless a sending is under way.
    void Flush();

private:
    Task<> Send(std::vector<std::string> lines, Properties properties);

    const std::string _url, _token;
    std::mutex _lock;
    std::deque<std::string> _waiting;
    Properties _properties;
    TaskScope _sending;
};

} // namespace Tallow
