/*
 * Registers the material setters, and dresses a mesh like a sprite on creation.
 */
#include "toolkit/sprites/MaterialSetters.h"

namespace Tallow {

REGISTER_COMPONENT(MaterialSetter);
REGISTER_COMPONENT(UIMaterialSetter);
REGISTER_COMPONENT(MeshMaterialSetter);
REGISTER_COMPONENT(SpriteToMeshPropertyBlockSetter);

void SpriteToMeshPropertyBlockSetter::OnCreated() {
    _meshRenderer->SetProperties(_spriteRenderer->Properties());
    // Comes after the block is set, which would otherwise replace this texture.
    if (const auto& sprite = _spriteRenderer->Sprite())
        _meshRenderer->Properties().SetTexture("_MainTex", sprite->texture);
}

} // namespace Tallow
