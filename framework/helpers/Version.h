#pragma once
#include "platform/core/Exception.h"
#include "platform/core/Text.h"

namespace Tallow {

/// The two to four numbers of "2.10.0". Compared as lists, they tell which version is the later one.
inline std::vector<int> ParseVersion(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& part : Split(text, '.')) numbers.push_back(ParseInt(part));
    if (numbers.size() < 2 || numbers.size() > 4) throw FormatError("That is no version: " + text);
    return numbers;
}

/// Which build this is; empty when it doesn't tell.
std::string BuildNumber();

} // namespace Tallow
