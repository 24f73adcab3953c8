#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Tallow {

/// A value that takes a place in a text: a whole number, a fraction or a text.
class FormatArgument {
public:
    template <std::integral T>
    FormatArgument(T value)
        : _kind(std::is_same_v<T, bool> ? Kind::Bool : Kind::Whole), _whole(std::int64_t(value)) {}
    FormatArgument(float value);
    FormatArgument(double value) : _kind(Kind::Fraction), _fraction(value) {}
    FormatArgument(const char* value) : _text(value) {}
    FormatArgument(std::string_view value) : _text(value) {}
    FormatArgument(const std::string& value) : _text(value) {}

    std::string Print(std::string_view form) const;

private:
    enum class Kind { Text, Whole, Fraction, Bool };
    Kind _kind = Kind::Text;
    std::int64_t _whole = 0;
    double _fraction = 0;
    std::string_view _text;
};

/// Puts arguments into the places of a text that comes from data: {0}, {0:00}, {0:D2}, {0:N0}, {0:0.00},
/// {0:G}, {0:0,0}, {0:###.00}; "{{" and "}}" stand for braces. Always a decimal point, whatever the device's
/// language; halves are rounded away from zero. A place without an argument is a `FormatError`.
std::string FormatList(std::string_view pattern, std::initializer_list<FormatArgument> arguments);
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatList(pattern, {FormatArgument(arguments)...});
}

/// The shortest text that reads back as the same number.
std::string ToText(double value);
std::string ToText(float value);

std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);
/// Lower case of Latin, Greek and Cyrillic letters in UTF-8; all else stays.
std::string ToLower(std::string_view text);

/// Whole numbers with blanks around and a sign; anything else is a `FormatError`, too large an
/// `OverflowError`.
int ParseInt(std::string_view text);
std::int64_t ParseInt64(std::string_view text);
/// A decimal point in every language. Anything but a number is a `FormatError`.
double ParseNumber(std::string_view text);

} // namespace Tallow
