/*
 * Paints a sprite from its JSON description onto a canvas, one layer after another. A layer is
 * first drawn on a clear body of its own, as large as the canvas, then changed in colour, lit and
 * given its rim, outline and shadow, and at last laid on the canvas with its mode and opacity.
 * What it shows is a group of further layers, which takes the same path on a canvas of its own, a
 * sprite painted earlier, an emoji or model from disk, or a vector shape. Pictures from disk stay
 * in `_loaded` under their names, so a second use doesn't read them again.
 */
#include "tools/art/Painter.h"

#include "tools/art/Copies.h"
#include "tools/art/Modeller.h"
#include "tools/art/Portrait.h"
#include "tools/art/Relief.h"
#include "tools/art/Shapes.h"
#include "tools/recipes/Recipe.h"

#include <SDL.h>

#include <algorithm>
#include <iomanip>
#include <memory>
#include <sstream>
#include <stdexcept>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

// Handed to Portrait::Whole as a limit for the longer side; a smaller model isn't enlarged to
// reach it.
constexpr float LargestModel = 1024; // pixels

/// Calls `each` for a single object or for every object of a list.
template <class Each>
void ForOneOrMany(const json::object& from, std::string_view key, Each each) {
    // A missing key means no call at all. A value that is neither an object nor a list throws.
    const json::value* value = from.if_contains(key);
    if (!value) return;
    if (value->is_object()) return each(value->as_object());
    for (const json::value& item : value->as_array()) each(item.as_object());
}

// A missing key reads as empty text, which is how DrawSource tells that a layer names no picture.
std::string Text(const json::object& from, std::string_view key) {
    const json::value* value = from.if_contains(key);
    return value ? std::string(value->as_string()) : std::string();
}

// An unknown name throws, so that a misspelt mode isn't painted as a plain one. "inside" keeps the
// opacity of what lies below and colours just that, "behind" fills in underneath it, and "erase"
// takes away by the layer's opacity, whatever its colour.
Cairo::Operator Mode(const std::string& name) {
    static const std::map<std::string, Cairo::Operator> modes = {{"", Cairo::OPERATOR_OVER},
                                                                 {"inside", Cairo::OPERATOR_ATOP},
                                                                 {"behind", Cairo::OPERATOR_DEST_OVER},
                                                                 {"erase", Cairo::OPERATOR_DEST_OUT},
                                                                 {"add", Cairo::OPERATOR_ADD}};
    auto found = modes.find(name);
    if (found == modes.end()) throw std::runtime_error("there is no mode \"" + name + "\"");
    return found->second;
}

/// The smallest rectangle that holds all that can be seen of a picture.
Cairo::RectangleInt SeenPart(const Picture& picture) {
    // The bounds start inside out, so the first seen pixel sets all four.
    int left = picture.Width(), top = picture.Height(), right = 0, bottom = 0;
    for (int y = 0; y < picture.Height(); ++y)
        for (int x = 0; x < picture.Width(); ++x)
            if (picture.Alpha(x, y) > 0.095) {
                // Right and bottom lie one past the last seen pixel: a lone pixel at x = 7 gives
                // left 7, right 8 and so a width of 1.
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    // At least one pixel each way, even for a clear picture, because DrawPicture divides by these.
    return {left, top, std::max(1, right - left), std::max(1, bottom - top)};
}

} // namespace

// What a run of layers paints on and may look up. A group gets a new canvas but shares the sprites
// and cells, which are borrowed and must outlive the painting.
struct Painter::Scene {
    Picture canvas;
    const Sprites& sprites;
    // Null when the sprite has no board shape; the shape "cells" is then refused.
    const CellMap* cells;
};

Painter::Painter(const json::object& colours, std::filesystem::path pictures, std::filesystem::path models)
    : _pictures(std::move(pictures)), _models(std::move(models)) {
    // ColourOf looks into `_colours` while it is still being filled. A theme colour may therefore
    // build on an earlier one, as in "ink 40%", but one that names a later entry throws.
    for (const auto& [name, value] : colours) _colours.emplace(name, ColourOf(value));
}

Picture Painter::Paint(const json::object& sprite, const Sprites& sprites, const CellMap* cells) {
    auto [width, height] = Pair(sprite, "size", {0, 0});
    // A cell map overrules the sprite's own size: 3 columns of 64 pixels make it 192 wide.
    if (cells) width = cells->Columns() * cells->cell, height = cells->Rows() * cells->cell;
    if (width < 1 || height < 1) throw std::runtime_error("a sprite needs a size");
    Scene scene{Picture(int(width), int(height)), sprites, cells};
    PaintLayers(sprite.at("layers").as_array(), scene);
    return std::move(scene.canvas);
}

