/*
 * Works on pixels where vector drawing isn't enough: blurring, growing outlines, shifting colours,
 * and reading and writing files. The pixels belong to a Cairo surface and are reached both by
 * Cairo and directly through `_pixels`, so code that writes them directly marks the surface as
 * dirty before Cairo reads it again. They are premultiplied; the colour changes go through
 * ForEachColour, which hands out straight colours and packs the results again. Load and Save
 * convert in the same way at the files' side.
 */
#include "tools/art/Picture.h"

#include "tools/art/Relief.h"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <span>
#include <stdexcept>
#include <vector>

namespace Tallow::Art {

namespace {

struct Hsl {
    double h, s, l; // hue in degrees
};

Hsl ToHsl(const Colour& c) {
    double high = std::max({c.r, c.g, c.b}), low = std::min({c.r, c.g, c.b}), span = high - low;
    double l = (high + low) / 2;
    // Grey has no hue. It gets 0 here, which also avoids dividing by a span of nothing.
    if (span < 1e-6) return {0, 0, l};
    // Counts in sixths of the circle from the strongest part: orange (1, 0.5, 0) gives 0.5, so 30
    // degrees. A red that leans to blue comes out negative and is brought round below: (1, 0, 0.5)
    // gives -30, so 330.
    double h = high == c.r   ? (c.g - c.b) / span
               : high == c.g ? (c.b - c.r) / span + 2
                             : (c.r - c.g) / span + 4;
    return {h < 0 ? h * 60 + 360 : h * 60, span / (1 - std::abs(2 * l - 1)), l};
}

Colour ToColour(const Hsl& c, double alpha) {
    auto part = [&](double offset) {
        // Offsets 0, 8 and 4 stand for red, green and blue. For hue 120 with s = 1 and l = 0.5, k
        // is 4, 0 and 8, which gives 0, 1 and 0: pure green.
        double k = std::fmod(offset + c.h / 30 + 12, 12);
        return c.l - c.s * std::min(c.l, 1 - c.l) * std::max(-1.0, std::min({k - 3, 9 - k, 1.0}));
    };
    return {part(0), part(8), part(4), alpha};
}

// Rounds to the nearest step and clamps, so callers may overshoot: 0.5 gives 128, 1.2 gives 255.
std::uint32_t Byte(double part) { return std::uint32_t(std::clamp(part, 0.0, 1.0) * 255 + 0.5); }

// Opacity sits in the top byte, then red, green and blue: (1, 0.5, 0) at half opacity packs as
// 128, 128, 64, 0.
std::uint32_t Premultiplied(const Colour& c) {
    return Byte(c.a) << 24 | Byte(c.r * c.a) << 16 | Byte(c.g * c.a) << 8 | Byte(c.b * c.a);
}

/// Replaces each of `count` rows, `stride` bytes apart, by the average of the rows around it. Beyond the
/// first and the last row these go on.
void BlurRows(std::uint8_t* bytes, int stride, int count, int radius) {
    // The results overwrite the rows that the running sums still have to add and take away, so
    // those are read from a copy.
    const std::vector<std::uint8_t> copy(bytes, bytes + std::ptrdiff_t(stride) * count);
    auto row = [&](int y) { return copy.data() + std::ptrdiff_t(stride) * std::clamp(y, 0, count - 1); };
    // Divides by multiplying, in 65536ths. The extra 1 keeps full bytes full: for radius 1 the sum
    // 765 times 21846 gives 255 after the shift, while 21845 would give 254 and darken with every
    // pass.
    const unsigned share = 65536 / (2 * radius + 1) + 1;
    std::vector<unsigned> sums(stride, 0);
    for (int y = -radius; y <= radius; ++y)
        for (int i = 0; i < stride; ++i) sums[i] += row(y)[i];
    for (int y = 0; y < count; ++y) {
        const std::uint8_t *next = row(y + radius + 1), *last = row(y - radius);
        std::uint8_t* result = bytes + std::ptrdiff_t(stride) * y;
        for (int i = 0; i < stride; ++i) {
            result[i] = std::uint8_t(sums[i] * share >> 16);
            // Slides the window down a row: one row enters, one leaves. The cost per row doesn't
            // grow with the radius. A negative difference wraps around and still leaves the right
            // sum.
            sums[i] += next[i] - last[i];
        }
    }
}

} // namespace

// Starts out clear. `_surface` is declared before `_pixels`, which needs it. At four bytes a pixel
// Cairo adds no padding, which Row relies on. A plain copy of a Picture shares the surface, so
// painting on one shows in the other.
Picture::Picture(int width, int height)
    : _width(width), _height(height),
      _surface(Cairo::ImageSurface::create(Cairo::FORMAT_ARGB32, width, height)),
      _pixels(reinterpret_cast<std::uint32_t*>(_surface->get_data())) {}

Picture Picture::Load(const std::filesystem::path& file) {
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!loaded) throw std::runtime_error("can't read the picture " + file.string() + ": " + IMG_GetError());
    // Whatever the file's format, this gives the byte order that Cairo's surface has; only the
    // premultiplying is left to do.
    Surface straight(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
    Picture picture(straight->w, straight->h);
    SDL_PremultiplyAlpha(straight->w, straight->h, SDL_PIXELFORMAT_ARGB8888, straight->pixels,
                         straight->pitch, SDL_PIXELFORMAT_ARGB8888, picture.Row(0), picture._width * 4);
    picture._surface->mark_dirty();
    return picture;
}

void Picture::Set(int x, int y, const Colour& colour) { Row(y)[x] = Premultiplied(colour); }

// Packed in haste: cairo's own writer takes longer than the painting.
void Picture::Save(const std::filesystem::path& file) {
    std::vector<std::uint8_t> straight;
    straight.reserve(std::size_t(_width) * _height * 4);
    for (const std::uint32_t pixel : std::span(_pixels, std::size_t(_width) * _height)) {
        const std::uint32_t alpha = pixel >> 24;
        for (int shift : {16, 8, 0}) {
            // Undoes the premultiplying, rounded: 64 at an opacity of 128 gives (16320 + 64) / 128
            // = 128. Clear pixels are written as black, as there is nothing to divide by.
            const std::uint32_t colour = alpha ? ((pixel >> shift & 255) * 255 + alpha / 2) / alpha : 0;
            straight.push_back(std::uint8_t(std::min(255u, colour))); // Cairo rounds it a little above alpha
        }
        straight.push_back(std::uint8_t(alpha));
    }
    // The fast flag trades a larger file for less time. Rows follow each other without a gap,
    // hence the stride of 0 below.
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(_width),
                    .height = png_uint_32(_height),
                    .format = PNG_FORMAT_RGBA,
                    .flags = PNG_IMAGE_FLAG_FAST};
    if (!png_image_write_to_file(&image, file.c_str(), 0, straight.data(), 0, nullptr))
        throw std::runtime_error("can't write " + file.string() + ": " + image.message);
}

