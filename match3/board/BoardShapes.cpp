#include "match3/board/BoardShapes.h"

#include "match3/board/BoardGeometry.h"
#include "platform/core/Text.h"
#include "platform/graphics/Sprite.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(ShapeBuilderObject);

namespace {

/// The picture of a corner by the cells around it: upper left 8, upper right 4, lower left 2, lower right 1.
constexpr int CornerPictures[16] = {-1, 0, 1, 4, 3, 7, 13, 8, 2, 12, 5, 9, 6, 11, 10, 14};

/// Puts the pictures of one ground together.
class ShapeBuilder {
public:
    ShapeBuilder(const std::string& type, const ShapeMask& mask) : _type(type), _mask(mask) {}

    std::shared_ptr<Mesh> Build() {
        for (int x = 0; x < BoardGeometry::Columns; ++x)
            for (int y = 0; y < BoardGeometry::Rows; ++y)
                if (_mask[size_t(x)][size_t(y)] > 0) AddCell(x, y);
        // The points between the cells, each once.
        for (int x = 0; x <= BoardGeometry::Columns; ++x)
            for (int y = 0; y <= BoardGeometry::Rows; ++y) AddCorner(x, y);
        return _mesh;
    }
    std::shared_ptr<Texture> Picture;

private:
    bool IsFilled(int x, int y) const {
        return x >= 0 && y >= 0 && x < BoardGeometry::Columns && y < BoardGeometry::Rows && _mask[size_t(x)][size_t(y)] > 0;
    }
    std::shared_ptr<const Sprite> Find(const char* part, int number) {
        auto sprite = FindSprite(Format("{0}{1}_{2}", _type, part, number));
        if (!sprite) throw NotFoundError(Format("The ground {0} lacks a picture", _type));
        Picture = sprite->texture;
        return sprite;
    }
    void Add(const Sprite& sprite, const glm::vec3& place) {
        Mesh part = sprite.mesh;
        for (Vertex& vertex : part.vertices) vertex.position += place;
        _mesh->Append(part);
    }
    void AddCell(int x, int y) {
        constexpr glm::ivec2 Sides[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}}; // top, right, bottom, left
        glm::vec3 place = BoardGeometry::PositionOf({x, y});
        auto body = Find("", _mask[size_t(x)][size_t(y)] - 1);
        Add(*body, place);
        for (int side = 0; side < 4; ++side) {
            bool isInner = IsFilled(x + Sides[side].x, y + Sides[side].y);
            auto edge = Find("_edge", isInner ? side + 4 : side);
            glm::vec2 way(Sides[side].x, -Sides[side].y);
            Add(*edge, place + glm::vec3(way * (body->Size() + edge->Size()) / 2.f, 0));
        }
    }
    void AddCorner(int x, int y) {
        int around = IsFilled(x - 1, y - 1) * 8 + IsFilled(x, y - 1) * 4 + IsFilled(x - 1, y) * 2 + IsFilled(x, y);
        if (around == 0) return;
        auto corner = Find("_corner", CornerPictures[around]);
        glm::vec3 half(BoardGeometry::CellSize / 2, -BoardGeometry::CellSize / 2, 0);
        Add(*corner, BoardGeometry::PositionOf({x, y}) - half);
    }

    const std::string& _type;
    const ShapeMask& _mask;
    std::shared_ptr<Mesh> _mesh = std::make_shared<Mesh>();
};

/// How near a ground lies, and its order among what is drawn.
struct Placing {
    float Depth;
    int Order;
};
Placing PlacingOf(const std::string& type) {
    if (type == ShapeType::Dirt || type == ShapeType::Wheat) return {-1, 0};
    if (type == ShapeType::Shadow) return {1, 0};
    if (type == ShapeType::Water) return {0, 3};
    return {0, 0};
}

} // namespace

void ShapeBuilderObject::Build(const std::string& type, const ShapeMask& mask) {
    if (!_renderer) _renderer = &Object().Add<MeshRenderer>();
    ShapeBuilder builder(type, mask);
    auto mesh = builder.Build();
    _bounds = mesh->Bounds();
    _renderer->SetMesh(std::move(mesh));
    _renderer->Properties().SetTexture("_MainTex", builder.Picture);
}

glm::vec3 ShapeBuilderObject::Center() const {
    return Object().LocalToWorld({_bounds.x + _bounds.width / 2, _bounds.y + _bounds.height / 2, 0});
}

ShapeBuilderObject& ShapesContainer::Build(const std::string& type, const ShapeMask& mask, SceneObject& parent) {
    Handle<ShapeBuilderObject>& shape = _shapes[type];
    if (!shape) {
        auto [depth, order] = PlacingOf(type);
        SceneObject& object = SceneObject::Create("Ground " + type, &parent);
        object.SetLayer(parent.Layer());
        object.SetLocalPosition({0, 0, depth});
        shape = &object.Add<ShapeBuilderObject>();
        if (order > 0) object.Add<SortingGroup>().SetSortingOrder(order);
    }
    shape->Build(type, mask);
    return *shape;
}

} // namespace Tallow
