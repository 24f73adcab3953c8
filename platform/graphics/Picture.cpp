/*
 * Image files are read and written through SDL_image, with pixels in memory as four bytes each:
 * red, green, blue, alpha. A Surface owns each SDL surface, so it is freed on every way out, also
 * when an exception is thrown.
 */
#include "platform/graphics/Picture.h"
#include "platform/core/Exception.h"
#include <SDL_image.h>
#include <cstring>
#include <memory>

namespace Tallow {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

} // namespace

Picture Picture::Load(const std::filesystem::path& file) {
    const Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    const Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0)
                                 : nullptr,
                          SDL_FreeSurface);
    if (!surface) throw Exception("Can't read picture " + file.string() + ": " + SDL_GetError());
    Picture picture(glm::ivec2(surface->w, surface->h));
    // Copied row by row because SDL may pad its rows: `pitch` can be more than width times 4.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(static_cast<void*>(&picture.At(0, y)),
                    static_cast<const char*>(surface->pixels) + size_t(y) * surface->pitch,
                    size_t(surface->w) * 4);
    return picture;
}

void Picture::Save(const std::filesystem::path& file) const {
    // The surface borrows the pixels without copying or freeing them, and saving only reads them,
    // hence the const_cast.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color32*>(pixels.data()), size.x,
                                                             size.y, 32, size.x * 4, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw Exception("Can't write picture " + file.string() + ": " + SDL_GetError());
}

} // namespace Tallow
