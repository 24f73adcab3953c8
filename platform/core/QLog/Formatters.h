#pragma once
#include "platform/core/QLog/Categories.h"
#include "platform/core/QLog/Entry.h"

namespace Tallow::QLog {

/// Turns an entry into the text that a target writes. Called from any thread.
class IFormatter {
public:
    virtual ~IFormatter() = default;
    virtual std::string Format(const Entry& entry) = 0;
};

class NullFormatter : public IFormatter {
public:
    std::string Format(const Entry&) override { return {}; }
};

/// Writes time, level, tag, categories and message between bars, and the exception behind an arrow:
/// "09:15:04:120|ERROR|WorksFactory|-|Can't create work --> ...".
class LineFormatter : public IFormatter {
public:
    explicit LineFormatter(std::shared_ptr<ICategoryFormatter> categoryFormatter = nullptr,
                           bool doAsyncExceptionCleanup = false)
        : _categoryFormatter(std::move(categoryFormatter)),
          _doAsyncExceptionCleanup(doAsyncExceptionCleanup) {}

    std::string Format(const Entry& entry) override;

private:
    std::shared_ptr<ICategoryFormatter> _categoryFormatter;
    bool _doAsyncExceptionCleanup;
};

} // namespace Tallow::QLog