Cairo::RefPtr<Cairo::Context> Picture::Draw() {
    auto context = Cairo::Context::create(_surface);
    context->translate(Width() / 2.0, Height() / 2.0);
    return context;
}

void Picture::Lay(const Picture& other, double x, double y, Cairo::Operator how, double opacity) {
    auto context = Cairo::Context::create(_surface);
    context->set_operator(how);
    auto pattern = Cairo::SurfacePattern::create(other._surface);
    // Otherwise a moved picture would end at its edge, and the painter's rim would show along the
    // canvas border where a body touches it.
    pattern->set_extend(Cairo::EXTEND_PAD);
    context->translate(x, y);
    context->set_source(pattern);
    context->paint_with_alpha(opacity);
}

Picture Picture::Scaled(double share) const {
    // Rounded to whole pixels, so 101 at a share of 0.5 becomes 51. Both pictures are centred,
    // which splits the difference between the two sides.
    Picture result(int(std::lround(_width * share)), int(std::lround(_height * share)));
    auto context = result.Draw();
    context->scale(share, share);
    auto pattern = Cairo::SurfacePattern::create(_surface);
    pattern->set_filter(Cairo::FILTER_BEST);
    context->translate(-_width / 2.0, -_height / 2.0);
    context->set_source(pattern);
    context->paint();
    return result;
}

Picture Picture::Silhouette(const Colour& colour, double width) const {
    Picture result(Width(), Height());
    // Nothing to grow: the picture's own opacity serves as the mask, which spares the slow search
    // below.
    if (width <= 0) {
        auto context = Cairo::Context::create(result._surface);
        context->set_source_rgba(colour.r, colour.g, colour.b, colour.a);
        context->mask(_surface, 0, 0);
        return result;
    }
    int reach = int(std::ceil(width));
    // The mask of a disc with a soft rim: its largest product with the picture is the grown outline.
    std::vector<std::tuple<int, int, int>> disc;
    // For a width of 2 the point (1, 1) counts in full with 256, (2, 0) with 128 and (2, 1) with
    // 67, which smooths the rim.
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x)
            if (double part = std::clamp(width + 0.5 - std::hypot(x, y), 0.0, 1.0); part > 0)
                disc.emplace_back(x, y, int(part * 256));

    for (int y = 0; y < Height(); ++y)
        for (int x = 0; x < Width(); ++x) {
            int alpha = 0;
            // Looks at the whole disc for each pixel, so the time grows with the square of the
            // width. As unsigned numbers, negative places become huge, and one comparison checks
            // both ends.
            for (auto [dx, dy, part] : disc)
                if (unsigned(x + dx) < unsigned(Width()) && unsigned(y + dy) < unsigned(Height()))
                    alpha = std::max(alpha, int(Row(y + dy)[x + dx] >> 24) * part >> 8);
            result.Row(y)[x] = Premultiplied({colour.r, colour.g, colour.b, colour.a * alpha / 255});
        }
    result._surface->mark_dirty();
    return result;
}

