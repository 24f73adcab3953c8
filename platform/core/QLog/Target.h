#pragma once
#include "platform/core/QLog/Formatters.h"

namespace Tallow::QLog {

/// A destination of log lines. Entries may come from several threads at once.
class Target {
public:
    explicit Target(std::shared_ptr<IFormatter> formatter = nullptr) : Formatter(std::move(formatter)) {}
    virtual ~Target() = default;

    /// Formats the entry, with this target's own formatter if it has one, and writes the line.
    virtual void Write(const Entry& entry, IFormatter& formatter) {
        Write((Formatter ? *Formatter : formatter).Format(entry));
    }
    virtual void Write(const std::string& content) = 0;

    std::shared_ptr<IFormatter> Formatter;
};

} // namespace Tallow::QLog
