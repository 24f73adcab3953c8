/*
 * Joins sprites into one mesh that covers the marked cells of a mask. Build first adds a body and
 * four edges for each marked cell, then goes over the points where cells meet and adds a corner
 * wherever a marked cell touches. Pictures are found by type, part and number, and a lacking one
 * throws.
 */
#include "match3/board/ShapeBuilder.h"

#include "match3/board/BoardGeometry.h"
#include "platform/core/Text.h"

namespace Tallow {

using namespace GameM3Settings;

// Places beyond the board count as empty, so cells at the rim get outer edges and neighbours need
// no check of their own.
static int ValueAt(const ShapeMask& mask, int x, int y) {
    return x >= 0 && y >= 0 && x < Width && y < Height ? mask[size_t(x)][size_t(y)] : 0;
}

static void Add(Mesh& mesh, const Sprite& sprite, const glm::vec3& place) {
    // A copy is moved, because the sprite's own mesh serves for other cells too.
    Mesh part = sprite.mesh;
    for (Vertex& vertex : part.vertices) vertex.position += place;
    mesh.Append(part);
}

ShapeMask CellExtension::CreateShapeMask(const QuillEngine::Matrix2D<Handle<ICellView>>& cells,
                                         const std::function<int(ICellView&)>& valueOf) {
    ShapeMask mask{};
    for (int x = 0; x < Width; ++x)
        for (int y = 0; y < Height; ++y)
            if (ICellView* cell = cells.GetItem({x, y})) mask[size_t(x)][size_t(y)] = valueOf(*cell);
    return mask;
}

Mesh ShapeBuilder::Build(const ShapeMask& mask) {
    Mesh mesh;
    for (int x = 0; x < Width; ++x)
        for (int y = 0; y < Height; ++y)
            if (ValueAt(mask, x, y) > 0) AddCell(mesh, mask, x, y);
    // One more than the cells in both directions, as the last column and row also have corners on
    // their far side.
    for (int x = 0; x <= Width; ++x)
        for (int y = 0; y <= Height; ++y) AddCorner(mesh, mask, x, y);
    return mesh;
}

const Sprite& ShapeBuilder::Find(const char* part, int number) {
    std::string name = Format("{0}{1}_{2}", _type, part, number);
    const auto& sprite = _sprites.GetSprite(name);
    if (!sprite) throw NotFoundError("A ground lacks its picture " + name);
    return *sprite;
}

void ShapeBuilder::AddCell(Mesh& mesh, const ShapeMask& mask, int x, int y) {
    constexpr glm::ivec2 Sides[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}}; // top, right, bottom, left
    glm::vec3 place = GameFieldHelper::IndexToWorld({x, y});
    // The mask holds the number plus one: a 3 takes the picture that ends in "_2".
    const Sprite& body = Find("", ValueAt(mask, x, y) - 1);
    Add(mesh, body, place);
    for (int side = 0; side < 4; ++side) {
        bool isInner = ValueAt(mask, x + Sides[side].x, y + Sides[side].y) > 0;
        // Numbers 0 to 3 are outer edges and 4 to 7 inner ones: the right side takes 1 at the rim
        // of the ground and 5 towards another marked cell.
        const Sprite& edge = Find("_edge", isInner ? side + 4 : side);
        // Rows count downwards while y in the world grows upwards, hence the minus.
        glm::vec2 way(Sides[side].x, -Sides[side].y);
        // Half of both sizes puts the edge against the body: 80 and 10 give 45. The other axis is
        // multiplied by 0.
        Add(mesh, edge, place + glm::vec3(way * (body.Size() + edge.Size()) / 2.f, 0));
    }
}

void ShapeBuilder::AddCorner(Mesh& mesh, const ShapeMask& mask, int x, int y) {
    // By the cells around it: upper left 8, upper right 4, lower left 2, lower right 1.
    constexpr int Pictures[16] = {-1, 0, 1, 4, 3, 7, 13, 8, 2, 12, 5, 9, 6, 11, 10, 14};
    auto has = [&](int dx, int dy) { return ValueAt(mask, x + dx, y + dy) > 0; };
    // With just the lower right cell marked the sum is 1, which takes corner 0; with all four it
    // is 15, which takes corner 14.
    int around = has(-1, -1) * 8 + has(0, -1) * 4 + has(-1, 0) * 2 + has(0, 0);
    if (around == 0) return;
    // From the middle of the cell half a cell left and up, to the point that four cells share.
    glm::vec3 place = GameFieldHelper::IndexToWorld({x, y}) + glm::vec3(-CellSize / 2, CellSize / 2, 0);
    Add(mesh, Find("_corner", Pictures[around]), place);
}

} // namespace Tallow
