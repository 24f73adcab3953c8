/*
 * Adds the shared mesh to the draw list at its object's place, or nothing while it has no
 * triangles.
 */
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(MeshRenderer);

void MeshRenderer::Draw(DrawList& list, const SortKey& key, Paint paint) {
    if (_mesh && !_mesh->triangles.empty())
        list.Add(key, paint, _mesh->vertices, _mesh->triangles, Object().WorldMatrix());
}

} // namespace Tallow
