/*
 * Turns the pieces that are added into an ordered list of draw calls. `Begin` empties the list and
 * sets the view. `Add` places and tints the vertices, drops what is out of view, cuts the rest to
 * its clip area and files it in a group under its key. `Finish` sorts the groups, joins pieces of
 * like paint into batches and lays the indices of each batch in one run. The batches are complete
 * only after `Finish`, and group numbers hold until the next `Begin`.
 */
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Shader.h"
#include <tuple>

namespace Tallow {
namespace {

constexpr int JoinReach = 16; // draw calls that a piece looks back over to find its like

// The product over 255, rounded, without a division: 255 and 255 give 65153 with the 128, and
// (65153 + 254) >> 8 is 255 again.
uint8_t Times(unsigned a, unsigned b) {
    unsigned product = a * b + 128;
    return uint8_t((product + (product >> 8)) >> 8);
}

// The tint's alpha goes into the colour as well: white at alpha 128 becomes 128 in all four.
Color32 Premultiplied(Color32 color, Color32 tint) {
    const uint8_t alpha = Times(color.a, tint.a);
    return {Times(Times(color.r, tint.r), alpha), Times(Times(color.g, tint.g), alpha),
            Times(Times(color.b, tint.b), alpha), alpha};
}

bool SameOverrides(const PropertyBlock* a, const PropertyBlock* b) { return a == b || (a && b && *a == *b); }

// Leaves out the clip area, which `Add` has already applied and cleared.
bool SamePaint(const Paint& a, const Paint& b) {
    return a.material == b.material && a.texture == b.texture && a.maskLevel == b.maskLevel &&
           a.maskUse == b.maskUse && SameOverrides(a.overrides, b.overrides);
}

DrawList::Corner Between(const DrawList::Corner& a, const DrawList::Corner& b, float t) {
    auto mix = [t](uint8_t x, uint8_t y) { return uint8_t(std::lround(x + (y - x) * t)); };
    return {glm::mix(a.position, b.position, t),
            glm::mix(a.uv, b.uv, t),
            {mix(a.color.r, b.color.r), mix(a.color.g, b.color.g), mix(a.color.b, b.color.b),
             mix(a.color.a, b.color.a)},
            glm::mix(a.uv1, b.uv1, t)};
}

// 0 on the edge, positive inside and negative outside; it grows with the edge's length, which
// cancels out where `Clip` divides two of them.
float Inside(const glm::vec3& edge, glm::vec2 p) { return edge.x * p.x + edge.y * p.y + edge.z; }

} // namespace

// Goes round from the lower left by way of the upper left; `Add` counts on four corners in a ring
// when it gets no triangles.
void AppendQuad(std::vector<Vertex>& quads, const Rect& area, const Rect& uv, Color32 color) {
    quads.push_back({{area.x, area.y, 0}, uv.Min(), color});
    quads.push_back({{area.x, area.Top(), 0}, {uv.x, uv.Top()}, color});
    quads.push_back({{area.Right(), area.Top(), 0}, uv.Max(), color});
    quads.push_back({{area.Right(), area.y, 0}, {uv.Right(), uv.y}, color});
}

bool SortKey::operator<(const SortKey& o) const {
    // The depths are swapped, so that the farther one comes first: 5 is drawn before 2.
    return std::tie(layer, order, queue, o.depth) < std::tie(o.layer, o.order, o.queue, depth);
}

ClipArea::ClipArea(const Rect& rect, const glm::mat4& place, const ClipArea* outer) {
    // The edges of the outer area stay in force, so what is left lies inside both.
    if (outer) _edges = outer->_edges;
    const glm::vec2 corners[] = {rect.Min(), {rect.Right(), rect.y}, rect.Max(), {rect.x, rect.Top()}};
    glm::vec2 placed[4];
    for (int i = 0; i < 4; ++i) placed[i] = place * glm::vec4(corners[i], 0, 1);
    const glm::vec2 side = placed[1] - placed[0], up = placed[3] - placed[0];
    // A mirrored place turns the corners the other way round.
    const float turn = side.x * up.y - side.y * up.x < 0 ? -1.f : 1.f;
    for (int i = 0; i < 4; ++i) {
        const glm::vec2 a = placed[i], along = (placed[(i + 1) % 4] - a) * turn;
        // A lower edge at y = 3 that is 10 long becomes {0, 10, -30}, which is 10 * (y - 3):
        // positive above it.
        _edges.push_back({-along.y, along.x, along.y * a.x - along.x * a.y});
    }
}

void DrawList::Begin(const Rect& view) {
    static int64_t passes = 0;
    _pass = ++passes;
    _view = view;
    _corners.clear();
    _addedIndices.clear();
    _places.clear();
    _pieces.clear();
    // Emptied and not removed, so that they keep their memory; group 0 is the root where `Finish`
    // starts.
    for (auto& group : _groups) group.clear();
    if (_groups.empty()) _groups.emplace_back();
    _groupCount = 1;
}

int DrawList::AddGroup(const SortKey& key) {
    const int group = _groupCount++;
    if (_groups.size() <= size_t(group)) _groups.emplace_back();
    // Stored as ~group, which is negative and so can't be taken for a piece: group 1 is -2.
    _groups[key.group].push_back({key, ~group});
    return group;
}

void DrawList::Add(const SortKey& key, const Paint& paint, std::span<const Vertex> vertices,
                   std::span<const uint16_t> triangles, const glm::mat4& place, Color32 tint) {
    if (vertices.empty()) return;
    const size_t firstCorner = _corners.size(), firstIndex = _addedIndices.size();
    _corners.resize(firstCorner + vertices.size());
    glm::vec2 min(std::numeric_limits<float>::max()), max(-min);
    Corner* corner = &_corners[firstCorner];
    for (const Vertex& vertex : vertices) {
        const glm::vec3& p = vertex.position;
        corner->position = {place[0][0] * p.x + place[1][0] * p.y + place[2][0] * p.z + place[3][0],
                            place[0][1] * p.x + place[1][1] * p.y + place[2][1] * p.z + place[3][1]};
        corner->uv = vertex.uv;
        corner->color = Premultiplied(vertex.color, tint);
        corner->uv1 = vertex.uv1;
        min = glm::min(min, corner->position);
        max = glm::max(max, corner->position);
        ++corner;
    }
    const Rect bounds = Rect::Between(min, max);
    // Tested before any indices are added, so that only the corners have to be taken back.
    if (!bounds.Overlaps(_view)) {
        _corners.resize(firstCorner);
        return;
    }

    // Vertices without triangles are quads: corners 0 to 3 give 0 1 2 and 0 2 3.
    if (triangles.empty())
        for (uint32_t i = firstCorner; i + 3 < _corners.size(); i += 4)
            _addedIndices.insert(_addedIndices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
    else
        for (uint16_t index : triangles) _addedIndices.push_back(firstCorner + index);
    // Comes before the piece is made, whose count has to be that of the indices left after the
    // cut.
    if (paint.clip) Clip(*paint.clip, firstCorner, firstIndex);
    if (_addedIndices.size() == firstIndex) return;

    Piece& piece = _pieces.emplace_back(
        Piece{paint, bounds, uint32_t(firstIndex), uint32_t(_addedIndices.size() - firstIndex)});
    piece.paint.clip = nullptr;
    // Such a shader needs the place of each piece, so the place is kept, and `Join` gives the
    // piece a batch of its own.
    if (paint.material && paint.material->GetShader()->IsPerPiece()) {
        piece.place = int(_places.size());
        _places.push_back(place);
    }
    _groups[key.group].push_back({key, int(_pieces.size()) - 1});
}

// Cuts the triangles that were just added along each edge of the area.
void DrawList::Clip(const ClipArea& area, size_t firstCorner, size_t firstIndex) {
    std::vector<uint32_t> cut, kept;
    for (const glm::vec3& edge : area.Edges()) {
        bool isCut = false;
        // An edge with no corner outside it changes nothing and costs only this search.
        for (size_t i = firstCorner; i < _corners.size() && !isCut; ++i)
            isCut = Inside(edge, _corners[i].position) < 0;
        if (!isCut) continue;
        kept.clear();
        for (size_t t = firstIndex; t < _addedIndices.size(); t += 3) {
            cut.clear();
            for (int i = 0; i < 3; ++i) {
                const uint32_t a = _addedIndices[t + i], b = _addedIndices[t + (i + 1) % 3];
                const float inA = Inside(edge, _corners[a].position),
                            inB = Inside(edge, _corners[b].position);
                if (inA >= 0) cut.push_back(a);
                if ((inA >= 0) != (inB >= 0)) {
                    cut.push_back(_corners.size());
                    // The share of the way from a to b at which the side meets the edge: 3 inside
                    // and 1 outside give 3 / 4.
                    _corners.push_back(Between(_corners[a], _corners[b], inA / (inA - inB)));
                }
            }
            // What is left of a triangle is convex, so a fan from its first corner fills it. Four
            // corners give two triangles, fewer than three give none.
            for (size_t i = 2; i < cut.size(); ++i) kept.insert(kept.end(), {cut[0], cut[i - 1], cut[i]});
        }
        _addedIndices.resize(firstIndex);
        _addedIndices.insert(_addedIndices.end(), kept.begin(), kept.end());
    }
}

void DrawList::Finish() {
    _batches.clear();
    Order(0);
    _indices.clear();
    _indices.reserve(_addedIndices.size());
    for (Batch& batch : _batches) {
        batch.firstIndex = _indices.size();
        // Pieces of one batch may lie far apart in `_addedIndices`; following their chain brings
        // them together in drawing order.
        for (int p = batch.firstPiece; p >= 0; p = _pieces[p].next) {
            const auto first = _addedIndices.begin() + _pieces[p].firstIndex;
            _indices.insert(_indices.end(), first, first + _pieces[p].indexCount);
        }
        batch.indexCount = _indices.size() - batch.firstIndex;
    }
}

void DrawList::Order(int group) {
    auto& entries = _groups[group];
    std::stable_sort(entries.begin(), entries.end(),
                     [](const Entry& a, const Entry& b) { return a.key < b.key; });
    // A group is drawn whole at the place of its own key, so nothing from outside gets between its
    // pieces. The stable sort keeps equal keys in the order of adding.
    for (const Entry& entry : entries) entry.piece < 0 ? Order(~entry.piece) : Join(entry.piece);
}

// Looks back for a batch with the same paint and hangs the piece on its end. That draws the piece
// earlier than its turn, which is right only while no batch passed on the way covers it. With 21
// batches the search tries 20 down to 5.
void DrawList::Join(int index) {
    Piece& piece = _pieces[index];
    const int last = int(_batches.size()) - 1;
    for (int b = last; b >= 0 && b > last - JoinReach && piece.place < 0; --b) {
        Batch& batch = _batches[b];
        if (_pieces[batch.firstPiece].place < 0 && SamePaint(batch.paint, piece.paint)) {
            _pieces[batch.lastPiece].next = index;
            batch.lastPiece = index;
            batch.bounds = batch.bounds.Joined(piece.bounds);
            return;
        }
        if (IsCovered(batch, piece.bounds)) break;
    }
    Batch& batch = _batches.emplace_back();
    batch.paint = piece.paint;
    if (piece.place >= 0) batch.place = _places[piece.place];
    batch.bounds = piece.bounds;
    batch.firstPiece = batch.lastPiece = index;
}

// Whether something of the batch lies where the piece goes, so that the piece can't be drawn before it.
bool DrawList::IsCovered(const Batch& batch, const Rect& bounds) const {
    // A batch with another mask use than `Inside` is not passed, wherever it lies.
    if (batch.paint.maskUse != MaskUse::Inside) return true;
    if (!batch.bounds.Overlaps(bounds)) return false;
    // The bounds of a batch also span the gaps between its pieces, so an overlap with them has to
    // be confirmed piece by piece.
    for (int p = batch.firstPiece; p >= 0; p = _pieces[p].next)
        if (_pieces[p].bounds.Overlaps(bounds)) return true;
    return false;
}

} // namespace Tallow
