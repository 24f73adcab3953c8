/*
 * Paints a square texture by adding noise and strokes to layers of floats, one for each colour
 * channel, and registers it as a global shader property. Reads and writes go through
 * GrainLayer::At, whose wrapping makes opposite edges meet. The painting itself waits until the
 * texture's id is asked for.
 */
#include "town/map/land/GroundGrain.h"

#include "platform/core/Random.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/textures/Texture.h"

namespace Tallow {
namespace {

constexpr int GrainSide = 512;

/// One channel of the texture.
class GrainLayer {
public:
    // The mask works only because the side is a power of two: 512 becomes 0 and -1 becomes 511, so
    // a stroke that leaves one edge comes in at the opposite one.
    float& At(int x, int y) { return _values[(y & (GrainSide - 1)) * GrainSide + (x & (GrainSide - 1))]; }

    /// Smooth hills and hollows, so many along a side.
    void AddNoise(int cells, float height, Random& random) {
        std::vector<float> knots(cells * cells);
        for (float& knot : knots) knot = random.Range(-height, height);
        // The number of cells must divide the side, as 8 does with a step of 64; a remainder would
        // cut the last cell short and leave a seam.
        const int step = GrainSide / cells;
        // The knot after the last is the first again: with 8 cells, knot(8, 0) is knot(0, 0).
        const auto knot = [&](int x, int y) { return knots[y % cells * cells + x % cells]; };
        // Smoothstep is flat at both ends, so the slope doesn't break where two cells meet.
        const auto share = [&](int at) { return glm::smoothstep(0.f, float(step), float(at % step)); };
        for (int y = 0; y < GrainSide; ++y)
            for (int x = 0; x < GrainSide; ++x) {
                const int i = x / step, j = y / step;
                At(x, y) += std::lerp(std::lerp(knot(i, j), knot(i + 1, j), share(x)),
                                      std::lerp(knot(i, j + 1), knot(i + 1, j + 1), share(x)), share(y));
            }
    }

    /// A fan of bent strokes, dark at the root and light at the tips.
    void AddTuft(Random& random) {
        const int x = random.Next(GrainSide), y = random.Next(GrainSide);
        const float tone = random.Range(0.3f, 0.62f);
        for (float lean : {-0.55f, 0.55f, 0.f}) {
            const int length = random.Next(11, 21);
            const float bend = (lean + random.Range(-0.25f, 0.25f)) * float(length);
            for (int up = 0; up < length; ++up) {
                const float t = float(up) / float(length), middle = lean * 5 + bend * t * (0.5f + t / 2);
                for (int dx = int(middle) - 4; dx <= int(middle) + 4; ++dx) {
                    // Full cover reaches 2 pixels from the middle at the root and fades out by 3;
                    // towards the tip the blade narrows to about 0.6. The 4 pixels scanned on each
                    // side are enough for that.
                    const float cover = std::clamp(3 - 2.4f * t - std::abs(float(dx) - middle), 0.f, 1.f);
                    float& value = At(x + dx, y - up);
                    // With a tone of 0.5 the root tends to 0.35 and the tip nears 0.85. The root
                    // is blended in at 0.3, so that it sinks into what is there.
                    value = std::lerp(value, tone + 0.5f * (t - 0.3f), cover * std::min(1.f, 0.3f + 3 * t));
                }
            }
        }
    }

private:
    std::vector<float> _values = std::vector<float>(GrainSide * GrainSide, 0.5f);
};

Picture PaintGrain() {
    // A fixed seed gives the same picture in each run. The layers draw from this one stream in
    // turn, so an added draw alters what is painted after it.
    Random random(1);
    GrainLayer red, green, blue;
    for (GrainLayer* clouds : {&red, &green})
        for (auto [cells, height] : {std::pair{8, 0.27f}, {16, 0.17f}, {32, 0.1f}, {64, 0.05f}})
            clouds->AddNoise(cells, height, random);
    for (int i = 0; i < 1100; ++i) blue.AddTuft(random);

    Picture picture{glm::ivec2(GrainSide)};
    for (int y = 0; y < GrainSide; ++y)
        for (int x = 0; x < GrainSide; ++x)
            picture.At(x, y) = Color{red.At(x, y), green.At(x, y), blue.At(x, y)};
    return picture;
}

class GrainTexture : public Texture {
public:
    GrainTexture() : Texture(glm::ivec2(GrainSide)) {}
    unsigned Id() const override {
        // Painted once and kept, so later calls return the same id.
        if (!_painted) _painted = std::make_unique<Texture>(PaintGrain());
        return _painted->Id();
    }

private:
    mutable std::unique_ptr<Texture> _painted;
};

} // namespace

REGISTER_COMPONENT(GroundGrain);

void GroundGrain::OnCreated() {
    if (!GlobalProperties().GetTexture("_Grain"))
        GlobalProperties().SetTexture("_Grain", std::make_shared<GrainTexture>());
}

} // namespace Tallow
