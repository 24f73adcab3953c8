/*
 * Keeps and edits a chain of cubic curves in one array, where indices divisible by 3 are anchors
 * and the rest are controls. An open path of n segments has 3n + 1 points and a closed one 3n, its
 * last segment wrapping round to point 0. Edits insert or erase points in threes to keep that
 * order, and the smoothing methods then place the controls anew from the neighbouring anchors.
 */
#include "toolkit/shapes/Path.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace Tallow {

using glm::vec2;

vec2 UnitVector(vec2 vector) {
    // Very short vectors count as zero, which avoids dividing by almost nothing.
    const float length = glm::length(vector);
    return length > 1e-5f ? vector / length : vec2(0);
}

vec2 BezierUtility::GetCubic(vec2 a, vec2 b, vec2 c, vec2 d, float t, bool closed) {
    t = closed && t == 1 ? 0 : std::clamp(t, 0.f, 1.f);
    const auto quadratic = [t](vec2 p, vec2 q, vec2 r) {
        return glm::mix(glm::mix(p, q, t), glm::mix(q, r, t), t);
    };
    return glm::mix(quadratic(a, b, c), quadratic(b, c, d), t);
}

std::vector<vec2> BezierUtility::GetCubicArray(vec2 a, vec2 b, vec2 c, vec2 d, float step, bool closed) {
    // A step of 0.2 gives five points, at 0, 0.2, 0.4, 0.6 and 0.8; the next segment supplies the
    // end.
    std::vector<vec2> points(size_t(std::ceil(1 / step)));
    for (size_t i = 0; i < points.size(); ++i) points[i] = GetCubic(a, b, c, d, float(i) * step, closed);
    return points;
}

Path Path::Through(std::span<const vec2> anchors, bool closed) {
    Path path;
    if (anchors.size() < 2) return path;
    path.Set({anchors[0], anchors[0], anchors[1], anchors[1]});
    for (vec2 anchor : anchors.subspan(2)) path.AddSegment(anchor);
    // Closing comes before smoothing, because it adds the two controls of the last segment and
    // makes the first and last anchors neighbours.
    path.SetClosed(closed);
    path.SetBeauty(true);
    return path;
}

std::array<vec2, 4> Path::GetPointsFromSegment(int segment) const {
    const int first = 3 * segment;
    return {(*this)[first], (*this)[first + 1], (*this)[first + 2], (*this)[first + 3]};
}

std::vector<vec2> Path::GetBezierPoints() const {
    std::vector<vec2> points;
    for (int segment = 0; segment < SegmentsCount(); ++segment) {
        const auto [a, b, c, d] = GetPointsFromSegment(segment);
        std::ranges::copy(BezierUtility::GetCubicArray(a, b, c, d, 0.2f, _closed), back_inserter(points));
    }
    return points;
}

void Path::SetClosed(bool closed) {
    if (std::exchange(_closed, closed) == closed) return;
    if (closed)
        _points.insert(_points.end(), {2.f * At(-1) - At(-2), 2.f * At(0) - At(1)});
    else
        _points.resize(_points.size() - 2);
    _updated = true;
}

void Path::SetBeauty(bool beauty) {
    if (beauty) Beautify();
    _beauty = beauty;
}

void Path::Create(vec2 center) {
    Set({center + vec2(-1, 0), center + vec2(-0.5f, 0.5f), center + vec2(0.5f, -0.5f), center + vec2(1, 0)});
}

void Path::Set(std::vector<vec2> points) {
    _points = std::move(points);
    _updated = true;
}

void Path::AddSegment(vec2 anchor) {
    // Needs an open path, as the last point is taken for its last anchor.
    const vec2 control = 2.f * At(-1) - At(-2);
    _points.insert(_points.end(), {control, (anchor + control) / 2.f, anchor});
    if (_beauty) BeautifyStartAndEnd();
    _updated = true;
}

