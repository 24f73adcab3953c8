/*
 * Reads, writes and crops pictures in memory. SDL_image handles the files, and pixels in another
 * format are converted to RGBA32 on loading, so the rest of the code meets a single layout.
 * Failures of SDL become exceptions that name the file.
 */
#include "platform/graphics/textures/Picture.h"
#include "platform/core/Exception.h"
#include <SDL_image.h>
#include <memory>

namespace Tallow {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// The picture's own pixels as SDL sees them.
Surface SurfaceOf(const Picture& picture) {
    // Nothing is copied: the picture must outlive the surface, and freeing the surface leaves the
    // pixels alone.
    return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color32*>(picture.pixels.data()), picture.size.x,
                                               picture.size.y, 32, picture.size.x * 4,
                                               SDL_PIXELFORMAT_RGBA32),
            SDL_FreeSurface};
}

} // namespace

Picture Picture::Load(const std::filesystem::path& file) {
    static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); // here, since any thread may load
    (void)formats;
    Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    // A failed conversion leaves null here, which the check below reports like a failed load.
    if (loaded && loaded->format->format != SDL_PIXELFORMAT_RGBA32)
        loaded.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!loaded) throw Exception("Can't read picture " + file.string() + ": " + SDL_GetError());
    Picture picture(glm::ivec2(loaded->w, loaded->h));
    // Row by row, since SDL may pad its rows while a Picture has none.
    for (int y = 0; y < loaded->h; ++y)
        std::memcpy(&picture.At(0, y), static_cast<char*>(loaded->pixels) + size_t(y) * loaded->pitch,
                    size_t(loaded->w) * sizeof(Color32));
    return picture;
}

void Picture::Save(const std::filesystem::path& file) const {
    const Surface surface = SurfaceOf(*this);
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw Exception("Can't write picture " + file.string() + ": " + SDL_GetError());
}

Picture Picture::Part(glm::ivec2 corner, glm::ivec2 partSize) const {
    // From a 10 by 10 picture, corner (8, -2) and size (5, 5) give 2 by 3 pixels, from (8, 0) to
    // (10, 3). An area wholly outside gives an empty picture.
    const glm::ivec2 from = glm::clamp(corner, glm::ivec2(0), size),
                     to = glm::clamp(corner + partSize, from, size);
    Picture part(to - from);
    for (int y = 0; y < part.size.y; ++y)
        for (int x = 0; x < part.size.x; ++x) part.At(x, y) = At(from.x + x, from.y + y);
    return part;
}

} // namespace Tallow
