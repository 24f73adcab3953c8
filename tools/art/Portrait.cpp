/*
 * Turns a model into flat cutouts: one for each piece that can be seen, a soft shadow on the
 * ground and a glow for the night. The constructor goes through the pieces from back to front; a
 * Sight finds the nearest solid at every point of a piece, drops what nearer pieces drawn before
 * would hide, and lights the rest, which CutOut trims to its ink. The fixed pieces share one light
 * and one map of nearness, `drawn`, which must be complete before the night is painted. Whole lays
 * the shadow and the pieces into a single picture.
 */
#include "tools/art/Portrait.h"

#include "tools/art/Daylight.h"

#include <cmath>
#include <numeric>

namespace Tallow::Art {

namespace {

using glm::vec2, glm::vec3, glm::vec4;
using Solids = std::vector<const Solid*>;

constexpr float PixelsPerUnit = 1.5f, SoftPixelsPerUnit = 0.375f; // the second for shadows and lights
constexpr int Fineness = 2;                                       // points along a pixel, for smooth edges
// Three points to a unit each way, so a pixel gathers four of them.
constexpr float PointsPerUnit = PixelsPerUnit * Fineness;
// Transposed so that the axes are rows: multiplied with a place it gives the column, the row
// counted upwards, and the nearness. The nearness stays in units of the model, unlike the other
// two.
const glm::mat3 ViewAxes =
    glm::transpose(glm::mat3(View::Right * PointsPerUnit, View::Up* PointsPerUnit, View::Near));
constexpr Colour ShadowColour{0.06, 0.24, 0.24, 0.62}, Candlelight{1, 0.8, 0.42, 1};

// The pointers lead into the model, which has to stay in place while they are used.
template <class Counts>
Solids SolidsOf(const Model& model, Counts counts) {
    Solids solids;
    for (const Piece& piece : model.pieces)
        if (counts(piece))
            for (const Solid& solid : piece.solids) solids.push_back(&solid);
    return solids;
}

// The weights tell how much each corner counts: (0.5, 0.5, 0) is halfway between the first two.
// The blended normal isn't brought back to length one here.
Solid::Corner Between(const Solid& solid, const glm::ivec3& triangle, const vec3& weights) {
    const Solid::Corner &a = solid.corners[triangle.x], &b = solid.corners[triangle.y],
                        &c = solid.corners[triangle.z];
    return {glm::mat3(a.at, b.at, c.at) * weights, glm::mat3(a.normal, b.normal, c.normal) * weights,
            glm::mat3(a.grain, b.grain, c.grain) * weights, glm::dot(vec3(a.fray, b.fray, c.fray), weights),
            glm::dot(vec3(a.tone, b.tone, c.tone), weights)};
}

bool IsFrayedAway(const Solid::Corner& point) {
    // Up to 0.2 nothing is lost, whatever the noise says. The noise depends on the place in the
    // model, with a broad pattern and a finer one, so the ragged edge runs on across triangles.
    return point.fray > 0.2f &&
           point.fray > 0.55f + 0.25f * Noise(point.at / 17.f) + 0.2f * Noise(point.at / 4.f);
}

/// What is seen of some solids at each point.
class Sight {
public:
    // The raster comes first, since it sets the size of the other two maps. Seen starts as zeros,
    // which means nothing is there.
    explicit Sight(const Solids& solids)
        : raster(Raster::Around(solids, ViewAxes, Fineness, Fineness)), nearness(raster.Size(), Nowhere),
          _solids(solids), _seen(raster.Size()) {
        for (std::size_t i = 0; i < solids.size(); ++i) Look(i);
    }

    /// Forgets what lies behind that which is drawn already, and adds the rest to it.
    void DrawOver(const Raster& whole, std::vector<float>& drawn) {
        // The piece's raster must lie within the whole one. That holds for fixed pieces, which the
        // whole was measured around, and not for loose ones.
        const glm::ivec2 offset(raster.origin - whole.origin);
        for (int y = 0; y < raster.height; ++y)
            for (int x = 0; x < raster.width; ++x) {
                float &before = drawn[whole.Index(x + offset.x, y + offset.y)],
                      own = nearness[raster.Index(x, y)];
                // An earlier piece is nearer here, so this point is left out; painted later, it
                // would otherwise cover it. The small slack keeps surfaces that touch from losing
                // points to rounding.
                if (own < before - 0.01f) _seen[raster.Index(x, y)].solid = 0;
                before = std::max(before, own);
            }
    }

