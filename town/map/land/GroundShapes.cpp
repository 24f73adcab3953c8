/*
 * Turns the points of a curve into meshes, a filled area with two rings or a strip with three
 * vertices across. The triangles find their vertices by indices worked out from the order in which
 * these are pushed, so a change to that order must be made in both places.
 */
#include "town/map/land/GroundShapes.h"

#include "toolkit/shapes/TriangulateUnility.h"

namespace Tallow {
namespace {

/// Two triangles between the edge from a to b and that from e to f.
void JoinEdges(Mesh& mesh, int a, int b, int e, int f) {
    for (int index : {a, b, e, e, b, f}) mesh.triangles.push_back(uint16_t(index));
}

// A quarter turn clockwise, with y pointing up: (0, 1) becomes (1, 0).
glm::vec2 RightOf(glm::vec2 direction) { return {direction.y, -direction.x}; }

} // namespace

REGISTER_COMPONENT(GroundShape);
REGISTER_COMPONENT(RibbonShape);

Mesh GroundShape::BuildMesh(CurveEditor& editor) const {
    const std::vector<glm::vec2> points = editor.Path().GetBezierPoints();
    const int count = int(points.size());
    Mesh mesh;
    bool clockwise;
    mesh.triangles = TriangulateUnility::Triangulate(points, clockwise);
    const auto add = [&](glm::vec2 place, float texture, glm::vec2 slope) {
        mesh.vertices.push_back({{place, 0}, {texture, 0}, {}, {slope, place * MapToGround}});
    };

    for (glm::vec2 point : points) add(point, _textureIndices->z, {});
    for (int i = 0; i < count; ++i) {
        const int before = (i + count - 1) % count;
        // Taken from the neighbour before to the one after, so that the ring leaves a corner
        // midway between its two sides.
        const glm::vec2 along = UnitVector(points[(i + 1) % count] - points[before]);
        // On a clockwise path the inside lies to the right, so the direction is turned round to
        // make the normal point out.
        const glm::vec2 outwards = RightOf(clockwise ? -along : along);
        add(points[i] + outwards * *_edgeWidth, _textureIndices->y, outwards);
        add(points[i] + outwards * (2 * _edgeWidth), _textureIndices->x, outwards);
        // The area's points come first, then two ring vertices for each: with 4 points, those of
        // point 1 are 6 and 7. Point 0 refers to the last pair, which is pushed only at the end of
        // the loop.
        const int ring = count + 2 * i, ringBefore = count + 2 * before;
        JoinEdges(mesh, i, before, ring, ringBefore);
        JoinEdges(mesh, ring, ringBefore, ring + 1, ringBefore + 1);
    }
    return mesh;
}

Mesh RibbonShape::BuildMesh(CurveEditor& editor) const {
    std::vector<glm::vec2> line = editor.Line();
    // Widths and lengths are worked out on the ground and divided back for the vertices; otherwise
    // the strip would have the wrong width wherever it runs aslant.
    for (glm::vec2& point : line) point *= MapToGround;
    const float half = Width / 2;
    // Adds half a width beyond each end, which takes a line of at least two points.
    line.insert(line.begin(), line[0] + UnitVector(line[0] - line[1]) * half);
    line.push_back(line.back() + UnitVector(line.back() - line.end()[-2]) * half);

    Mesh mesh;
    float along = 0;
    for (int i = 0, last = int(line.size()) - 1; i <= last; ++i) {
        const glm::vec2 before = line[std::max(i - 1, 0)];
        const glm::vec2 right = RightOf(UnitVector(line[std::min(i + 1, last)] - before));
        along += glm::distance(before, line[i]);
        for (float side : {-1.f, 0.f, 1.f}) {
            // Only the middle of the inner rows counts as inside, so the strip fades at its two
            // ends as it does along its sides.
            const bool isInside = side == 0 && i > 0 && i < last;
            mesh.vertices.push_back({{(line[i] + right * side * half) / MapToGround, 0},
                                     {isInside, 0},
                                     {},
                                     {right * side, side * half, along}});
        }
        if (i == 0) continue;
        // Each row is left, middle, right. At i = 1 the left half joins 4, 3 to 1, 0 and the right
        // half 4, 5 to 1, 2.
        JoinEdges(mesh, 3 * i + 1, 3 * i, 3 * i - 2, 3 * i - 3);
        JoinEdges(mesh, 3 * i + 1, 3 * i + 2, 3 * i - 2, 3 * i - 1);
    }
    return mesh;
}

} // namespace Tallow
