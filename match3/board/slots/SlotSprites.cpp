/*
 * Fits a mesh to a sprite by rewriting a copy of its vertices, so the remembered mesh stays as it
 * was and the next sprite starts from the same shape.
 */
#include "match3/board/slots/SlotSprites.h"

#include "platform/graphics/renderers/MeshRenderer.h"

namespace Tallow {

REGISTER_COMPONENT(SlotSpritesProvider);
REGISTER_COMPONENT(SlotSpriteHolder);

void SlotSpriteHolder::Init() {
    if (!_initial) _initial = Object().Get<MeshRenderer>()->Mesh();
}

void SlotSpriteHolder::SetSprite(const Sprite& sprite) {
    Init();
    const glm::vec2 size = sprite.rect.Size();
    const Rect uv = sprite.Uv();
    auto mesh = std::make_shared<Mesh>(*_initial);
    for (Vertex& vertex : mesh->vertices) {
        // Has to run before uv is moved into the sprite's part of the texture.
        vertex.uv1 = {vertex.uv, 0, 0};
        vertex.uv = glm::vec2(uv.x, uv.y) + vertex.uv * uv.Size();
        // With a width of 2, an x of 0 lands on 0.5 and an x of 1 on 2.5; z becomes 0.5.
        vertex.position = (vertex.position - 0.5f) * glm::vec3(size, 0) + glm::vec3(size + 1.f, 1) * 0.5f;
    }
    MeshRenderer& renderer = *Object().Get<MeshRenderer>();
    renderer.SetMesh(std::move(mesh));
    renderer.Properties().SetTexture("_MainTex", sprite.texture);
}

} // namespace Tallow