    /// Premultiplied. Each solid is lit once in a pixel.
    vec4 Pixel(int column, int row, int step, const Daylight& light) const {
        vec4 sum(0), colour(0);
        std::uint32_t last = 0;
        for (int i = 0; i < Fineness * Fineness; ++i) {
            // With a step of 2, column 3 takes its points from x = 12 and 14 instead of 6 and 7,
            // so the four are spread over a coarser pixel.
            const int x = (column * Fineness + i % Fineness) * step,
                      y = (row * Fineness + i / Fineness) * step;
            const Seen& seen = _seen[raster.Index(x, y)];
            // An empty point still counts in the division below, which smooths the edges: one
            // point of four gives a quarter of the opacity.
            if (!seen.solid) continue;
            if (seen.solid != last) {
                const Solid& solid = *_solids[seen.solid - 1];
                const glm::ivec3& triangle = solid.triangles[seen.triangle];
                // Seen holds just the solid and the triangle, so the weights are worked out again
                // for the points that get lit.
                const Solid::Corner point = Between(solid, triangle, raster.Weights(solid, triangle, x, y));
                const float hollow = solid.Frays() ? 0 : Hollow(x, y);
                // Fraying thins slowly at first: 0.5 still leaves 0.75 of the opacity.
                colour = vec4(light.Lit(point, solid.finish, hollow), 1) * (1 - point.fray * point.fray);
            }
            last = seen.solid;
            sum += colour;
        }
        return sum / float(Fineness * Fineness);
    }

    Raster raster;
    // Larger is nearer; Nowhere where the piece has nothing. DrawOver leaves it alone, so creases
    // follow the piece's own shape even beside a hidden part.
    std::vector<float> nearness;

private:
    struct Seen {
        std::uint32_t solid; // counted from 1
        // Limits a solid to the triangles that 16 bits can number.
        std::uint16_t triangle;
    };

    void Look(std::size_t number) {
        const Solid& solid = *_solids[number];
        const bool frays = solid.Frays();
        raster.Scan(solid, [&](int x, int y, float near, const glm::ivec3& triangle, const vec3& weights) {
            const std::size_t index = raster.Index(x, y);
            // On a near tie the later solid wins. A sheer solid fills every other point like a
            // chessboard, two of the four in a pixel at full fineness, and what lies behind shows
            // through the rest.
            if (near < nearness[index] - 0.01f || (solid.finish.sheer && (x + y) % 2)) return;
            // Has to come before the nearness is written, or the holes would hide what lies behind
            // them.
            if (frays && IsFrayedAway(Between(solid, triangle, weights))) return;
            nearness[index] = near;
            // The index comes from the triangle's address, so Scan must pass on the solid's own
            // triangle and not a copy.
            _seen[index] = {std::uint32_t(number + 1), std::uint16_t(&triangle - solid.triangles.data())};
        });
    }

    /// Creases are drawn darker and edges lighter, as a painter would; the outline counts as a faint crease.
    float Hollow(int x, int y) const {
        const float own = nearness[raster.Index(x, y)];
        auto at = [&](int px, int py) {
            return raster.Has(px, py) ? nearness[raster.Index(px, py)] : Nowhere;
        };
        float sum = 0;
        // Compares the point with the mean of two opposite neighbours, four times over. On an even
        // slope one is as much nearer as the other is farther, so they cancel out.
        for (auto [dx, dy] : {std::pair{4, 0}, {0, 4}, {5, 5}, {5, -5}}) {
            const float rise = (at(x + dx, y + dy) + at(x - dx, y - dy)) / 2 - own;
            // A missing neighbour drags the mean far down and counts as 0.4. Otherwise a mean 1.5
            // units nearer gives 0.5, a crease, and one 3 units farther stops at -0.7, an edge.
            sum += rise < Nowhere / 4 ? 0.4f : std::clamp(rise / 3, -0.7f, 1.f);
        }
        return sum / 4;
    }

