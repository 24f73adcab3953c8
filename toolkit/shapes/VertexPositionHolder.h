#pragma once
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Knows where a corner of the mesh beside it is, for what is to be put there.
class VertexPositionHolder : public Component {
public:
    /// In the world, as long as the object is neither turned nor scaled.
    glm::vec3 Position() const {
        return Object().Get<MeshRenderer>()->Mesh()->vertices.at(size_t(*_holdingIndex)).position +
               Object().Position();
    }

private:
    Field<int> _holdingIndex{this, "HoldingIndex"};
};

} // namespace Tallow
