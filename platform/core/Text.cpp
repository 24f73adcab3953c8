/*
 * Prints numbers, fills patterns, splits and changes texts and reads numbers back, without regard
 * to the device's language, since std::to_chars and std::from_chars know no locale. FormatList
 * walks a pattern and hands the form of a place to FormatArgument::Print, which chooses by the
 * kind of the value. With a form, a number goes to PrintNumber, which turns the form into a
 * CustomForm, gets rounded digits from Fixed and then edits them as text. The parsers trim first
 * and accept a text only as a whole; FormatList uses ParseInt too, for the number of a place.
 */
#include "platform/core/Text.h"

#include "platform/core/Exception.h"

#include <charconv>
#include <cmath>

namespace Tallow {
namespace {

// Works leftwards from the point, or from the end without one: 1234567.5 gets a comma at 4, then
// at 1, and becomes 1,234,567.5. It stops at three digits or fewer, so no comma comes first. The
// digits must have no sign yet.
void GroupThousands(std::string& digits) {
    size_t end = digits.find('.');
    if (end == std::string::npos) end = digits.size();
    for (size_t i = end; i > 3;) digits.insert(i -= 3, ",");
}

/// Halves away from zero, as decimal digits show them: 2.675 has a half at its third place.
std::string Fixed(double value, int decimals) {
    // 1.005 times 100 falls a hair below 100.5. Rounding to six places first restores 100.5, the
    // outer round makes it 101, and the result is 1.01 instead of 1.00.
    double scaled = value * std::pow(10.0, decimals);
    double rounded = std::round(std::round(scaled * 1e6) / 1e6);
    char buffer[400];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, rounded / std::pow(10.0, decimals),
                             std::chars_format::fixed, decimals);
    return {buffer, end.ptr};
}

// The least number of whole digits, the decimals that stay, and those that go when they are
// trailing zeros. The letter forms D, N and F are turned into the same counts.
struct CustomForm {
    int wholeDigits = 0, decimals = 0, optionalDecimals = 0;
    bool grouped = false;
};

/// Reads forms made of 0 # , and a point.
CustomForm ReadCustomForm(std::string_view form) {
    CustomForm result;
    bool fraction = false;
    for (char c : form) {
        // "0,0" gives two whole digits and grouping, "###.00" no whole digits and two decimals. A
        // # before the point adds nothing, because fraction is still false and counts as 0.
        if (c == '.')
            fraction = true;
        else if (c == ',')
            result.grouped = true;
        else if (c == '0')
            ++(fraction ? result.decimals : result.wholeDigits);
        else if (c == '#')
            result.optionalDecimals += fraction;
        else
            throw FormatError("Unknown number form '" + std::string(form) + "'");
    }
    return result;
}

// A form that starts with a letter is a standard one, anything else is read as a custom form.
std::string PrintNumber(double value, std::string_view form) {
    bool standard = !form.empty() && std::isalpha(static_cast<unsigned char>(form[0]));
    CustomForm parts;
    if (standard) {
        // -1 stands for a letter without a number: N and F then take two decimals and D one digit,
        // while N0 really means none.
        int digits = form.size() > 1 ? ParseInt(form.substr(1)) : -1;
        switch (form[0]) {
        case 'D':
        case 'd': parts.wholeDigits = std::max(digits, 1); break;
        case 'N':
        case 'n': parts = {1, digits < 0 ? 2 : digits, 0, true}; break;
        case 'F':
        case 'f': parts = {1, digits < 0 ? 2 : digits, 0, false}; break;
        case 'G':
        case 'g': return ToText(value);
        default: throw FormatError("Unknown number form '" + std::string(form) + "'");
        }
    } else {
        parts = ReadCustomForm(form);
    }

    // The sign is left out until the end, so that padding and grouping see digits alone.
    std::string digits = Fixed(std::abs(value), parts.decimals + parts.optionalDecimals);
    // 2.5 under "0.0##" starts as 2.500 and loses at most two zeros, which leaves 2.5. Under
    // "0.##", 3.00 shrinks to "3." and the next line takes the point.
    for (int i = 0; i < parts.optionalDecimals && digits.back() == '0'; ++i) digits.pop_back();
    if (digits.back() == '.') digits.pop_back();
    size_t whole = std::min(digits.find('.'), digits.size());
    // Without a required whole digit a lone zero goes: 0.5 under "###.00" is .50, and 0 under "#"
    // is an empty text.
    if (parts.wholeDigits == 0 && digits.starts_with("0") && whole == 1) digits.erase(0, 1), whole = 0;
    // Padding comes before grouping, so its zeros are grouped as well: 5 under "0,000" becomes
    // 0005, then 0,005.
    if (int(whole) < parts.wholeDigits) digits.insert(0, size_t(parts.wholeDigits) - whole, '0');
    if (parts.grouped) GroupThousands(digits);
    // Judged by the printed digits, not by the value: -0.001 under "0.00" is 0.00, without a
    // minus.
    bool isZero = digits.find_first_of("123456789") == std::string::npos;
    return value < 0 && !isZero ? "-" + digits : digits;
}

template <class Number>
std::string Shortest(Number value) {
    if (std::isnan(value)) return "NaN";
    char buffer[64];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value);
    return {buffer, end.ptr};
}

} // namespace

// Goes through text because widening 0.1f directly would give 0.10000000149011612 as a double; its
// shortest text reads back as 0.1.
FormatArgument::FormatArgument(float value) : _kind(Kind::Fraction), _fraction(ParseNumber(ToText(value))) {}

