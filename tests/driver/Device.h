#pragma once
#include "framework/localization/LocalizationContainer.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

namespace Tallow {

/// The screen of a phone or tablet, in pixels.
struct ScreenShape {
    std::string_view Name;
    glm::ivec2 Size;
    glm::ivec4 Insets{0}; // left, top, right, bottom
};

namespace Screens {
inline constexpr ScreenShape Phone{"16:9", {1280, 720}};
inline constexpr ScreenShape Tablet{"4:3", {1280, 960}};
inline constexpr ScreenShape Notched{"21:9", {1680, 720}, {60, 0, 60, 28}};
inline constexpr ScreenShape All[] = {Phone, Tablet, Notched};
} // namespace Screens

/// What the game is played on. A change counts from the next start of the game.
struct Device {
    ScreenShape Screen = Screens::Phone;
    LocalizationLanguage Language = LocalizationLanguage::EN;
    /// As with `--offline`: the game knows of no server.
    bool StartsOffline = false;
    /// Few on a slow one. This counts at once.
    int FramesPerSecond = 60;
    /// Off: there is nothing to draw with, and `Driver::Look` sees black.
    bool CanDraw = false;
};

} // namespace Tallow
