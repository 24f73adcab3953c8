#include "platform/graphics/textures/TexturePixels.h"
#include <GLES3/gl3.h>

namespace Tallow::TexturePixels {
namespace {

// Atlas pages leave little room between sprites: smaller copies than a quarter would mix neighbours.
constexpr int SmallerCopies = 2;

/// Premultiplied, the bottom row first. In place: a page is many megabytes.
void PrepareForDrawing(Picture& picture) {
    const int width = picture.size.x, height = picture.size.y;
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(&picture.At(0, y), &picture.At(0, y) + width, &picture.At(0, height - 1 - y));
    for (Color32& p : picture.pixels) {
        auto times = [&](uint8_t c) { return uint8_t((c * p.a + 127) / 255); };
        if (p.a != 255) p = {times(p.r), times(p.g), times(p.b), p.a};
    }
}

/// Each pixel the mean of four. Done here because a driver without a graphics card first compiles a program
/// for it.
Picture Halved(const Picture& picture) {
    Picture half(glm::max(picture.size / 2, 1));
    const glm::ivec2 next = glm::min(picture.size - 1, 1);
    for (int y = 0; y < half.size.y; ++y)
        for (int x = 0; x < half.size.x; ++x) {
            const Color32 *low = &picture.At(2 * x, 2 * y), *high = &picture.At(2 * x, 2 * y + next.y);
            auto mean = [&](uint8_t Color32::* part) {
                return uint8_t((low[0].*part + low[next.x].*part + high[0].*part + high[next.x].*part + 2) /
                               4);
            };
            half.At(x, y) = {mean(&Color32::r), mean(&Color32::g), mean(&Color32::b), mean(&Color32::a)};
        }
    return half;
}

/// Four bits a channel. Each pixel rounds at a threshold of its own, so that fades show no steps.
std::vector<uint16_t> Dithered(const Picture& picture) {
    std::vector<uint16_t> pixels;
    pixels.reserve(picture.pixels.size());
    for (int y = 0; y < picture.size.y; ++y)
        for (int x = 0; x < picture.size.x; ++x) {
            const unsigned threshold =
                ((x * 49472u + y * 37345u) & 0xffff) * 17 >> 16; // even, and without a pattern
            auto part = [&](uint8_t value) { return (value + threshold) / 17; };
            const Color32& p = picture.At(x, y);
            pixels.push_back(uint16_t(part(p.r) << 12 | part(p.g) << 8 | part(p.b) << 4 | part(p.a)));
        }
    return pixels;
}

} // namespace

int CopiesOf(glm::ivec2 size) {
    return std::min(SmallerCopies, int(std::log2(std::max({size.x, size.y, 1}))));
}

std::vector<Level> Prepare(Picture picture, int copies, bool isCoarse) {
    PrepareForDrawing(picture);
    std::vector<Level> levels;
    for (int copy = 0; copy <= copies; ++copy) {
        Picture smaller = copy < copies ? Halved(picture) : Picture();
        Level& level = levels.emplace_back(Level{.Size = picture.size});
        if (isCoarse)
            level.Coarse = Dithered(picture);
        else
            level.Full = std::move(picture);
        picture = std::move(smaller);
    }
    return levels;
}

void Upload(const Level& level, int copy, int firstRow, int rows) {
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1); // rows of any length
    const size_t first = size_t(firstRow) * level.Size.x;
    const bool isCoarse = !level.Coarse.empty();
    glTexSubImage2D(GL_TEXTURE_2D, copy, 0, firstRow, level.Size.x, rows, GL_RGBA,
                    isCoarse ? GL_UNSIGNED_SHORT_4_4_4_4 : GL_UNSIGNED_BYTE,
                    isCoarse ? static_cast<const void*>(&level.Coarse[first]) : &level.Full.pixels[first]);
}

} // namespace Tallow::TexturePixels