// Texts and bools ignore the form. A text is held as a view, so its source must live until this
// call.
std::string FormatArgument::Print(std::string_view form) const {
    switch (_kind) {
    case Kind::Text: return std::string(_text);
    case Kind::Bool: return _whole ? "True" : "False";
    case Kind::Whole:
        // Without a form, or with G, the integer itself is printed and keeps all its 64 bits;
        // other forms take it through a double.
        return form.empty() || form == "G" ? std::to_string(_whole) : PrintNumber(double(_whole), form);
    case Kind::Fraction: return form.empty() ? ToText(_fraction) : PrintNumber(_fraction, form);
    }
    return {};
}

std::string FormatList(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    std::string result;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        // Doubled braces are looked for before places, so "{{0}}" prints {0} and needs no
        // argument.
        if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
            result += c;
            ++i;
        } else if (c == '{') {
            size_t end = pattern.find('}', i);
            if (end == std::string_view::npos)
                throw FormatError("A place has no end: " + std::string(pattern));
            std::string_view place = pattern.substr(i + 1, end - i - 1);
            size_t colon = std::min(place.find(':'), place.size());
            // A negative number turns into a huge size_t, so the one comparison below catches it
            // too. An empty place fails in ParseInt.
            size_t index = size_t(ParseInt(place.substr(0, colon)));
            if (index >= arguments.size())
                throw FormatError("No argument for a place: " + std::string(pattern));
            result += arguments.begin()[index].Print(colon < place.size() ? place.substr(colon + 1) : "");
            i = end;
        } else if (c == '}') {
            throw FormatError("A brace closes nothing: " + std::string(pattern));
        } else {
            result += c;
        }
    }
    return result;
}

std::string ToText(double value) { return Shortest(value); }
std::string ToText(float value) { return Shortest(value); }

// Gives one part more than there are separators: "a,,b" has an empty part in the middle, and an
// empty text gives one empty part.
std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (;;) {
        size_t end = text.find(separator);
        parts.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not texts, since a later part may equal the first.
        if (&part != &parts.front()) result += separator;
        result += part;
    }
    return result;
}

// The result is a view into the given text and lives no longer than that.
std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\f\v";
    size_t start = text.find_first_not_of(blanks);
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
    // An empty text would be found at the start again and again without using anything up, and the
    // loop would not end.
    if (what.empty()) throw ArgumentError("what");
    std::string result;
    for (;;) {
        size_t found = text.find(what);
        result += text.substr(0, found);
        if (found == std::string_view::npos) return result;
        result += with;
        // Goes on behind the match and never looks at what was put in: "aaa" with "aa" replaced by
        // "a" gives "aa".
        text.remove_prefix(found + what.size());
    }
}

std::string ToLower(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        auto lead = static_cast<unsigned char>(text[i]);
        if (lead < 0xC0 || lead >= 0xE0 || i + 1 == text.size()) { // not the first of two bytes
            result += lead >= 'A' && lead <= 'Z' ? char(lead + 0x20) : text[i];
            continue;
        }
        // Joins the five low bits of the first byte with the six of the second: C3 89 is 0xC9,
        // which becomes 0xE9 and is written as C3 A9.
        unsigned letter = (lead & 0x1Fu) << 6 | (static_cast<unsigned char>(text[++i]) & 0x3Fu);
        // 0xD7 is the multiplication sign, which stands among the capitals but has no lower case.
        bool isAccented = letter >= 0xC0 && letter <= 0xDE && letter != 0xD7;
        bool isGreek = letter >= 0x391 && letter <= 0x3A9;
        bool isPaired = letter >= 0x100 && letter <= 0x137 && letter % 2 == 0; // upper, lower, upper, ...
        if (isAccented || isGreek || (letter >= 0x410 && letter <= 0x42F))
            letter += 0x20;
        else if (letter >= 0x400 && letter <= 0x40F)
            letter += 0x50;
        else if (isPaired)
            letter += 1;
        // No shift above leads past 0x7FF, so two bytes are enough again and the text keeps its
        // length.
        result += char(0xC0 | letter >> 6);
        result += char(0x80 | (letter & 0x3F));
    }
    return result;
}

std::int64_t ParseInt64(std::string_view text) {
    std::string_view digits = Trim(text);
    // std::from_chars takes a minus but no plus, so the plus is removed here. In "+-5" it stays,
    // and the text is refused.
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    std::int64_t value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error == std::errc::result_out_of_range)
        throw OverflowError("Too large: '" + std::string(text) + "'");
    // The end must have been reached, or "12a" would pass as 12.
    if (error != std::errc() || end != digits.data() + digits.size())
        throw FormatError("Not a whole number: '" + std::string(text) + "'");
    return value;
}

int ParseInt(std::string_view text) {
    std::int64_t value = ParseInt64(text);
    // A value that int can't hold changes in the conversion, and the comparison shows it.
    if (value != int(value)) throw OverflowError("Too large: '" + std::string(text) + "'");
    return int(value);
}

double ParseNumber(std::string_view text) {
    std::string_view digits = Trim(text);
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    double value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    // Unlike in ParseInt64, a number out of range, such as 1e999, is a FormatError here.
    if (error != std::errc() || end != digits.data() + digits.size())
        throw FormatError("Not a number: '" + std::string(text) + "'");
    return value;
}

} // namespace Tallow