    Solids _solids;
    std::vector<Seen> _seen;
};

/// A picture of `colourAt(column, row from below)` without its empty margins.
template <class ColourAt>
std::optional<Cutout> CutOut(glm::ivec2 size, vec2 corner, float pixelsPerUnit, ColourAt colourAt) {
    Picture all(size.x, size.y);
    // Inside out at first; if `high` is still -1 after the loop, nothing was seen and there is no
    // cutout.
    glm::ivec2 low = size, high(-1);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            if (const vec4 c = colourAt(x, y); c.a > 0.01f) {
                // Colours arrive premultiplied and with rows from below, while Set takes straight
                // ones and rows from the top.
                all.Set(x, size.y - 1 - y, {c.r / c.a, c.g / c.a, c.b / c.a, c.a});
                low = glm::min(low, {x, y}), high = glm::max(high, {x, y});
            }
    if (high.x < 0) return std::nullopt;
    all.Surface()->mark_dirty();
    const int margin = pixelsPerUnit == SoftPixelsPerUnit ? 5 : 1; // soft ones are blurred
    // From here `high` lies one past the last pixel. With the margin, the bounds may reach beyond
    // `all`, which just adds clear pixels.
    low -= margin, high += margin + 1;
    Picture kept(high.x - low.x, high.y - low.y);
    auto context = Cairo::Context::create(kept.Surface());
    // Of 100 rows with `high.y` at 80, the upper 20 are dropped, so the source moves up by 20.
    context->set_source(all.Surface(), -low.x, high.y - size.y);
    context->paint();
    // The corner is the lower left one on the map and moves along with the trimmed margins, which
    // keeps the cutout in its place.
    return Cutout{std::move(kept), corner + vec2(low) / pixelsPerUnit, pixelsPerUnit};
}

template <class ColourAt>
std::optional<Cutout> SoftCutOut(vec2 low, vec2 high, ColourAt colourOnMap) {
    auto cutout = CutOut((high - low) * SoftPixelsPerUnit, low, SoftPixelsPerUnit, [&](int x, int y) {
        // Half a pixel is added to ask for the colour in the middle of the pixel, not at its
        // corner.
        return colourOnMap(low + (vec2(x, y) + 0.5f) / SoftPixelsPerUnit);
    });
    if (cutout) cutout->picture.Blur(2);
    return cutout;
}

vec4 Thinned(const Colour& colour, float share) {
    return vec4(colour.r, colour.g, colour.b, 1) * float(colour.a) * share;
}

std::optional<Cutout> PaintShadow(const Solids& solids, const Daylight& light) {
    if (solids.empty()) return std::nullopt;
    vec2 low(1e9f), high(-1e9f);
    for (const Solid* solid : solids)
        for (const Solid::Corner& corner : solid->corners)
            for (const vec3& at : {Daylight::ShadowOf(corner.at), corner.at * vec3(1, 1, 0)})
                low = glm::min(low, View::OnMap(at)), high = glm::max(high, View::OnMap(at));
    constexpr float Margin = 30;
    low -= Margin, high += Margin;
    return SoftCutOut(low, high, [&](vec2 map) {
        // Fades to nothing over the outer 30 units, so that the shadow has no hard border.
        const vec2 inside = glm::min(glm::min(map - low, high - map) / Margin, 1.f);
        const float shade = light.ShadeOnGround(View::OnGround(map)) * inside.x * inside.y;
        // Taking away a little turns the faintest shade into nothing, which lets CutOut trim it.
        return Thinned(ShadowColour, std::max(0.f, shade - 0.03f));
    });
}

/// What glows, as far as it is seen, each in a halo.
std::optional<Cutout> PaintNight(const Model& model, const Raster& whole, const std::vector<float>& drawn) {
    constexpr int Step = int(PointsPerUnit / SoftPixelsPerUnit);
    std::vector<vec3> halos; // place and reach
    std::vector<bool> glows(whole.Size());
    vec2 low(1e9f), high(-1e9f);
    for (const Solid* solid : SolidsOf(model, [](const Piece& piece) { return !piece.isLoose; })) {
        if (solid->finish.glow <= 0) continue;
        vec3 sum(0);
        whole.Scan(*solid, [&](int x, int y, float near, auto&&...) {
            // Hidden by something nearer. The slack of half a unit lets a light that lies almost
            // level with its wall still count.
            if (near < drawn[whole.Index(x, y)] - 0.5f) return;
            glows[whole.Index(x, y)] = true, sum += vec3(x, y, 1);
        });
        // The third part counts the points seen. With fewer than 8 the solid gets no halo, which
        // also rules out a division by zero.
        if (sum.z < Step) continue;
        // The halo sits at the mean of the points seen, brought back from raster points to the
        // map, and reaches as far as the glow says.
        const vec3 halo =
            halos.emplace_back((vec2(sum) / sum.z + whole.origin) / PointsPerUnit, solid->finish.glow);
        low = glm::min(low, vec2(halo) - halo.z), high = glm::max(high, vec2(halo) + halo.z);
    }
    if (halos.empty()) return std::nullopt;
    return SoftCutOut(low, high, [&](vec2 map) {
        const glm::ivec2 point(map * PointsPerUnit - whole.origin);
        float dark = whole.Has(point.x, point.y) && glows[whole.Index(point.x, point.y)] ? 0 : 1;
        // Each halo takes away a share of the dark that is left, so overlapping ones can't exceed
        // full light: two at their centres leave 0.4 * 0.4 = 0.16.
        for (const vec3& halo : halos)
            dark *= 1 - 0.6f * std::pow(std::max(0.f, 1 - glm::distance(map, vec2(halo)) / halo.z), 1.6f);
        return Thinned(Candlelight, 1 - dark);
    });
}

} // namespace

Portrait::Portrait(const Model& model) : pieces(model.pieces.size()), backToFront(model.pieces.size()) {
    std::iota(backToFront.begin(), backToFront.end(), 0);
    // Flat pieces go first, then those with the largest foot. Equal ones keep the model's order.
    std::ranges::stable_sort(backToFront, std::greater(), [&](std::size_t i) {
        return model.pieces[i].isFlat ? 1e9f : model.pieces[i].foot;
    });
    // Loose pieces are left out of the common light, the shadow, the night and `drawn`. They are
    // lit as if they stood alone and are neither hidden by other pieces nor hide them.
    const Solids fixed = SolidsOf(model, [](const Piece& piece) { return !piece.isLoose; });
    const Daylight light(fixed);
    const Raster whole = Raster::Around(fixed, ViewAxes, Fineness, Fineness);
    std::vector<float> drawn(whole.Size(), Nowhere);

    for (std::size_t i : backToFront) {
        const Piece& piece = model.pieces[i];
        if (piece.solids.empty()) continue;
        const Solids own = SolidsOf(model, [&](const Piece& other) { return &other == &piece; });
        Sight sight(own);
        std::optional<Daylight> ownLight;
        if (piece.isLoose)
            ownLight.emplace(own);
        else
            sight.DrawOver(whole, drawn);
        // Bare ground is soft and wide: a quarter of the pixels will do.
        const int step = piece.solids[0].Frays() ? 2 : 1;
        // Stored at the piece's place in the model, not in the painting order. A piece without
        // solids or ink stays empty. A raster 600 points wide gives 300 pixels, or 150 with a step
        // of 2.
        pieces[i] =
            CutOut(glm::ivec2(sight.raster.width, sight.raster.height) / (Fineness * step),
                   sight.raster.origin / PointsPerUnit, PixelsPerUnit / float(step),
                   [&](int x, int y) { return sight.Pixel(x, y, step, ownLight ? *ownLight : light); });
    }
    shadow = PaintShadow(fixed, light);
    // Comes after the loop, because a light counts as seen only against the finished nearness of
    // the fixed pieces.
    night = PaintNight(model, whole, drawn);
}

// The shadow goes to the bottom and the night is left out. Throws if no layer is there.
Cutout Portrait::Whole(float largest) const {
    std::vector<const Cutout*> layers;
    if (shadow) layers.push_back(&*shadow);
    for (std::size_t i : backToFront)
        if (pieces[i]) layers.push_back(&*pieces[i]);
    if (layers.empty()) throw std::runtime_error("nothing of it is seen");
    vec2 low(1e9f), high(-1e9f);
    for (const Cutout* layer : layers)
        low = glm::min(low, layer->corner), high = glm::max(high, layer->corner + layer->Size());

    // A model 400 units wide keeps 1.5 pixels per unit with a limit of 1024; one of 2048 units is
    // brought down to 0.5.
    const float scale = std::min(PixelsPerUnit, largest / std::max(high.x - low.x, high.y - low.y));
    low =
        glm::floor(low * PixelsPerUnit) / PixelsPerUnit; // on the pieces' own pixels, which keeps them sharp
    const glm::ivec2 size = glm::ceil((high - low) * scale);
    Picture picture(size.x, size.y);
    for (const Cutout* layer : layers) {
        auto context = Cairo::Context::create(picture.Surface());
        // Corners are the lower left with y upwards, while Cairo draws from the upper left with y
        // downwards, so the layer's height is added and the result turned over.
        const vec2 topLeft = (layer->corner - low + vec2(0, layer->Size().y)) * scale;
        context->translate(topLeft.x, float(size.y) - topLeft.y);
        // Layers differ in their pixels per unit: at a scale of 1.5 the shadow with 0.375 is
        // enlarged four times.
        context->scale(scale / layer->pixelsPerUnit, scale / layer->pixelsPerUnit);
        context->set_source(layer->picture.Surface(), 0, 0);
        context->paint();
    }
    return {std::move(picture), low, scale};
}

} // namespace Tallow::Art
