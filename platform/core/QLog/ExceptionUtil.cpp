#include "platform/core/QLog/ExceptionUtil.h"
#include <algorithm>
#include <array>
#include <cxxabi.h>
#include <memory>
#include <typeinfo>

namespace Tallow::QLog::ExceptionUtil {
namespace {

std::string TypeName(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : type.name();
}

bool IsMachinery(std::string_view line) {
    constexpr std::array<std::string_view, 2> machinery{"coroutine_handle", "std::__invoke"};
    line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
    return line.starts_with("at ") &&
           std::any_of(machinery.begin(), machinery.end(),
                       [&](std::string_view name) { return line.find(name) != line.npos; });
}

} // namespace

std::string FullText(const std::exception_ptr& exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& error) {
        return TypeName(typeid(error)) + ": " + error.what();
    } catch (...) {
        return TypeName(*abi::__cxa_current_exception_type());
    }
}

std::string CleanStackTrace(std::string_view text) {
    std::string cleaned;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n') + 1);
        if (line.empty()) line = text;
        if (!IsMachinery(line)) cleaned += line;
        text.remove_prefix(line.size());
    }
    return cleaned;
}

} // namespace Tallow::QLog::ExceptionUtil
