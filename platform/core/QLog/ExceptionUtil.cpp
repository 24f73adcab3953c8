/*
 * Copies a text line by line and leaves out stack frames whose function name starts with a known
 * prefix; lines that are no frames, such as the error's message, stay.
 */
#include "platform/core/QLog/ExceptionUtil.h"
#include <algorithm>
#include <array>

namespace Tallow::QLog::ExceptionUtil {
namespace {

bool IsMachinery(std::string_view line) {
    constexpr auto machinery = std::to_array<std::string_view>(
        {"std::", "Tallow::Exception::Exception(", "Tallow::TaskFrame::", "Tallow::Detail::",
         "Tallow::WaitList::", "Tallow::RunPosted", "Tallow::QLog::"});
    // A blank line finds no such character; the bound then empties it instead of cutting past its
    // end.
    line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
    if (!line.starts_with("at ")) return false;
    line.remove_prefix(line.starts_with("at void ") ? 8 : 3);
    return std::any_of(machinery.begin(), machinery.end(),
                       [&](std::string_view name) { return line.starts_with(name); });
}

} // namespace

std::string CleanStackTrace(std::string_view text) {
    std::string cleaned;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n') + 1);
        // Without a final newline, find gives npos, and npos + 1 is 0: the empty line stands for
        // the whole rest. Without this the loop would never end.
        if (line.empty()) line = text;
        if (!IsMachinery(line)) cleaned += line;
        text.remove_prefix(line.size());
    }
    return cleaned;
}

} // namespace Tallow::QLog::ExceptionUtil
