#pragma once
#include "platform/graphics/Color.h"
#include <filesystem>
#include <glm/vec2.hpp>
#include <vector>

namespace Tallow {

/// Pixels in memory, the top row first, with straight alpha.
struct Picture {
    glm::ivec2 size{};
    std::vector<Color32> pixels;

    Picture() = default;
    explicit Picture(glm::ivec2 size, Color32 color = Color::Clear)
        : size(size), pixels(size_t(size.x) * size.y, color) {}

    /// Reads a PNG or JPEG file; throws an Exception when it can't.
    static Picture Load(const std::filesystem::path& file);
    /// Writes a PNG file; throws an Exception when it can't.
    void Save(const std::filesystem::path& file) const;

    /// So many pixels from a corner on, which counts from the upper left.
    Picture Part(glm::ivec2 corner, glm::ivec2 partSize) const;

    Color32& At(int x, int y) { return pixels[size_t(y) * size.x + x]; }
    const Color32& At(int x, int y) const { return pixels[size_t(y) * size.x + x]; }
};

} // namespace Tallow
