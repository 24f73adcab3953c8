#pragma once
#include "framework/helpers/CommonExtensions.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

/// In a catch block: logs the error with its causes behind these words. The crash reporter reads the log.
inline void ReportFailure(const QLog::Logger& log, const std::string& words) {
    log.Error(words + CommonExtensions::Aggregate(std::current_exception()), std::current_exception());
}

} // namespace Tallow
