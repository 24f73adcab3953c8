/*
 * Builds a log line in a buffer borrowed from the pool: time, level, tag, optional categories,
 * message and optional exception. The caller gets a copy, and the buffer goes back.
 */
#include "platform/core/QLog/Formatters.h"
#include "platform/core/Exception.h"
#include "platform/core/QLog/ExceptionUtil.h"
#include "platform/core/QLog/FixedStringBuilderPool.h"
#include <charconv>

namespace Tallow::QLog {
namespace {

void AppendNumber(std::string& line, int64_t number, size_t digits) {
    // Enough for the longest value, the lowest int64_t: 19 digits and a sign.
    char text[20];
    auto end = std::to_chars(text, text + sizeof text, number).ptr;
    // Pads with zeros: 4 in two digits becomes "04". The min keeps the subtraction from wrapping
    // when a number is longer than asked.
    line.append(digits - std::min<size_t>(digits, end - text), '0').append(text, end);
}

void AppendTime(std::string& line, const Entry& entry) {
    using namespace std::chrono;
    // Taking off the start of the day leaves the time of day, cut to whole milliseconds.
    hh_mm_ss time(floor<milliseconds>(entry.TimeStamp - floor<days>(entry.TimeStamp)));
    AppendNumber(line, time.hours().count(), 2);
    AppendNumber(line += ':', time.minutes().count(), 2);
    AppendNumber(line += ':', time.seconds().count(), 2);
    AppendNumber(line += ':', time.subseconds().count(), 3);
}

} // namespace

std::string LineFormatter::Format(const Entry& entry) {
    // Returns the buffer even when a step below throws; a lost one would leave its slot empty for
    // good.
    struct Lease {
        std::pair<std::string*, int> Builder = FixedStringBuilderPool::Get();
        ~Lease() { FixedStringBuilderPool::Return(Builder.second, Builder.first); }
    } lease;
    std::string& line = *lease.Builder.first;

    AppendTime(line, entry);
    line.append(1, '|').append(LogLevels::Levels.at(static_cast<size_t>(entry.Level)));
    line.append(1, '|').append(entry.Tag).append(1, '|');
    // Without a category formatter the field is missing together with its bar.
    if (_categoryFormatter) line.append(_categoryFormatter->GetString(entry.Category)).append(1, '|');
    line.append(entry.Message);
    if (entry.Exception) {
        std::string text = ErrorText(entry.Exception);
        text.erase(text.find_last_not_of('\n') + 1); // a line of the log ends with its own
        line.append(" --> ").append(_doAsyncExceptionCleanup ? ExceptionUtil::CleanStackTrace(text) : text);
    }
    // The copy is made before the lease ends, while the buffer is still ours.
    return line;
}

} // namespace Tallow::QLog
