#pragma once
#include "platform/graphics/Mesh.h"
#include "platform/graphics/renderers/Renderer.h"

namespace Tallow {

/// Draws a mesh in the world, with the texture of its material or of its properties.
class MeshRenderer : public Renderer {
public:
    /// Shared with all who have it: a change to it shows at once.
    const std::shared_ptr<Tallow::Mesh>& Mesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Tallow::Mesh> mesh) { _mesh = std::move(mesh); }

    Rect Bounds() const override { return Placed(_mesh ? _mesh->Bounds() : Rect()); }

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    std::shared_ptr<Tallow::Mesh> _mesh;
};

} // namespace Tallow
