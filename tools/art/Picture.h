#pragma once

#include <cairomm/cairomm.h>

#include <cstdint>
#include <filesystem>

namespace Tallow::Art {

/// Straight (not premultiplied) colour, each part from 0 to 1.
struct Colour {
    double r = 0, g = 0, b = 0, a = 1;
};

/// Moves every hue near `from` to `to`, keeping the shading.
struct Recolouring {
    Colour from, to;
    double reach = 40; // degrees of hue around `from` that change
};

class Relief;

/// Premultiplied 32-bit pixels: vector drawing through `Draw`, and the touches that vector drawing lacks.
class Picture {
public:
    Picture(int width, int height);

    static Picture Load(const std::filesystem::path& file);
    void Save(const std::filesystem::path& file);

    int Width() const { return _width; }
    int Height() const { return _height; }
    double Alpha(int x, int y) const { return (Row(y)[x] >> 24) / 255.0; }
    /// After the last one, the surface must be marked as dirty.
    void Set(int x, int y, const Colour& colour);
    const Cairo::RefPtr<Cairo::ImageSurface>& Surface() const { return _surface; }

    /// A fresh drawing context with the origin in the middle, x to the right and y down.
    Cairo::RefPtr<Cairo::Context> Draw();

    /// Lays `other` over this picture, moved by (x, y). Beyond its edges its border pixels go on.
    void Lay(const Picture& other, double x = 0, double y = 0, Cairo::Operator how = Cairo::OPERATOR_OVER,
             double opacity = 1);

    /// The same outline, filled with one colour and grown by `width` pixels on every side.
    Picture Silhouette(const Colour& colour, double width = 0) const;

    /// The same in another size.
    Picture Scaled(double share) const;

    void Blur(double radius);
    void Recolour(const Recolouring& change);
    void Light(const Relief& relief);

    /// Multiplies with a colour, as rigs do.
    void Dye(const Colour& dye);

    /// 1 leaves a picture as it is; less is greyer or darker, more is richer or lighter.
    void Grade(double saturation, double brightness);

private:
    std::uint32_t* Row(int y) const { return _pixels + std::ptrdiff_t(y) * _width; }
    Picture OnItsSide() const;
    template <class Change>
    void ForEachColour(Change change);

    int _width, _height;
    Cairo::RefPtr<Cairo::ImageSurface> _surface;
    std::uint32_t* _pixels; // the surface's, row after row without a gap
};

} // namespace Tallow::Art
