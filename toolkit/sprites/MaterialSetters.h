#pragma once
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// Gives its material to all of a kind below it, as it wakes and whenever asked.
template <class Shown>
class MaterialSetterOf : public Component {
public:
    void SetMaterial() {
        for (Shown* shown : Object().template GetAllInChildren<Shown>()) shown->SetMaterial(_material);
    }
    void OnCreated() override { SetMaterial(); }

private:
    Field<std::shared_ptr<Material>> _material{this, "Material"};
};
using MaterialSetter = MaterialSetterOf<SpriteRenderer>;
using UIMaterialSetter = MaterialSetterOf<Image>;
using MeshMaterialSetter = MaterialSetterOf<MeshRenderer>;

/// Lets a mesh begin with the properties and the texture of a sprite.
class SpriteToMeshPropertyBlockSetter : public Component {
public:
    void OnCreated() override;

private:
    Field<Handle<SpriteRenderer>> _spriteRenderer{this, "SpriteRenderer"};
    Field<Handle<MeshRenderer>> _meshRenderer{this, "MeshRenderer"};
};

} // namespace Tallow