/// "#rrggbb" or a colour of the theme, each with its opacity behind it if need be: "ink 40%".
Colour Painter::ColourOf(const json::value& value) const {
    std::string text(value.as_string());
    double alpha = 1;
    if (auto space = text.find(' '); space != std::string::npos) {
        // For "ink 40%" stod gets " 40%", skips the space and stops at the percent sign: 40 / 100
        // = 0.4.
        alpha = std::stod(text.substr(space)) / 100;
        text.resize(space);
    }
    // Exactly six digits: "#ff8000" becomes 1, 128 / 255 and 0. Other lengths are looked up as
    // names in the theme.
    if (text.size() == 7 && text[0] == '#') {
        unsigned long bits = std::stoul(text.substr(1), nullptr, 16);
        return {(bits >> 16 & 255) / 255.0, (bits >> 8 & 255) / 255.0, (bits & 255) / 255.0, alpha};
    }
    auto found = _colours.find(text);
    if (found == _colours.end()) throw std::runtime_error("there is no colour \"" + text + "\" in the theme");
    Colour colour = found->second;
    // The opacities multiply: a theme colour of 0.5 asked for at 40% ends at 0.2.
    colour.a *= alpha;
    return colour;
}

/// One colour, or several across the path: from top to bottom, from left to right ("sideways") or from its
/// middle outwards ("round").
Cairo::RefPtr<Cairo::Pattern> Painter::PaintOf(const json::value& fill,
                                               const Cairo::RefPtr<Cairo::Context>& path) const {
    if (fill.is_string()) {
        Colour c = ColourOf(fill);
        return Cairo::SolidPattern::create_rgba(c.r, c.g, c.b, c.a);
    }
    // A gradient spans the box around the path, so the path must be on the context before this is
    // called.
    double left, top, right, bottom;
    path->get_path_extents(left, top, right, bottom);
    Cairo::RefPtr<Cairo::Gradient> gradient;
    const json::array* stops = fill.if_array();
    if (stops) {
        gradient = Cairo::LinearGradient::create(0, top, 0, bottom);
    } else if (const json::value* sideways = fill.as_object().if_contains("sideways")) {
        stops = &sideways->as_array();
        gradient = Cairo::LinearGradient::create(left, 0, right, 0);
    } else {
        stops = &fill.at("round").as_array();
        double x = (left + right) / 2, y = (top + bottom) / 2;
        // The last colour is reached at half the width and goes on beyond it, as in the upper and
        // lower ends of a tall path.
        gradient = Cairo::RadialGradient::create(x, y, 0, x, y, (right - left) / 2);
    }
    for (std::size_t i = 0; i < stops->size(); ++i) {
        Colour c = ColourOf(stops->at(i));
        // The stops are spread evenly: three colours lie at 0, 0.5 and 1.
        gradient->add_color_stop_rgba(double(i) / double(stops->size() - 1), c.r, c.g, c.b, c.a);
    }
    return gradient;
}

/// An emoji, or a model of the town: "home/home_2".
const Picture& Painter::Load(const std::string& name) {
    // A map leaves its entries in place, so the returned reference stays good while further
    // pictures are loaded.
    if (auto loaded = _loaded.find(name); loaded != _loaded.end()) return loaded->second;
    const bool isModel = name.find('/') != name.npos;
    return _loaded.emplace(name, isModel ? LoadModel(name) : LoadEmoji(name)).first->second;
}

Picture Painter::LoadModel(const std::filesystem::path& name) {
    // "home/home_2" reads home.model in the models' folder and builds the entry home_2 from it.
    Modeller modeller((_models / name.parent_path()).replace_extension("model"));
    _filesRead.insert(modeller.FilesRead().begin(), modeller.FilesRead().end());
    return Portrait(modeller.Build(name.filename())).Whole(LargestModel).picture;
}

