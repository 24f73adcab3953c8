/*
 * Swaps what a renderer shows and can bring its first look back. Init must run before
 * ResetMaterial, which sets whatever was remembered.
 */
#include "toolkit/sprites/SpriteChangers.h"

namespace Tallow {

REGISTER_COMPONENT(SpriterRendererSpriteChanger);
REGISTER_COMPONENT(FenceMeshSpriteChanger);

void SpriteChanger::Init() {
    _defaultMaterial = Drawn().Material();
    _defaultPropertyBlock = Drawn().Properties();
}

void SpriteChanger::ResetMaterial() {
    SetMaterial(_defaultMaterial);
    SetPropertyBlock(_defaultPropertyBlock);
}

void FenceMeshSpriteChanger::SetSprites(std::shared_ptr<Tallow::Texture> texture, Sprites sprites) {
    MeshRenderer& renderer = *Object().Get<MeshRenderer>();
    auto mesh = std::make_shared<Mesh>(*renderer.Mesh()); // others may share the old one
    // Runs on through all sprites, matching their vertices to the mesh in order. If there are too
    // many, at() throws before the renderer is touched.
    size_t next = 0;
    for (const auto& sprite : sprites)
        for (const Vertex& vertex : sprite->mesh.vertices) mesh->vertices.at(next++).uv = vertex.uv;
    renderer.SetMesh(std::move(mesh));
    renderer.Properties().SetTexture("_MainTex", texture);
    // Kept in the defaults too, or ResetMaterial would undo the new texture.
    _defaultPropertyBlock.SetTexture("_MainTex", std::move(texture));
    _sprites = std::move(sprites);
}

} // namespace Tallow
