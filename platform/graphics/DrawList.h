#pragma once
#include "platform/graphics/Color.h"
#include "platform/graphics/Rect.h"
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

namespace Tallow {

class Material;
class PropertyBlock;
class Texture;

/// One corner of a triangle, in the space of the thing drawn.
struct Vertex {
    glm::vec3 position{};
    glm::vec2 uv{};
    Color32 color{};
    glm::vec4 uv1{};
};

/// Adds the four corners of an upright picture.
void AppendQuad(std::vector<Vertex>& quads, const Rect& area, const Rect& uv, Color32 color = {});

/// Where a piece stands among all that a camera draws: by layer, order, queue, then depth, the farthest
/// first. Equal keys keep the order in which they were added.
struct SortKey {
    int16_t layer = 0; // a SortingLayer
    int16_t order = 0;
    int16_t queue = 3000;
    float depth = 0; // a larger z is farther away
    int group = 0;   // from DrawList::AddGroup

    bool operator<(const SortKey& o) const;
};

/// A convex area in world space outside which nothing is painted. Areas nest by intersection.
class ClipArea {
public:
    ClipArea() = default;
    /// The rectangle as `place` turns and moves it, within `outer` if there is one.
    ClipArea(const Rect& rect, const glm::mat4& place, const ClipArea* outer = nullptr);

    /// A point is inside when dot(edge, (x, y, 1)) >= 0 for every edge.
    const std::vector<glm::vec3>& Edges() const { return _edges; }

private:
    std::vector<glm::vec3> _edges;
};

/// What a piece does with masks of free shape. `Open` draws no colour but marks where its picture is opaque;
/// what follows with a `maskLevel` one higher shows only there, until the same piece is drawn with `Close`.
/// All of them share one layer, order and depth, so that they stay in the order in which they were added.
enum class MaskUse : uint8_t { Inside, Open, Close };

/// How a piece is painted. Pieces with equal paint that may stand together become one draw call.
struct Paint {
    const Material* material = nullptr;       // none: the plain sprite material
    const Texture* texture = nullptr;         // stands in for the material's "_MainTex"
    const PropertyBlock* overrides = nullptr; // must live until the list is drawn
    const ClipArea* clip = nullptr;           // read at once
    uint8_t maskLevel = 0;                    // masks open around this piece
    MaskUse maskUse = MaskUse::Inside;
};

/// All that one camera draws in one frame: pieces go in, are ordered, and come out as few draw calls. A piece
/// joins an earlier draw call with its paint when it overlaps nothing that was drawn in between.
class DrawList {
public:
    /// Starts again; what lies outside the view will be left out.
    void Begin(const Rect& view);
    /// Counts the beginnings of all lists, from one.
    int64_t Pass() const { return _pass; }

    /// `triangles` holds three indices a triangle; without them the vertices are quads, four corners each in
    /// turning order. `tint` multiplies every vertex colour (its alpha is the place for group opacity).
    void Add(const SortKey& key, const Paint& paint, std::span<const Vertex> vertices,
             std::span<const uint16_t> triangles, const glm::mat4& place, Color32 tint = {});
    void AddQuads(const SortKey& key, const Paint& paint, std::span<const Vertex> vertices,
                  const glm::mat4& place, Color32 tint = {}) {
        Add(key, paint, vertices, {}, place, tint);
    }

    /// Pieces whose key names the returned group are ordered among themselves and stand together at `key`.
    int AddGroup(const SortKey& key);

    /// A vertex as it is drawn: placed in the world, with premultiplied colour.
    struct Corner {
        glm::vec2 position;
        glm::vec2 uv;
        Color32 color;
        glm::vec4 uv1;
    };
    struct Batch {
        Paint paint;
        glm::mat4 place{1}; // of the one piece, when the shader works piece by piece
        uint32_t firstIndex = 0, indexCount = 0;

    private:
        friend class DrawList;
        Rect bounds;
        int firstPiece = -1, lastPiece = -1;
    };

    /// Orders and joins what was added.
    void Finish();
    const std::vector<Batch>& Batches() const { return _batches; }
    const std::vector<Corner>& Corners() const { return _corners; }
    const std::vector<uint32_t>& Indices() const { return _indices; }

private:
    struct Piece {
        Paint paint;
        Rect bounds;
        uint32_t firstIndex, indexCount;
        int place = -1; // in _places
        int next = -1;  // of the same batch
    };
    struct Entry {
        SortKey key;
        int piece; // or, below zero, the group ~piece
    };

    void Clip(const ClipArea& area, size_t firstCorner, size_t firstIndex);
    void Order(int group);
    void Join(int piece);
    bool IsCovered(const Batch& batch, const Rect& bounds) const;

    Rect _view;
    int64_t _pass = 0;
    std::vector<Corner> _corners;
    std::vector<uint32_t> _addedIndices, _indices;
    std::vector<glm::mat4> _places;
    std::vector<Piece> _pieces;
    std::vector<std::vector<Entry>> _groups;
    int _groupCount = 1;
    std::vector<Batch> _batches;
};

} // namespace Tallow