/// Found by its code points.
Picture Painter::LoadEmoji(const std::string& emoji) {
    std::ostringstream name;
    name << std::hex << std::setfill('0');
    // The length takes in the closing zero, so the converted text ends with a zero point as well,
    // where the loop below stops.
    std::unique_ptr<char, decltype(&SDL_free)> points(
        SDL_iconv_string("UTF-32LE", "UTF-8", emoji.c_str(), emoji.size() + 1), SDL_free);
    // Points are written in hex with at least four digits and joined by dashes: U+00A9 gives 00a9,
    // and U+2764 with U+FE0F gives 2764-fe0f. The width has to be set anew for each number, as a
    // stream forgets it after one.
    for (auto* point = reinterpret_cast<const Uint32*>(points.get()); *point; ++point)
        name << (name.tellp() > 0 ? "-" : "") << std::setw(4) << *point;
    auto file = _pictures / (name.str() + ".webp");
    // Noted before reading, so the file is listed even if loading it throws.
    _filesRead.insert(file);
    return Picture::Load(file);
}

void Painter::PaintLayers(const json::array& layers, Scene& scene) {
    for (const json::value& layer : layers) PaintLayer(layer.as_object(), scene);
}

void Painter::PaintLayer(const Layer& layer, Scene& scene) {
    // A separate body keeps the steps below from touching the layers already on the canvas.
    Picture body(scene.canvas.Width(), scene.canvas.Height());
    auto context = body.Draw();
    auto [x, y] = Pair(layer, "at", {0, 0});
    auto [flipX, flipY] = Pair(layer, "flip", {1, 1});
    // The copies share one body, so where they overlap they get a common rim, outline and shadow.
    for (const Copy& copy : Copies(layer, scene.cells)) {
        context->save();
        // The calls act on the drawing in reverse: it is scaled and flipped, then turned about its
        // own middle, then moved. "at" thus counts in canvas pixels from the middle, whatever the
        // scale and turn.
        context->translate(x + copy.x, y + copy.y);
        context->rotate_degrees(Number(layer, "turn", 0) + copy.turn);
        context->scale(flipX * copy.scale, flipY * copy.scale);
        DrawSource(layer, scene, context);
        context->restore();
    }

    // Colours change before the light, so a recolouring or blur leaves the rim, outline and shadow
    // as they are given.
    Change(layer, body);
    Light(layer, body);
    scene.canvas.Lay(body, 0, 0, Mode(Text(layer, "mode")), Number(layer, "opacity", 1));
}

void Painter::Change(const Layer& layer, Picture& body) const {
    // Several recolourings run in turn, and a later one sees the colours the earlier one made.
    ForOneOrMany(layer, "recolour", [&](const json::object& change) {
        body.Recolour({ColourOf(change.at("from")), ColourOf(change.at("to")), Number(change, "reach", 40)});
    });
    if (const json::value* dye = layer.if_contains("dye")) body.Dye(ColourOf(*dye));
    if (layer.contains("saturation") || layer.contains("brightness"))
        body.Grade(Number(layer, "saturation", 1), Number(layer, "brightness", 1));
    body.Blur(Number(layer, "blur", 0));
}

// The order matters: the rim is found on the bare body, and the outline joins the body before the
// shadow is cast, so the shadow is that of the outlined figure.
void Painter::Light(const Layer& layer, Picture& body) const {
    ForOneOrMany(layer, "volume", [&](const json::object& volume) {
        body.Light(Relief(
            body, {Number(volume, "depth", 1), Number(volume, "edge", 0), Number(volume, "gloss", 0)}));
    });
    // Light and shade within the outline: what a blurred, moved copy of the body leaves uncovered.
    ForOneOrMany(layer, "rim", [&](const json::object& rim) {
        // With "at" [0, 3] the cover slides down by 3 pixels and leaves a strip along the upper
        // edges, like light from above.
        auto [rimX, rimY] = Pair(rim, "at", {0, 0});
        Picture uncovered = body.Silhouette(ColourOf(rim.at("colour")));
        // Its colour doesn't matter, since it just takes away by its opacity.
        Picture cover = body.Silhouette({0, 0, 0, 1});
        cover.Blur(Number(rim, "blur", 0));
        uncovered.Lay(cover, rimX, rimY, Cairo::OPERATOR_DEST_OUT);
        // Laid atop, the strip colours the body without adding to its opacity.
        body.Lay(uncovered, 0, 0, Cairo::OPERATOR_ATOP);
    });
    ForOneOrMany(layer, "outline", [&](const json::object& outline) {
        body.Lay(body.Silhouette(ColourOf(outline.at("colour")), Number(outline, "width", 2)), 0, 0,
                 Cairo::OPERATOR_DEST_OVER);
    });
    // A second shadow is cast by the body together with the first and lies beneath both.
    ForOneOrMany(layer, "shadow", [&](const json::object& shadow) {
        auto [shadowX, shadowY] = Pair(shadow, "at", {0, 0});
        Picture dark = body.Silhouette(ColourOf(shadow.at("colour")));
        dark.Blur(Number(shadow, "blur", 0));
        body.Lay(dark, shadowX, shadowY, Cairo::OPERATOR_DEST_OVER);
    });
}

