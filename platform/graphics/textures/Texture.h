#pragma once
#include "platform/graphics/GlName.h"
#include "platform/graphics/textures/Picture.h"
#include <memory>
#include <string>
#include <string_view>

namespace Tallow {

/// A picture for shaders to read, with premultiplied alpha. Its pixels are loaded when it is first drawn;
/// without drawing that never happens.
class Texture {
public:
    explicit Texture(Picture picture) : _size(picture.size), _picture(std::move(picture)) {}
    virtual ~Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// The texture of an asset file such as "textures/noise.png", shared while anyone holds it. A missing
    /// file is an error. Whoever knows the size saves reading the file before it is drawn.
    static std::shared_ptr<Texture> Load(std::string_view name, glm::ivec2 size = {});
    /// One pixel of the colour.
    static const std::shared_ptr<Texture>& White();
    static const std::shared_ptr<Texture>& Black();
    static const std::shared_ptr<Texture>& Clear();

    const std::string& Name() const { return _name; }
    glm::ivec2 Size() const;
    int Width() const { return Size().x; }
    int Height() const { return Size().y; }

    /// The OpenGL name; loads the pixels if need be.
    virtual unsigned Id() const;

protected:
    explicit Texture(glm::ivec2 size) : _size(size) {}
    /// Makes its OpenGL texture, still empty, and binds it. Each smaller copy has half the size.
    void Create(unsigned format, int smallerCopies = 0) const;

    mutable GlName _id;
    mutable glm::ivec2 _size{};

private:
    std::string _name;
    std::filesystem::path _file;
    Picture _picture; // empty when the pixels come from the file
};

} // namespace Tallow
