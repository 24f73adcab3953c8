/*
 * Makes a sprite from the bytes of a PNG or JPEG file. The size is first read from the file's head
 * without unpacking anything, so unknown kinds and pictures that are too large are refused before
 * SDL_image decodes them. The decoded pixels become a texture, which the sprite covers whole.
 */
#include "platform/graphics/textures/ForeignPicture.h"

#include "platform/core/Exception.h"
#include "platform/graphics/textures/Texture.h"

#include <SDL_image.h>

namespace Tallow {
namespace {

/// A number with its highest byte first; what lies beyond the end reads as 0.
std::uint32_t NumberAt(std::string_view bytes, size_t place, size_t length) {
    std::uint32_t number = 0;
    for (size_t i = place; i < place + length; ++i)
        number = number << 8 | (i < bytes.size() ? std::uint8_t(bytes[i]) : 0);
    return number;
}

glm::uvec2 SizeOfJpeg(std::string_view bytes) {
    // Segments begin after the two opening bytes. The stored length counts its own two bytes but
    // not the two of the marker: a segment at 2 with length 16 leads to 20. Past the end NumberAt
    // gives 0, which ends the loop.
    for (size_t at = 2; NumberAt(bytes, at, 1) == 0xff; at += 2 + NumberAt(bytes, at + 2, 2)) {
        const std::uint32_t marker = NumberAt(bytes, at + 1, 1);
        // Height is stored before width, after the marker, the length and one byte of precision.
        if (marker >= 0xc0 && marker <= 0xc2) return {NumberAt(bytes, at + 7, 2), NumberAt(bytes, at + 5, 2)};
        const bool isTable = marker == 0xc4 || marker == 0xdb || marker == 0xdd;
        const bool isNote = (marker >= 0xe0 && marker <= 0xef) || marker == 0xfe;
        if (!isTable && !isNote) break;
    }
    return {};
}

/// What the head of the file says; nothing for other kinds.
glm::uvec2 DeclaredSize(std::string_view bytes) {
    if (bytes.starts_with("\xff\xd8")) return SizeOfJpeg(bytes);
    // Eight bytes of signature and four of length precede IHDR; width and height follow it.
    if (bytes.starts_with("\x89PNG") && bytes.find("IHDR") == 12)
        return {NumberAt(bytes, 16, 4), NumberAt(bytes, 20, 4)};
    return {};
}

Picture Unpack(std::string_view bytes) {
    using Owned = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    // The true hands the stream to SDL_image, which closes it even on failure.
    const Owned read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), true), SDL_FreeSurface);
    const Owned rgba(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                     SDL_FreeSurface);
    if (!rgba) throw Exception(std::string("Can't read picture: ") + SDL_GetError());
    Picture picture({rgba->w, rgba->h});
    std::copy_n(static_cast<const Color32*>(rgba->pixels), picture.pixels.size(), picture.pixels.begin());
    return picture;
}

} // namespace

std::shared_ptr<const Sprite> DecodeSprite(std::string_view bytes, int mostPixels) {
    const glm::uvec2 size = DeclaredSize(bytes);
    if (size.x == 0 || size.y == 0) throw Exception("Neither a PNG nor a JPEG picture");
    // Compared as unsigned, so a huge declared size can't turn negative and pass.
    if (std::max(size.x, size.y) > unsigned(mostPixels)) throw Exception("The picture is too large");

    auto sprite = std::make_shared<Sprite>();
    sprite->texture = std::make_shared<Texture>(Unpack(bytes));
    sprite->rect = Rect::Between({0, 0}, sprite->texture->Size());
    sprite->AppendSimple(sprite->mesh.vertices, sprite->Bounds());
    sprite->mesh.triangles = {0, 1, 2, 0, 2, 3};
    return sprite;
}

} // namespace Tallow
