#pragma once
#include "platform/core/QLog/Target.h"

namespace Tallow {

/// Forwards log lines to the logging framework, which writes them to where its configuration says.
class LogFrameworkTarget : public QLog::Target {
public:
    void Write(const QLog::Entry& entry, QLog::IFormatter& formatter) override;
    void Write(const std::string& content) override;
};

/// Writes log lines to the console, coloured by level.
class EngineConsoleTarget : public QLog::Target {
public:
    void Write(const QLog::Entry& entry, QLog::IFormatter& formatter) override;
    void Write(const std::string& content) override;
};

} // namespace Tallow
