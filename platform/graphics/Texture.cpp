#include "platform/graphics/Texture.h"
#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include <GLES3/gl3.h>

namespace Tallow {
namespace {

// Atlas pages leave little room between sprites: smaller copies than a quarter would mix neighbours.
constexpr int SmallerCopies = 2;

// Premultiplied, the bottom row first.
std::vector<Color32> ForDrawing(const Picture& picture) {
    std::vector<Color32> pixels;
    pixels.reserve(picture.pixels.size());
    for (int y = picture.size.y - 1; y >= 0; --y)
        for (int x = 0; x < picture.size.x; ++x) {
            const Color32& p = picture.At(x, y);
            auto times = [&](uint8_t c) { return uint8_t((c * p.a + 127) / 255); };
            pixels.emplace_back(times(p.r), times(p.g), times(p.b), p.a);
        }
    return pixels;
}

std::shared_ptr<Texture> OnePixel(Color32 color) {
    return std::make_shared<Texture>(Picture(glm::ivec2(1), color));
}

} // namespace

std::shared_ptr<Texture> Texture::Load(std::string_view name, glm::ivec2 size) {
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
    if (_size.x == 0 && !_file.empty()) _size = Picture::Load(_file).size;
    return _size;
}

void Texture::Create(unsigned format, int smallerCopies) const {
    unsigned id = 0;
    glGenTextures(1, &id);
    _id = GlName(id, [](unsigned name) { glDeleteTextures(1, &name); });
    glBindTexture(GL_TEXTURE_2D, id);
    glTexStorage2D(GL_TEXTURE_2D, 1 + smallerCopies, format, _size.x, _size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    smallerCopies > 0 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
}

unsigned Texture::Id() const {
    if (_id || !Window::IsDrawing()) return _id;
    const std::optional<Picture> loaded = _file.empty() ? std::nullopt : std::optional(Picture::Load(_file));
    const std::vector<Color32> pixels = ForDrawing(loaded ? *loaded : _picture);
    if (loaded) _size = loaded->size;
    Create(GL_RGBA8, std::min(SmallerCopies, int(std::log2(std::max(_size.x, _size.y)))));
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glGenerateMipmap(GL_TEXTURE_2D);
    return _id;
}

} // namespace Tallow
