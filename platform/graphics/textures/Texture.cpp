/*
 * Makes textures from an asset file or from a picture in memory, and puts off the OpenGL work
 * until a name is asked for. Load notes only the path and the size, and Size reads the file if it
 * must. Id reads the pixels, makes the storage through Create and uploads the levels that
 * TexturePixels has prepared. What is filled in late is mutable, so const calls can do this.
 */
#include "platform/graphics/textures/Texture.h"
#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include "platform/graphics/textures/TexturePixels.h"
#include <GLES3/gl3.h>

namespace Tallow {
namespace {

std::shared_ptr<Texture> OnePixel(Color32 color) {
    return std::make_shared<Texture>(Picture(glm::ivec2(1), color));
}

} // namespace

std::shared_ptr<Texture> Texture::Load(std::string_view name, glm::ivec2 size) {
    // Never destroyed, so no destructor runs at exit. The size counts only when the function below
    // runs.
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
                    smallerCopies > 0 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

unsigned Texture::Id() const {
    // While nothing is drawing the empty name goes out, and a later call tries again.
    if (_id || !Window::IsDrawing()) return _id;
    Picture picture = _file.empty() ? _picture : Picture::Load(_file);
    // Create takes the size of the storage from here, so the picture's own must first replace the
    // one given to Load.
    _size = picture.size;
    const int copies = TexturePixels::CopiesOf(_size);
    Create(GL_RGBA8, copies);
    const auto levels = TexturePixels::Prepare(std::move(picture), copies);
    for (int copy = 0; copy <= copies; ++copy)
        TexturePixels::Upload(levels[copy], copy, 0, levels[copy].Size.y);
    return _id;
}

} // namespace Tallow