void Painter::DrawSource(const Layer& layer, Scene& scene, const Cairo::RefPtr<Cairo::Context>& context) {
    if (const json::value* layers = layer.if_contains("layers")) {
        // On a canvas of its own, modes such as "erase" inside the group can't reach what the
        // outer canvas holds.
        Scene group{Picture(scene.canvas.Width(), scene.canvas.Height()), scene.sprites, scene.cells};
        PaintLayers(layers->as_array(), group);
        // The context's origin is where the middle of the layer goes, so the group's corner is put
        // half its size to the upper left.
        context->set_source(group.canvas.Surface(), -group.canvas.Width() / 2.0,
                            -group.canvas.Height() / 2.0);
        return context->paint();
    }
    std::string name = Text(layer, "picture");
    if (name.empty()) return DrawShape(layer, scene, context);
    // A sprite painted earlier goes before an emoji or model of the same name.
    auto painted = scene.sprites.find(name);
    DrawPicture(layer, painted == scene.sprites.end() ? Load(name) : painted->second, context);
}

/// Fits what can be seen of the picture into the layer's size, in the middle; without a size it stays as it
/// is.
void Painter::DrawPicture(const Layer& layer, const Picture& picture,
                          const Cairo::RefPtr<Cairo::Context>& context) {
    Cairo::RectangleInt seen{0, 0, picture.Width(), picture.Height()};
    if (layer.contains("size")) {
        seen = SeenPart(picture);
        auto [width, height] = Pair(layer, "size", {});
        // The smaller ratio keeps the proportions: a seen part of 50 by 100 in a size of 100 by
        // 100 gets a scale of 1, not 2.
        double scale = std::min(width / seen.width, height / seen.height);
        context->scale(scale, scale);
    }
    // Brings the middle of the seen part to the origin. As the scale is set before, these are
    // pixels of the picture itself.
    context->translate(-seen.x - seen.width / 2.0, -seen.y - seen.height / 2.0);
    auto pattern = Cairo::SurfacePattern::create(picture.Surface());
    pattern->set_filter(Cairo::FILTER_BEST);
    context->set_source(pattern);
    context->paint();
}

void Painter::DrawShape(const Layer& layer, Scene& scene, const Cairo::RefPtr<Cairo::Context>& context) {
    auto [width, height] = Pair(layer, "size", {scene.canvas.Width(), scene.canvas.Height()});
    std::string shape = Text(layer, "shape");
    // A path goes before a shape, and the layer's size has no effect on it.
    if (layer.contains("path"))
        SvgPath(context, Text(layer, "path"));
    else if (shape == "box")
        BoxPath(context, width, height, Number(layer, "radius", 0));
    else if (shape == "ellipse")
        EllipsePath(context, width, height);
    else if (shape == "star")
        StarPath(context, width, int(Number(layer, "points", 5)), Number(layer, "inner", 0.5));
    else if (shape == "cells" && scene.cells)
        CellsPath(context, *scene.cells, Number(layer, "radius", 0));
    else
        throw std::runtime_error("a layer shows a picture, a path or a shape, not \"" + shape + "\"");

    if (const json::value* fill = layer.if_contains("fill")) {
        context->set_source(PaintOf(*fill, context));
        // The path is kept, because the lines below follow it and their gradients are measured by
        // it.
        context->fill_preserve();
    }
    // Lines are centred on the path and drawn in turn, so a wide one followed by a narrow one
    // gives a bordered line.
    ForOneOrMany(layer, "line", [&](const json::object& line) {
        context->set_source(PaintOf(line.at("colour"), context));
        context->set_line_width(Number(line, "width", 2));
        context->set_line_cap(Cairo::LINE_CAP_ROUND);
        context->set_line_join(Cairo::LINE_JOIN_ROUND);
        context->stroke_preserve();
    });
    // The next copy uses the same context, and restore() doesn't bring back the old path; left
    // here, this one would be painted again with it.
    context->begin_new_path();
}

} // namespace Tallow::Art