void Picture::Blur(double radius) {
    // Each pass reaches half the radius: 4 gives boxes of 5 rows. A radius below 1 rounds to 0 and
    // changes nothing.
    int box = int(std::lround(radius / 2));
    if (box < 1) return;
    // Three box blurs come close to a soft one. Columns are blurred as rows of the picture laid on its side.
    for (int pass = 0; pass < 3; ++pass) BlurRows(_surface->get_data(), _width * 4, _height, box);
    Picture side = OnItsSide();
    for (int pass = 0; pass < 3; ++pass)
        BlurRows(side._surface->get_data(), side._width * 4, side._height, box);
    side._surface->mark_dirty();
    *this = side.OnItsSide();
}

/// Rows become columns.
Picture Picture::OnItsSide() const {
    // This mirrors along the diagonal instead of turning, so doing it twice gives the picture
    // back.
    Picture side(Height(), Width());
    for (int y = 0; y < Height(); ++y)
        for (int x = 0; x < Width(); ++x) side.Row(x)[y] = Row(y)[x];
    side._surface->mark_dirty();
    return side;
}

template <class Change>
void Picture::ForEachColour(Change change) {
    for (int y = 0; y < Height(); ++y)
        for (int x = 0; x < Width(); ++x) {
            std::uint32_t& pixel = Row(y)[x];
            // Clear pixels are skipped, which avoids a division by zero and means that a change
            // can't add ink outside the picture.
            if (double alpha = pixel >> 24; alpha > 0)
                pixel = Premultiplied(change(Colour{(pixel >> 16 & 255) / alpha, (pixel >> 8 & 255) / alpha,
                                                    (pixel & 255) / alpha, alpha / 255},
                                             x, y));
        }
    _surface->mark_dirty();
}

void Picture::Recolour(const Recolouring& change) {
    Hsl from = ToHsl(change.from), to = ToHsl(change.to);
    // Lightness is raised to this power, which takes `from` to `to` and leaves black and white
    // alone. From 0.5 to 0.25 the power is 2, and a shade of 0.7 becomes 0.49. The clamps keep
    // both logarithms finite and away from zero.
    double curve = std::log(std::clamp(to.l, 0.02, 0.98)) / std::log(std::clamp(from.l, 0.02, 0.98));
    ForEachColour([&](const Colour& colour, int, int) {
        Hsl c = ToHsl(colour);
        // The shorter way round the circle: 350 and 10 are 20 apart. Greys count as hue 0, so near
        // a red `from` their lightness moves too.
        double away = std::abs(std::remainder(c.h - from.h, 360.0));
        // Full change within the reach, then a fade over another quarter: with 40, a hue 45 away
        // changes by half and one 50 away not at all.
        double part = std::clamp((change.reach * 1.25 - away) / (change.reach * 0.25), 0.0, 1.0);
        Colour moved = ToColour({std::fmod(c.h + to.h - from.h + 720, 360),
                                 std::min(1.0, c.s * to.s / from.s), std::pow(c.l, curve)},
                                colour.a);
        return Colour{std::lerp(colour.r, moved.r, part), std::lerp(colour.g, moved.g, part),
                      std::lerp(colour.b, moved.b, part), colour.a};
    });
}

void Picture::Light(const Relief& relief) {
    ForEachColour([&](const Colour& colour, int x, int y) { return relief.Lit(colour, x, y); });
}

void Picture::Dye(const Colour& dye) {
    ForEachColour([&](const Colour& c, int, int) {
        // The dye's opacity counts as well and thins the picture.
        return Colour{c.r * dye.r, c.g * dye.g, c.b * dye.b, c.a * dye.a};
    });
}

void Picture::Grade(double saturation, double brightness) {
    ForEachColour([&](const Colour& c, int, int) {
        double grey = 0.3 * c.r + 0.59 * c.g + 0.11 * c.b;
        auto part = [&](double value) {
            // A saturation above 1 can push a part below 0, where the power isn't defined, so it
            // is clamped first. Brightness 2 lifts 0.25 to 0.5 and leaves black and white in
            // place.
            return std::pow(std::clamp(std::lerp(grey, value, saturation), 0.0, 1.0), 1 / brightness);
        };
        return Colour{part(c.r), part(c.g), part(c.b), c.a};
    });
}

} // namespace Tallow::Art
