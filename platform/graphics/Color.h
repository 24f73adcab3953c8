#pragma once
#include "platform/core/Json.h"
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

namespace Tallow {

/// A colour with straight (not premultiplied) alpha; components run from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static const Color White, Black, Clear;

    /// Reads "#rgb", "#rrggbb", "#rrggbbaa" or the name of a colour in the theme, with its opacity behind it
    /// if need be: "ink 40%". Anything else is a `FormatError`.
    static Color Parse(std::string_view text);
    std::string ToString() const;

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    bool operator==(const Color&) const = default;
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

inline Color Lerp(const Color& a, const Color& b, float t) { return a * (1 - t) + b * t; }

/// Written as in `Color::Parse`.
template <>
struct JsonForm<Color> {
    static void Read(const JsonValue& json, Color& value) {
        std::string text;
        ReadJson(json, text);
        value = Color::Parse(text);
    }
    static JsonValue Write(const Color& value) { return WriteJson(value.ToString()); }
};

/// A colour in four bytes, as vertices carry it.
struct Color32 {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    Color32() = default;
    Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    Color32(const Color& c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    operator Color() const { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }
    bool operator==(const Color32&) const = default;

private:
    static uint8_t Byte(float f) { return static_cast<uint8_t>(std::clamp(f, 0.f, 1.f) * 255 + 0.5f); }
};

} // namespace Tallow
