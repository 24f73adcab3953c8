#include "platform/interface/Image.h"

#include "platform/core/Waits.h"
#include "platform/graphics/textures/AtlasPage.h"

#include <numbers>

namespace Tallow {

REGISTER_COMPONENT(Image);

namespace {

/// The edge of the square from -1 to 1 in the direction of an angle, clockwise from the top.
glm::vec2 OnEdge(float angle) {
    // Dividing by the longer side stretches the direction to the square: an eighth of a turn,
    // about (0.71, 0.71), becomes (1, 1).
    const glm::vec2 direction(std::sin(angle), std::cos(angle));
    return direction / std::max(std::abs(direction.x), std::abs(direction.y));
}

/// The corners of the visible part, each from 0 to 1.
std::vector<glm::vec2> FilledCorners(FillMethod method, float amount) {
    constexpr float corner = std::numbers::pi_v<float> / 4;
    switch (method) {
    case FillMethod::FromLeft: return {{0, 0}, {0, 1}, {amount, 1}, {amount, 0}};
    case FillMethod::FromRight: return {{1 - amount, 0}, {1 - amount, 1}, {1, 1}, {1, 0}};
    case FillMethod::FromBottom: return {{0, 0}, {0, amount}, {1, amount}, {1, 0}};
    case FillMethod::FromTop: return {{0, 1 - amount}, {0, 1}, {1, 1}, {1, 1 - amount}};
    case FillMethod::Clockwise:
    case FillMethod::Counterclockwise: break;
    }
    std::vector<glm::vec2> corners{{0.5f, 0.5f}, {0.5f, 1}};
    const float side = method == FillMethod::Clockwise ? 0.5f : -0.5f;
    // A full turn is eight times `corner`, and the square's corners lie at its odd multiples. With
    // an amount of 0.5 clockwise, the loop passes (1, 1) and (1, 0), and the last point is (0.5,
    // 0): the right half.
    const float end = amount * 8 * corner;
    for (int i = 1; float(i) * corner < end; i += 2)
        corners.push_back(glm::vec2(0.5f) + OnEdge(float(i) * corner) * glm::vec2(side, 0.5f));
    corners.push_back(glm::vec2(0.5f) + OnEdge(end) * glm::vec2(side, 0.5f));
    return corners;
}

} // namespace

std::vector<Vertex> FilledShape(const Rect& area, const Rect& uv, FillMethod method, float amount) {
    std::vector<Vertex> shape;
    amount = std::clamp(amount, 0.f, 1.f);
    if (amount == 0) return shape;
    for (const glm::vec2& corner : FilledCorners(method, amount))
        shape.push_back({{area.Min() + corner * area.Size(), 0}, uv.Min() + corner * uv.Size()});
    return shape;
}

void Image::OnCreated() {
    Graphic::OnCreated();
    const bool isStretched = Rectangle().GetAnchors().Size() != glm::vec2(0);
    if (!isStretched && Rectangle().Size() == glm::vec2(0)) SetNativeSize();
}

void Image::SetSprite(std::shared_ptr<const Tallow::Sprite> sprite) {
    if (*_sprite == sprite) return;
    _sprite = std::move(sprite);
    LayoutChanged();
}

void Image::SetNativeSize() {
    if (*_sprite) Rectangle().SetSize((*_sprite)->Size());
}

WantedLength Image::Wanted(int axis) const {
    const float length = *_sprite ? (*_sprite)->Size()[axis] : 0;
    return {0, length};
}

Rect Image::DrawnArea() const {
    const Rect& area = Rectangle().Area();
    if (!_preservesAspect || !Drawn()) return area;
    const glm::vec2 size = Drawn()->Size();
    // The smaller ratio fits both sides: a 50 by 50 sprite in 200 by 100 grows twofold to 100 by
    // 100, with 50 left free on either side.
    const glm::vec2 drawn = size * std::min(area.width / size.x, area.height / size.y);
    const glm::vec2 corner = area.Center() - drawn / 2.f;
    return {corner.x, corner.y, drawn.x, drawn.y};
}

Task<> Image::LoadPicturesOf(const SceneObject& object) {
    // The object is looked through once, before the first wait; pictures it gets later are not
    // asked for.
    for (const Image* image : object.GetAllInChildren<Image>())
        if (image->Sprite()) AtlasPage::LoadAhead(*image->Sprite()->texture);
    while (AtlasPage::AreLoading()) co_await NextFrame();
}

void Image::Draw(DrawList& list, const SortKey& key, const Paint& paint, const Tallow::Color& tint) {
    static std::vector<Vertex>& corners = *new std::vector<Vertex>; // keeps its room
    corners.clear();
    std::vector<uint16_t> triangles; // none: the corners are those of quads
    const Tallow::Sprite* sprite = Drawn();
    const Rect area = DrawnArea();
    if (_type == ImageType::Filled) {
        corners = FilledShape(area, sprite ? sprite->Uv() : Rect{0, 0, 1, 1}, _fillMethod, _fillAmount);
        // Five corners give the triangles 0 1 2, 0 2 3 and 0 3 4, all around the first.
        for (size_t i = 2; i < corners.size(); ++i)
            triangles.insert(triangles.end(), {0, uint16_t(i - 1), uint16_t(i)});
    } else if (!sprite) {
        AppendQuad(corners, area, {0, 0, 1, 1});
    } else if (_type == ImageType::Sliced) {
        sprite->AppendSliced(corners, area, 1 / sprite->pixelsPerUnit, _fillsCenter);
    } else {
        sprite->AppendSimple(corners, area);
    }
    if (corners.empty()) return;
    Paint own = paint;
    own.texture = sprite ? sprite->texture.get() : nullptr; // none: that of the material
    list.Add(key, own, corners, triangles, Object().WorldMatrix(), Color() * tint);
}

} // namespace Tallow