void Path::MovePoint(int index, vec2 position) {
    index % 3 == 0 ? MoveAnchor(index, position) : MoveTangent(index, position);
    _updated = true;
}

void Path::MoveAnchor(int anchor, vec2 position) {
    // The controls travel with their anchor. They move first, while `At(anchor)` still holds the
    // old place.
    for (int control : {anchor - 1, anchor + 1})
        if (Has(control)) At(control) += position - At(anchor);
    At(anchor) = position;
    if (_beauty) BeautifyAffectedAchor(anchor);
}

void Path::MoveTangent(int index, vec2 position) {
    // For control 2 the anchor is 3 and the opposite control 4; for control 4 they are 3 and 2.
    const int toAnchor = (index + 1) % 3 == 0 ? 1 : -1, opposite = index + 2 * toAnchor;
    const vec2 anchor = At(index + toAnchor);
    // The opposite control turns to stay in line but keeps its own distance from the anchor.
    // Moving a control exactly onto the anchor pulls the opposite one there too.
    if (Has(opposite))
        At(opposite) = anchor - UnitVector(position - anchor) * glm::distance(anchor, At(opposite));
    At(index) = position;
}

void Path::SplitSegment(int segment, vec2 position) {
    // Goes between the segment's two controls, so the new anchor lands at 3 * segment + 3. The
    // zeros only hold places for its controls, which the smoothing below fills in whether or not
    // `_beauty` is set.
    _points.insert(_points.begin() + 3 * segment + 2, {vec2(0), position, vec2(0)});
    BeautifyAffectedAchor(3 * segment + 3);
}

void Path::RemoveSegment(int anchor) {
    if (SegmentsCount() < 3) return;
    // Points 0 to 2 are about to go and old anchor 3 becomes the first, so its incoming control,
    // point 2, is saved in the last place.
    if (anchor == 0 && _closed) At(-1) = At(2);
    // The last anchor of an open path goes with the two controls before it, any other with the two
    // after it.
    const auto first = _points.begin() + (!_closed && anchor == Count() - 1 ? anchor - 2 : anchor);
    _points.erase(first, first + 3);
    if (_beauty && Has(anchor)) BeautifyAffectedAchor(anchor);
    _updated = true;
}

void Path::Beautify() {
    for (int anchor = 0; anchor < Count(); anchor += 3) BeautifyAnchor(anchor);
    BeautifyStartAndEnd();
}

void Path::BeautifyAnchor(int anchor) {
    constexpr float Pull = 0.4f; // of the way to the neighbouring anchor
    const vec2 place = At(anchor);
    const vec2 before = Has(anchor - 3) ? At(anchor - 3) - place : vec2(0);
    const vec2 after = Has(anchor + 3) ? At(anchor + 3) - place : vec2(0);
    // The controls lie on one line through the anchor. With neighbours 10 to the left and 20 to
    // the right, they land 4 to the left and 8 to the right.
    const vec2 back = UnitVector(UnitVector(before) - UnitVector(after));
    if (Has(anchor - 1)) At(anchor - 1) = place + back * glm::length(before) * Pull;
    if (Has(anchor + 1)) At(anchor + 1) = place - back * glm::length(after) * Pull;
    _updated = true;
}

void Path::BeautifyAffectedAchor(int anchor) {
    BeautifyAnchor(anchor);
    // The neighbours' directions depend on this anchor as well. The end anchors of an open path
    // are left out.
    if (_closed || anchor - 3 > 0) BeautifyAnchor(Wrapped(anchor - 3));
    if (_closed || anchor + 3 < Count() - 1) BeautifyAnchor(Wrapped(anchor + 3));
}

void Path::BeautifyStartAndEnd() {
    if (_closed || Count() < 4) return;
    At(1) = (At(0) + At(2)) / 2.f;
    At(-2) = (At(-1) + At(-3)) / 2.f;
}

} // namespace Tallow
