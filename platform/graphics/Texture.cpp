/*
 * Turns pictures into GL textures when they are first needed for drawing. Loading by name only
 * notes the file and the size that was given; `Id` reads the pixels once a window is drawing,
 * prepares them and uploads them with up to two halved copies. `Size` may be asked before that and
 * reads the file only when no size is known. Both write to `_size`, and `Create` needs it settled.
 */
#include "platform/graphics/Texture.h"
#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include <GLES3/gl3.h>

namespace Tallow {
namespace {

// Atlas pages leave little room between sprites: smaller copies than a quarter would mix neighbours.
constexpr int SmallerCopies = 2;

/// Premultiplied, the bottom row first. In place: a page is many megabytes.
void PrepareForDrawing(Picture& picture) {
    const int width = picture.size.x, height = picture.size.y;
    // Rows change places from the outside in; of five, 0 and 1 go with 4 and 3, and the middle one
    // stays.
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(&picture.At(0, y), &picture.At(0, y) + width, &picture.At(0, height - 1 - y));
    for (Color32& p : picture.pixels) {
        // Adding 127 rounds to the nearest: 200 at alpha 2 gives 527 / 255 = 2, where plain
        // division of 400 would give 1.
        auto times = [&](uint8_t c) { return uint8_t((c * p.a + 127) / 255); };
        if (p.a != 255) p = {times(p.r), times(p.g), times(p.b), p.a};
    }
}

/// Each pixel the mean of four. Done here because a driver without a graphics card first compiles a program
/// for it.
Picture Halved(const Picture& picture) {
    // A side of one pixel stays at one, as GL counts its levels. An odd side loses its last pixel:
    // 5 becomes 2, from pixels 0 to 3.
    Picture half(glm::max(picture.size / 2, 1));
    // 0 along a side of one pixel, which then counts as its own neighbour, so nothing is read
    // beyond the edge.
    const glm::ivec2 next = glm::min(picture.size - 1, 1);
    for (int y = 0; y < half.size.y; ++y)
        for (int x = 0; x < half.size.x; ++x) {
            const Color32 *low = &picture.At(2 * x, 2 * y), *high = &picture.At(2 * x, 2 * y + next.y);
            auto mean = [&](uint8_t Color32::*part) {
                return uint8_t((low[0].*part + low[next.x].*part + high[0].*part + high[next.x].*part + 2) /
                               4);
            };
            half.At(x, y) = {mean(&Color32::r), mean(&Color32::g), mean(&Color32::b), mean(&Color32::a)};
        }
    return half;
}

std::shared_ptr<Texture> OnePixel(Color32 color) {
    return std::make_shared<Texture>(Picture(glm::ivec2(1), color));
}

} // namespace

std::shared_ptr<Texture> Texture::Load(std::string_view name, glm::ivec2 size) {
    // Never destroyed, so the order in which statics end can't take it away from late callers.
    static AssetCache<Texture>& cache = *new AssetCache<Texture>;
    return cache.Get(name, [&] {
        auto texture = std::make_shared<Texture>(Picture());
        texture->_name = name;
        texture->_file = Files::Asset(name);
        texture->_size = size;
        return texture;
    });
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto& texture = *new auto(OnePixel(Color::White));
    return texture;
}
const std::shared_ptr<Texture>& Texture::Black() {
    static const auto& texture = *new auto(OnePixel(Color::Black));
    return texture;
}
const std::shared_ptr<Texture>& Texture::Clear() {
    static const auto& texture = *new auto(OnePixel(Color::Clear));
    return texture;
}

glm::ivec2 Texture::Size() const {
    // A width of 0 means that the size isn't known yet. The whole picture is read for it and its
    // pixels are dropped, so `Id` reads it again.
    if (_size.x == 0 && !_file.empty()) _size = Picture::Load(_file).size;
    return _size;
}

void Texture::Create(unsigned format, int smallerCopies) const {
    unsigned id = 0;
    glGenTextures(1, &id);
    _id = GlName(id, [](unsigned name) { glDeleteTextures(1, &name); });
    // Stays bound afterwards: the uploads in `Id` go to this texture.
    glBindTexture(GL_TEXTURE_2D, id);
    // This storage can't change its size, format or number of levels later.
    glTexStorage2D(GL_TEXTURE_2D, 1 + smallerCopies, format, _size.x, _size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    smallerCopies > 0 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

unsigned Texture::Id() const {
    // Without a drawing window nothing is read or made, and a later call tries again.
    if (_id || !Window::IsDrawing()) return _id;
    // A copy, since the preparation works in place: doing it twice to `_picture` would darken and
    // flip it again.
    Picture picture = _file.empty() ? _picture : Picture::Load(_file);
    PrepareForDrawing(picture);
    _size = picture.size;
    // No more levels than the picture can be halved: one pixel has none, 2x2 has one, and from 4
    // pixels on the limit of two holds.
    const int copies = _isBackdrop ? 0 : std::min(SmallerCopies, int(std::log2(std::max(_size.x, _size.y))));
    Create(GL_RGBA8, copies);
    for (int level = 0; level <= copies; ++level) {
        // Each level comes from the one before: 100x60, 50x30, 25x15.
        if (level > 0) picture = Halved(picture);
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, picture.size.x, picture.size.y, GL_RGBA, GL_UNSIGNED_BYTE,
                        picture.pixels.data());
    }
    return _id;
}

} // namespace Tallow
