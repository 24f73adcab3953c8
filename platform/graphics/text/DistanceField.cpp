#include "platform/graphics/text/DistanceField.h"
#include <glm/geometric.hpp>

namespace Tallow {
namespace {

constexpr float Far = 1e10f;
constexpr int None = 1 << 12; // farther than any glyph is high

/// A picture of coverage with room around it. Each pixel is asked for many times, so all is worked out
/// before.
class Shape {
public:
    Shape(std::span<const uint8_t> pixels, glm::ivec2 size, int margin)
        : full(size + 2 * margin), _covers(size_t(full.x) * full.y), _edges(_covers.size()) {
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x)
                _covers[Index(x + margin, y + margin)] = pixels[size_t(y) * size.x + x] / 255.f;
        for (int y = margin; y < margin + size.y; ++y)
            for (int x = margin; x < margin + size.x; ++x) _edges[Index(x, y)] = FindEdge(x, y);
    }

    const glm::ivec2 full;

    /// Whether the outline passes through a pixel, or along its side.
    bool IsEdge(int x, int y) const { return _edges[Index(x, y)]; }
    /// How deep inside the outline a pixel lies, below zero outside, given the edge pixel whose middle is
    /// nearest.
    float Depth(glm::ivec2 pixel, glm::ivec2 edge) const {
        const float side = At(pixel.x, pixel.y) > 0.5f ? 1.f : -1.f;
        float least = Far;
        for (int y = edge.y - 1; y <= edge.y + 1;
             ++y) // one beside it may have more of the outline's near side
            for (int x = edge.x - 1; x <= edge.x + 1; ++x) {
                if (!IsEdge(x, y)) continue;
                // The outline passes the middle of a half-covered pixel, and others as far off as they are
                // covered.
                const float way = glm::distance(glm::vec2(pixel), glm::vec2(x, y)) + side * (At(x, y) - 0.5f);
                least = std::min(least, way);
            }
        return side * least;
    }

private:
    size_t Index(int x, int y) const { return size_t(y) * full.x + x; }
    float At(int x, int y) const { return _covers[Index(x, y)]; }
    bool FindEdge(int x, int y) const {
        const float cover = At(x, y);
        return cover > 0 && (cover < 1 || At(x - 1, y) == 0 || At(x + 1, y) == 0 || At(x, y - 1) == 0 ||
                             At(x, y + 1) == 0);
    }

    std::vector<float> _covers;
    std::vector<uint8_t> _edges;
};

/// For each pixel the row of the nearest edge in its column.
std::vector<int> NearestRows(const Shape& shape) {
    const glm::ivec2 full = shape.full;
    std::vector<int> rows(size_t(full.x) * full.y);
    for (int x = 0; x < full.x; ++x) {
        int last = -None;
        for (int y = 0; y < full.y; ++y) rows[size_t(y) * full.x + x] = last = shape.IsEdge(x, y) ? y : last;
        last = None;
        for (int y = full.y - 1; y >= 0; --y) {
            int& row = rows[size_t(y) * full.x + x];
            if (row == y) last = y;
            if (last - y < y - row) row = last;
        }
    }
    return rows;
}

/// For each place in a row the column whose edge is nearest, given how far each column's edge is from the
/// row, squared: the lower envelope of the parabolas over the columns.
class Envelope {
public:
    explicit Envelope(int count) : heights(count), nearest(count), _peaks(count), _borders(count + 1) {}

    std::vector<float> heights;
    std::vector<int> nearest;

    void Find() {
        const int count = int(heights.size());
        int last = 0;
        _peaks[0] = 0;
        _borders[0] = -Far;
        for (int i = 1; i < count; ++i) {
            float border = Border(_peaks[last], i);
            while (border <= _borders[last]) border = Border(_peaks[--last], i);
            _peaks[++last] = i;
            _borders[last] = border;
        }
        _borders[last + 1] = Far;
        for (int i = 0, k = 0; i < count; ++i) {
            while (_borders[k + 1] < float(i)) ++k;
            nearest[i] = _peaks[k];
        }
    }

private:
    // Where the parabola over b begins to lie below the one over a.
    float Border(int a, int b) const {
        return (heights[b] - heights[a] + float(b * b - a * a)) / float(2 * (b - a));
    }

    std::vector<int> _peaks;
    std::vector<float> _borders;
};

} // namespace

std::vector<uint8_t> DistanceField(std::span<const uint8_t> pixels, glm::ivec2 size, int margin) {
    const Shape shape(pixels, size, margin);
    const glm::ivec2 full = shape.full;
    std::vector<uint8_t> field(size_t(full.x) * full.y);
    if (std::ranges::count(pixels, 0) == std::ssize(pixels)) return field; // a blank has no outline
    const std::vector<int> rows = NearestRows(shape);
    Envelope envelope(full.x);
    for (int y = 0; y < full.y; ++y) {
        const int* row = &rows[size_t(y) * full.x];
        for (int x = 0; x < full.x; ++x) envelope.heights[x] = float(row[x] - y) * float(row[x] - y);
        envelope.Find();
        for (int x = 0; x < full.x; ++x) {
            const int column = envelope.nearest[x];
            const float depth = shape.Depth({x, y}, {column, row[column]});
            field[size_t(y) * full.x + x] =
                uint8_t(std::clamp(128 + depth / float(margin) * 127.5f, 0.f, 255.f));
        }
    }
    return field;
}

} // namespace Tallow
