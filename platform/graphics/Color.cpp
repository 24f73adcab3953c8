/*
 * Reads colours from text and writes them back. `Parse` takes off an opacity first, then looks in
 * the theme, and reads hex digits only behind a `#`; what fits none of these throws. `ToString`
 * writes eight digits, which `Parse` reads again.
 */
#include "platform/graphics/Color.h"
#include "platform/core/Exception.h"
#include "platform/graphics/Theme.h"
#include <charconv>

namespace Tallow {

Color Color::Parse(std::string_view text) {
    const size_t blank = text.find(' ');
    if (blank != text.npos && text.ends_with('%')) {
        // "ink 40%" gives "40" here and parses "ink" by itself; the opacity multiplies the alpha
        // that colour already has.
        const std::string_view opacity = text.substr(blank + 1, text.size() - blank - 2);
        const Color color = Parse(text.substr(0, blank));
        return color.WithAlpha(color.a * float(ParseNumber(opacity)) / 100);
    }
    if (!text.starts_with('#'))
        if (const Color* named = Theme::FindColor(text)) return *named;
    const std::string_view digits = text.starts_with('#') ? text.substr(1) : std::string_view();
    uint32_t bits = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
    // The number has to reach the end of the text, which turns down "#12x".
    if (!digits.empty() && error == std::errc() && end == digits.data() + digits.size()) {
        auto byte = [bits](int shift) { return uint8_t(bits >> shift); };
        // Times 17 doubles a hex digit: a is 10, and 170 is aa.
        auto digit = [bits](int shift) { return uint8_t((bits >> shift & 15) * 17); };
        if (digits.size() == 3) return Color32(digit(8), digit(4), digit(0));
        if (digits.size() == 6) return Color32(byte(16), byte(8), byte(0));
        if (digits.size() == 8) return Color32(byte(24), byte(16), byte(8), byte(0));
    }
    throw JsonError("'" + std::string(text) +
                    "' is no colour; write #rgb, #rrggbb, #rrggbbaa or one of the theme");
}

std::string Color::ToString() const {
    const Color32 bytes = *this;
    std::string text = "#";
    for (uint8_t byte : {bytes.r, bytes.g, bytes.b, bytes.a})
        for (int digit : {byte >> 4, byte & 15}) text += "0123456789abcdef"[digit];
    return text;
}

} // namespace Tallow
