#pragma once
#include "match3/board/ICellView.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/MeshRenderer.h"

#include <array>

namespace Tallow {

/// The grounds that lie under the cells, by the names of their pictures.
namespace ShapeType {
inline constexpr const char* Field_0 = "field";
inline constexpr const char* Dirt = "dirt";
inline constexpr const char* Shadow = "shadow";
inline constexpr const char* Wheat = "wheat";
inline constexpr const char* Water = "water";
} // namespace ShapeType

/// Where a ground lies: 0 nowhere, else 1 + the number of the body's picture. Rows count from the top.
using ShapeMask = std::array<std::array<int, 9>, 12>;

/// One ground, drawn as a single mesh: each cell adds its body, edges and corners, chosen by its neighbours so that
/// any region has one even outline.
class ShapeBuilderObject : public Component {
public:
    void Build(const std::string& type, const ShapeMask& mask);
    /// The middle of what was built, in the world.
    glm::vec3 Center() const;

private:
    Handle<MeshRenderer> _renderer;
    Rect _bounds;
};

/// The grounds of a level, one of a kind.
class ShapesContainer {
public:
    /// Builds a ground below a parent, or builds it anew.
    ShapeBuilderObject& Build(const std::string& type, const ShapeMask& mask, SceneObject& parent);

private:
    OrderedMap<std::string, Handle<ShapeBuilderObject>> _shapes;
};

} // namespace Tallow
