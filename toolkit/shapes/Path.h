#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <span>
#include <utility>
#include <vector>

namespace Tallow {

namespace BezierUtility {

/// The point at t of the curve from a to d that b and c pull at. On a closed path the end is the start.
glm::vec2 GetCubic(glm::vec2 a, glm::vec2 b, glm::vec2 c, glm::vec2 d, float t, bool closed);
/// Its points a step apart, without the end.
std::vector<glm::vec2> GetCubicArray(glm::vec2 a, glm::vec2 b, glm::vec2 c, glm::vec2 d, float step,
                                     bool closed);

} // namespace BezierUtility

/// A chain of cubic curves. Every third point is an anchor that it passes through; the two between pull at
/// it.
class Path {
public:
    /// A smooth one through the anchors.
    static Path Through(std::span<const glm::vec2> anchors, bool closed);

    int Count() const { return int(_points.size()); }
    int SegmentsCount() const { return Count() / 3; }
    /// Counts round: -1 is the last.
    glm::vec2 operator[](int index) const { return _points[Wrapped(index)]; }
    std::array<glm::vec2, 4> GetPointsFromSegment(int segment) const;
    /// Five for each segment; the last anchor of an open path is not among them.
    std::vector<glm::vec2> GetBezierPoints() const;

    bool Closed() const { return _closed; }
    void SetClosed(bool closed);
    /// Whether it smooths itself after a change.
    bool Beauty() const { return _beauty; }
    void SetBeauty(bool beauty);
    /// Whether it has changed since this was last asked.
    bool Updated() { return std::exchange(_updated, false); }

    void Create(glm::vec2 center);
    void Set(std::vector<glm::vec2> points);
    void AddSegment(glm::vec2 anchor);
    void MovePoint(int index, glm::vec2 position);
    void SplitSegment(int segment, glm::vec2 position);
    /// Takes an anchor away, unless fewer than two segments would be left.
    void RemoveSegment(int anchor);
    void Beautify();

private:
    int Wrapped(int index) const { return (index + Count()) % Count(); }
    bool Has(int index) const { return _closed || (index >= 0 && index < Count()); }
    glm::vec2& At(int index) { return _points[Wrapped(index)]; }
    void MoveAnchor(int anchor, glm::vec2 position);
    void MoveTangent(int index, glm::vec2 position);
    void BeautifyAnchor(int anchor);
    void BeautifyAffectedAchor(int anchor);
    void BeautifyStartAndEnd();

    std::vector<glm::vec2> _points;
    bool _closed = false, _beauty = false, _updated = false;
};

/// Of length 1; zero stays zero.
glm::vec2 UnitVector(glm::vec2 vector);

} // namespace Tallow
